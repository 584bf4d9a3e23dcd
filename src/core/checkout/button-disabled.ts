import { type Amount, readAmount } from '@/core/model/money';
import { isDelivery, type OrderType } from '@/core/model/order-type';
import { configured, isTruthy } from '@/core/theme';
import type { OrderTime } from '@/core/time/order-time';
import type { Bill } from './money/bill';
import type { OrderContext } from './order-context';
import { lacksTime } from './time/change-time';

/** The delivery partner has given no quote. */
export const lacksDriver = ({ integration }: OrderType) =>
  integration?.type === 'uber' && (integration.estimate_id ?? null) === null;

/** A large order must be placed some hours ahead. */
export function isRestrictedByCateringLimit({ kiosk, day, now }: OrderContext, { subtotal }: Pick<Bill, 'subtotal'>) {
  if (kiosk || !day || !now || !isTruthy('catering,restrict_purchase_amount')) return false;
  const hours = readAmount(configured<Amount>('catering,time_threshold', 4));
  const isLarge = subtotal >= readAmount(configured<Amount>('catering,subtotal_threshold', ''));
  return isLarge && day.isBefore(now.clone().add(hours, 'hours'));
}

/** The main button can't be pressed. What it answers with a message instead is found by `validateOrder`. */
export const isCheckoutDisabled = (time: OrderTime, context: OrderContext, bill: Pick<Bill, 'subtotal'>) =>
  lacksTime(time) ||
  (isDelivery(context.orderType) && !context.address) ||
  lacksDriver(context.orderType) ||
  isRestrictedByCateringLimit(context, bill);
