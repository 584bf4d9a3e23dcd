import { readyMoment } from '@/core/following/ready-time';
import { type ActiveOrder, orderStatus } from '@/core/model/order';
import { configured } from '@/core/theme';

/** Unix milliseconds; an order whose ready time isn't known goes by the time when it was placed. */
const readyAt = (order: ActiveOrder) =>
  Number.parseFloat(String(order.readyAtTime)) * 1000 ||
  (readyMoment(order)?.valueOf() ?? new Date(order.datetime).getTime());

/** The order that a home speaks of; one that was completed leaves it some time after it was ready. */
export function bannerOrder(orders: readonly ActiveOrder[], now: number): ActiveOrder | undefined {
  const minutes = configured('order_status,banner_timeout', 0) || 120;
  return orders.find((order) => orderStatus(order) !== 'COMPLETED' || !(now - readyAt(order) > minutes * 60_000));
}
