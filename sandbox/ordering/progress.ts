/*
 * Works out how far orders have come from the seconds since they were placed, and settles them
 * once they are over. followOrders needs no timer: a call brings the records up to date, even if
 * several steps have passed since the last one. A completed order earns coins and stamps for its
 * account, a declined one is refunded through giveBack, and statusReply words the result for the
 * customer.
 */
import { findById } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import { isOver, type OrderStatusReply, type OrderStatusValue } from '@/core/model/order';
import type { Account } from '../records/account';
import type { Order } from '../records/order';
import type { Sandbox } from '../sandbox';
import { earnCoins, stampCards } from './coins';

/** Seconds after which an order gets there; faster than life. */
const steps: [number, OrderStatusValue][] = [
  [0, 'PENDING'],
  [5, 'ACCEPTED'],
  [20, 'PREPARING'],
  [60, 'READY'],
  [75, 'DELIVERING'],
  [120, 'COMPLETED'],
];

/** The site turns down an order whose notes ask for it. */
const isUnwelcome = ({ entry }: Order) => /decline/i.test(entry.order.notes ?? '');

const statusAfter = (order: Order, seconds: number) => {
  // The steps must stay in rising order: at 70 seconds the last one reached is READY, from 60.
  const status = steps.findLast(([after]) => seconds >= after)?.[1] ?? 'PENDING';
  // The order stays PENDING for its first 5 seconds, then is declined.
  if (isUnwelcome(order) && status !== 'PENDING') return 'DECLINED';
  // Without a tracking URL an order stays READY from 75 seconds until it completes at 120.
  return status === 'DELIVERING' && !order.reply.order_tracking_url ? 'READY' : status;
};

function giveBack({ entry, coinsSpent, claimed }: Order, account: Account | undefined) {
  const paid = readAmount(entry.order.total_price);
  // The refund is in whole cents, so 19.99 becomes 1999. It is set before the account is looked
  // at, as guests are refunded too.
  entry.payment = { ...entry.payment, status: 'refunded', amount_refunded: Math.round(paid * 100) };
  if (!account) return;
  const { customer } = account;
  account.claimed = account.claimed.filter((id) => !claimed.includes(id));
  customer.loyalty_points = readAmount(customer.loyalty_points) + coinsSpent;
  customer.credit = (readAmount(customer.credit) + readAmount(entry.order.credit)).toFixed(2);
}

/** Moves every order to where it has got to by now, with what that means for its customer. */
export function followOrders({ clock, records }: Sandbox) {
  for (const order of records.orders) {
    // Keeps an order from being settled twice: once over, it is skipped by later calls.
    if (isOver(order.status)) continue;
    order.status = statusAfter(order, clock.seconds() - order.entry.time);
    order.entry.order_status = order.status;
    if (!isOver(order.status)) continue;
    const account = records.accounts.find(({ customer }) => customer.id === order.customer_id);
    if (order.status === 'DECLINED') giveBack(order, account);
    else if (account) {
      earnCoins(account, readAmount(order.entry.points_earned), records.statuses);
      stampCards(account, order.entry, findById(records.sites, order.entry.site_id));
    }
  }
}

export const statusReply = ({ status, reply }: Order): OrderStatusReply => ({
  status,
  pos_order_id: reply.pos_order_id,
  ...(status === 'DECLINED' && {
    title: 'We had to turn your order down',
    message: 'The kitchen is overrun right now. You were not charged.',
  }),
});
