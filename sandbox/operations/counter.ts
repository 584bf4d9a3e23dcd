/*
 * Plays the staff of a site without a timer. Checking in stores a visit on the account, and the
 * app's later requests do the staff's work once that visit is old enough. The first request for
 * the in-store order then makes it, and the first request for a reward takes its coins; repeated
 * requests find this noted on the visit and change nothing. Checking out drops the visit together
 * with its order and its redeemed rewards.
 */
import { findById, hasId, type Id } from '@/core/model/id';
import type { InStoreOrder } from '@/core/model/loyalty';
import { readAmount } from '@/core/model/money';
import { ids } from '../menu';
import { earnCoins } from '../ordering/coins';
import { nextId } from '../records';
import type { Account, CounterVisit } from '../records/account';
import { finishedOrder } from '../records/past-orders';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { ownAccount, routes } from './routes';

/** Seconds that the staff need after somebody has checked in. */
const service = 6;

const customerPath = '/company/:company/customer/:customer';

/** The staff ring up a coffee and something to eat. */
function ringUp({ records, clock }: Sandbox, account: Account, visit: CounterVisit): InStoreOrder {
  const site = findById(records.sites, visit.site_id);
  if (!site) throw new Refusal('INVALID_SITE', 'There is no such site.');
  // The entry is taken out because the coins and the reply below are read from it; the push puts
  // it back into the same record.
  const { entry, ...order } = finishedOrder(
    {
      id: nextId(records),
      customer_id: account.customer.id,
      time: clock.seconds(),
      kind: 'in_store',
      dishes: [{ id: ids.flatWhite }, { id: ids.cookie }],
    },
    records.menu,
    site,
  );
  records.orders.push({ entry, ...order });
  // One figure goes to the balance, to the level and to the reply, so the app shows the coins that
  // were really added.
  const coins = readAmount(entry.points_earned);
  earnCoins(account, coins, records.statuses);
  return {
    id: entry.id,
    points_earned: coins,
    order: {
      items: entry.order.items.map(({ quantity, name, line_price }) => ({ quantity, name, line_price })),
      credit: '0.00',
      total_price: entry.order.total_price,
    },
  };
}

/** The staff hand over a reward and take its coins. */
function handOver({ records }: Sandbox, account: Account, visit: CounterVisit, id: Id) {
  // The price is that of the visited site. A reward that isn't among the open promotions, or isn't
  // offered at this site, ends as undefined and is refused below.
  const price = findById(findById(records.promotions, id)?.sites, visit.site_id)?.loyalty_price;
  const coins = readAmount(account.customer.loyalty_points);
  // Refuses before anything changes. With a price of 80, a balance of 50 stays at 50, while a
  // balance of 120 goes down to 40.
  if (price === undefined || coins < price) throw new Refusal('INVALID_PROMOTION', "This reward can't be had here.");
  account.customer.loyalty_points = coins - price;
  // Noted on the visit so that the next request for this reward doesn't take the coins again. A
  // refused reward isn't noted and can be asked for again.
  visit.redeemed.push(id);
}

export const counter = (sandbox: Sandbox) => {
  // Gives the visit once the service time has passed: after a check-in at second 100 it is
  // undefined at 105 and there at 106. Without a check-in it is undefined too.
  const served = ({ counter: visit }: Account) =>
    visit && sandbox.clock.seconds() - visit.since >= service ? visit : undefined;
  return routes()
    .post(`${customerPath}/checkin`, async (c) => {
      const account = ownAccount(sandbox, c, c.req.param('customer'));
      const { site_id } = await c.req.json<{ site_id: Id }>();
      if (!findById(sandbox.records.sites, site_id)) throw new Refusal('INVALID_SITE', 'There is no such site.');
      // A second check-in replaces the visit, so the wait starts again and the new visit has no
      // order and no redeemed rewards.
      account.counter = { site_id, since: sandbox.clock.seconds(), redeemed: [] };
      account.customer.checked_in = true;
      return c.json({ checked_in: true });
    })
    .post(`${customerPath}/checkout`, (c) => {
      const account = ownAccount(sandbox, c, c.req.param('customer'));
      account.counter = undefined;
      account.customer.checked_in = false;
      return c.json({ checked_in: false });
    })
    .get(`${customerPath}/orders/instore`, (c) => {
      const account = ownAccount(sandbox, c, c.req.param('customer'));
      const visit = served(account);
      // The app may ask again and again. The order is rung up only while the visit has none,
      // otherwise each request would add another order and more coins.
      if (visit) visit.order ??= ringUp(sandbox, account, visit);
      return c.json({ order: visit?.order ?? {} });
    })
    .get(`${customerPath}/promotions/:promotion/instore`, (c) => {
      const account = ownAccount(sandbox, c, c.req.param('customer'));
      const visit = served(account);
      const id = c.req.param('promotion');
      if (visit && !hasId(visit.redeemed, id)) handOver(sandbox, account, visit, id);
      // A null id tells the app that the reward hasn't been handed over yet, because nobody is
      // checked in or the wait isn't over.
      return c.json({ promotion: { id: visit ? id : null } });
    });
};
