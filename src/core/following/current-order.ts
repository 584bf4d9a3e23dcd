import { type ActiveOrder, isOver, orderStatus } from '@/core/model/order';
import { configured } from '@/core/theme';
import { readyMoment } from './ready-time';

/** Unix milliseconds; an order whose ready time isn't known goes by the time when it was placed. */
const readyAt = (order: ActiveOrder) =>
  Number.parseFloat(String(order.readyAtTime)) * 1000 ||
  (readyMoment(order)?.valueOf() ?? new Date(order.datetime).getTime());

/** The order that home and menu speak of. One that is over leaves them some time after it was to be ready. */
export function currentOrder(orders: readonly ActiveOrder[], now: number): ActiveOrder | undefined {
  const minutes = configured('order_status,banner_timeout', 0) || 120;
  return orders.find((order) => !isOver(orderStatus(order)) || !(now - readyAt(order) > minutes * 60_000));
}
