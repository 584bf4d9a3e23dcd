/** @jest-environment node */
import { brokenRules } from '@/core/checkout/deals/rules';
import { orderableLines } from '@/core/checkout/orderable-lines';
import { orderRequest } from '@/core/checkout/request';
import { settle } from '@/core/checkout/settle';
import { isItemLine, productOf, promotionIdOf } from '@/core/model/cart';
import { type Id, sameId } from '@/core/model/id';
import { serverClock } from '@/core/time/server-clock';
import type { Order } from '../records/order';
import { Sandbox } from '../sandbox';
import { placeOrder } from './place-order';
import { RandomCustomer } from './random-customer';

/**
 * Shared by all visits. place lays its own records over it rather than changing it, so one visit's
 * orders and promotions don't reach the next.
 */
const sandbox = new Sandbox('http://localhost', false);
sandbox.clock.set('2031-03-04T12:30:00+11:00');
// The sandbox counts in seconds and serverClock in milliseconds, hence the factor. The value is
// worked out once, so the clock has to be set before this line.
jest.spyOn(serverClock, 'now').mockReturnValue(sandbox.clock.seconds() * 1000);

/** Places the order as it stands; throws where the sandbox refuses it, for a wrong total above all. */
function place({ settled, context, order, state }: RandomCustomer) {
  // An empty list of orders for each call keeps the fixed key 'once' from meeting an earlier
  // order. The promotions are the customer's own, since her constructor and changeOffers alter
  // them.
  const records = { ...sandbox.records, promotions: state.promotions, orders: [] as Order[] };
  const request = orderRequest(order, context, settled.bill);
  const payment = { ...request.payment, token: 'card_visa' };
  // The JSON round trip drops undefined fields, as sending the request would.
  const received = JSON.parse(JSON.stringify({ ...request, payment, idempotency_key: 'once' }));
  placeOrder(
    Object.assign(Object.create(sandbox), { records }),
    received,
    JSON.parse(JSON.stringify(records.accounts[0])),
  );
}

/** What would be left if every promotion ended now. */
const ownDishes = ({ cart, context }: RandomCustomer) =>
  orderableLines(cart, { ...context, promotions: [], user: false }).cart.flatMap((line) => productOf(line)?.id ?? []);

/**
 * Compares by count, not mere presence: [1, 2, 3] doesn't hold [1, 1], because it has one 1 where
 * two are wanted. Further dishes don't matter.
 */
const holdsAll = (dishes: Id[], wanted: Id[]) => {
  const count = (ids: Id[], id: Id) => ids.filter((each) => each === id).length;
  return wanted.every((id) => count(dishes, id) >= count(wanted, id));
};

function visit(seed: number) {
  // Seed 7 gives two lines, two automatic promotions and three chosen ones.
  const customer = new RandomCustomer(sandbox, seed, { lines: 1 + (seed % 6), automatic: seed % 5, chosen: seed % 4 });
  const steps: string[] = [];
  const check = (isRight: boolean, fault: string) => {
    if (!isRight) throw new Error(fault);
  };
  try {
    for (let step = 0; step < 8; step += 1) {
      // Has to be read before takeStep, which replaces the cart.
      const before = ownDishes(customer);
      const { told, mayLose } = customer.takeStep();
      steps.push(told);
      const { cart, order, context, taken, wasTold, dearerBy } = customer;
      // Settling a settled cart must give back the very same array, not just an equal one.
      check(settle(order, context, cart).cart === cart, 'the cart doesn’t rest');
      check(mayLose || wasTold || holdsAll(ownDishes(customer), before), 'a dish is lost');
      check(!taken || wasTold || cart.some((line) => sameId(promotionIdOf(line), taken.id)), 'a promotion vanished');
      check(wasTold || dearerBy < 0.01, 'a promotion made the order dearer');
      const clash = brokenRules(context, customer.settled.bill).find(({ rule }) => rule === 'combination');
      check(!taken || !clash, `checkout refuses what a sheet gave: ${clash?.promotion.name}`);
      if (cart.some(isItemLine)) place(customer);
    }
    return [];
  } catch (error) {
    // A step is noted once takeStep returns, so one that throws is missing from this list.
    return [`${seed}: ${String(error).slice(0, 160)} after ${steps.join('; ')}`];
  }
}

test('whatever customers do, their dishes stay, what a sheet gave them holds, and the order is taken at its total', () => {
  // More of them: SEEDS=5000,2000
  const [from, count] = (process.env.SEEDS ?? '0,120').split(',').map(Number);
  // SEEDS=5000,2000 runs seeds 5000 to 6999. Failures are gathered, so one run shows them all.
  expect(Array.from({ length: count }, (_, at) => from + at).flatMap(visit)).toEqual([]);
});
