import { type ActiveOrder, orderStatus } from '@/core/model/order';
import { configured } from '@/core/theme';

/** The order whose banner floats over the tabs; one that was completed leaves it some time after it was ready. */
export function bannerOrder(orders: readonly ActiveOrder[], now: number): ActiveOrder | undefined {
  const minutes = configured('order_status,banner_timeout', 0) || 120;
  return orders.find((order) => {
    // Without a time it stays.
    const readyAt = Number.parseFloat(String(order.readyAtTime)) * 1000;
    return orderStatus(order) !== 'COMPLETED' || !(now - readyAt > minutes * 60_000);
  });
}
