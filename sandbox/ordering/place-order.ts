/*
 * Turns an order payload into a stored order and the reply to it, or throws a Refusal. placeOrder
 * first looks for an order with the same key, then checks type, time, items, delivery, deals,
 * total and payment against the sandbox's records. The steps that change something come last:
 * spend takes from the account, single-use deals are marked as claimed, the payment is booked and
 * the order is pushed to the records. That order matters, because nothing is rolled back when a
 * check throws.
 */
import type { Moment } from 'moment-timezone';
import { findById, type Id } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import type { OrderHistoryEntry, OrderItemRecord, OrderPayload, PlacedOrder } from '@/core/model/order';
import { orderKind } from '@/core/model/order-type';
import type { Promotion } from '@/core/model/promotion';
import type { Site } from '@/core/model/site';
import { nextId } from '../records';
import type { Account } from '../records/account';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { coinsFor } from './coins';
import { checkDeals, dealsForOnce } from './deals';
import { checkDelivery } from './delivery';
import { carrierOf } from './driver';
import { checkItems } from './items';
import { checkPayment, isPaidBefore } from './payment';
import { orderTime } from './times';
import { checkTotal } from './total';

/** Takes coins and credit off the account; refuses more than it holds. */
function spend({ order }: OrderPayload, account: Account | undefined): number {
  const { loyalty_points: applied, promotion_points: rewards, credit: used = 0 } = order;
  const coins = applied + rewards;
  // An order that spends nothing needs no account, so guests pass here.
  if (coins === 0 && used === 0) return 0;
  const { loyalty_points, credit } = account?.customer ?? {};
  const enough = coins <= readAmount(loyalty_points) && used <= readAmount(credit);
  if (!account || !enough || Math.min(applied, rewards, used) < 0) {
    throw new Refusal('INSUFFICIENT_BALANCE', "You don't have that many coins or that much credit.");
  }
  // Both balances are written after the test above, so a refusal leaves them as they were.
  account.customer.loyalty_points = readAmount(loyalty_points) - coins;
  // Credit is kept as text with two decimals: 10 less 2.5 becomes '7.50'. Coins stay a number.
  account.customer.credit = (readAmount(credit) - used).toFixed(2);
  return coins;
}

/** A past order names its variations as text, and says what its promotions were. */
function asRecorded(item: OrderItemRecord, site: Site, offered: Promotion[]): OrderItemRecord {
  // An item without a deal, or with one that isn't among those offered, is recorded with a
  // loyalty_price of 0 if it has a promotion at all, and not as a promotional product.
  const promotion = item.promotion && findById(offered, item.promotion.id);
  const loyalty_price = findById(promotion?.sites, site.id)?.loyalty_price ?? 0;
  return {
    ...item,
    variation_id: String(item.variation_id),
    promotion: item.promotion && { ...item.promotion, loyalty_price },
    promotional_product: promotion?.type === 'promotional_product',
  };
}

/**
 * Expects a payload that has passed the checks. The time is in seconds, as followOrders later
 * subtracts it from the clock to find the order's age.
 */
const historyEntry = (
  id: Id,
  payload: OrderPayload,
  site: Site,
  offered: Promotion[],
  time: number,
): OrderHistoryEntry => {
  const { customer, order, payment } = payload;
  const { type, sub_total, credit = 0, delivery_fee = 0, total_price, notes, promotions } = order;
  const items = order.items.map((item) => asRecorded(item, site, offered));
  return {
    id,
    time,
    order_status: 'PENDING',
    site_id: site.id,
    site: { name: site.name, address: `${site.address}, ${site.city}` },
    customer: { delivery_details: customer.delivery_details },
    payment: { status: payment.type === 'cash' ? 'due' : 'paid' },
    points_earned: customer.id === null ? 0 : coinsFor(total_price),
    order: { type, sub_total, credit, delivery_fee, total_price, notes, promotions, items },
  };
};

/**
 * The clone is needed because add changes a moment in place, and the caller's time would move with
 * it.
 */
const readyAt = ({ order, make_time }: OrderPayload, site: Site, time: Moment) =>
  order.make_type === 'asap' ? time.clone().add(make_time ?? site.status.pickup.make_time, 'seconds') : time;

/** Takes an order as a careful backend does; the same key never places a second one. */
export function placeOrder(sandbox: Sandbox, payload: OrderPayload, account: Account | undefined): PlacedOrder {
  const { clock, records } = sandbox;
  const customerId = account?.customer.id ?? null;
  // This comes before the checks because a repeated order could fail them: its coins are already
  // spent and its single-use deals claimed.
  const known = records.orders.find((each) => each.idempotency_key === payload.idempotency_key);
  if (known) return known.reply;

  const { menu, orders } = records;
  // Locked promotions are searched too, so an order can name a deal that isn't in the general
  // list.
  const promotions = [...records.promotions, ...records.lockedPromotions];
  const { order } = payload;
  const site = findById(records.sites, payload.site_id);
  // A reorder takes the site's pickup type, whatever type_id it carries.
  const type = order.reorder
    ? site?.order_types?.find((each) => each.type === 'pickup')
    : findById(site?.order_types, order.type_id);
  const kind = orderKind(type);
  // The kind found at the site must also be the one that the order claims, as later steps go by
  // either.
  if (!site || !type || kind !== order.type) throw new Refusal('INVALID_ORDER_TYPE', 'This site takes no such orders.');
  // The items need this time, since a category may be served at certain hours.
  const time = orderTime(payload, site, kind, clock);
  checkItems(order.items, { menu, site, type, time, isPaid: isPaidBefore(payload.payment) });
  if (kind === 'delivery') {
    const free = (order.promotions ?? []).some(({ id }) => findById(promotions, id)?.type === 'free_delivery');
    checkDelivery(payload, site, free);
  }
  checkDeals(payload, promotions, site, account);
  checkTotal(payload, { site, promotions, time });
  // No charge is booked yet: this gives a function to call once there is an id, or undefined for
  // cash and for a total of 0.
  const book = checkPayment(records, payload, site, account);
  const claimed = dealsForOnce(payload, promotions, account);
  // The last step that can refuse, and the first that changes the account.
  const coinsSpent = spend(payload, account);
  account?.claimed.push(...claimed);

  const id = nextId(records);
  // Ties the payment to the order, after which takenBefore won't accept the same charge again.
  book?.(id);
  const entry = historyEntry(id, payload, site, promotions, clock.seconds());
  const ready = readyAt(payload, site, time);
  // The carrier's fields are spread last so that they replace the nulls; a pickup keeps them.
  const reply: PlacedOrder = {
    order_id: id,
    pos_order_id: `T${id}`,
    uber_order_id: null,
    firebase_order_id: null,
    firebase_path: null,
    ready_at: ready.format('dddd, MMM Do - h:mma'),
    ready_at_time: ready.unix(),
    points_earned: readAmount(entry.points_earned),
    order_tracking_url: null,
    ...carrierOf(sandbox, id, order),
  };
  entry.uber_order_id = reply.uber_order_id;
  // coinsSpent and claimed are kept so that giveBack can return them if the order is declined.
  orders.push({
    entry,
    status: 'PENDING',
    customer_id: customerId,
    idempotency_key: payload.idempotency_key,
    reply,
    coinsSpent,
    claimed,
  });
  return reply;
}
