import type { Message } from '@/core/model/checkout-message';
import { readAmount } from '@/core/model/money';
import { isDelivery } from '@/core/model/order-type';
import { isOff } from '@/core/model/promotion';
import { limitText, validateDealRules } from './deals/rules';
import type { Bill } from './money/bill';
import type { Order } from './order';
import type { OrderContext } from './order-context';
import { awaitsConfirmation } from './time/change-time';
import { timeNotices } from './time/notices';

/** What must change before the order can be paid, and how to say so. */
export type OrderProblem = { about: 'time' | 'details' | 'address' | 'deals' | 'minimum'; message: Message };

function missingDetails({ orderType: { name, collect_data, data }, entered }: OrderContext): Message | undefined {
  if (!collect_data || !data?.length || entered?.length) return undefined;
  return {
    title: `${name} details required`,
    body: `We need some details before you can order for ${name}.`,
    primaryButtonText: 'Add details',
    showCancelButton: true,
  };
}

const outsideZones: Message = {
  title: 'Delivery unavailable',
  body: "Unfortunately, we couldn't find your address in our delivery zones. Please update your address to continue.",
};

/** A zone that raises its fee reaches the minimum by that, unless delivery is free. */
function belowMinimum(
  { site, zone }: OrderContext,
  { delivery, total, totalWithoutPoints }: Bill,
): Message | undefined {
  if (!zone || !delivery || (zone.inflates && !delivery.isFree)) return undefined;
  const compared = isOff(site.delivery?.minimum_includes_discounts) ? totalWithoutPoints : total;
  if (compared >= readAmount(zone.minimum_price)) return undefined;
  const minimum = limitText(zone.minimum_price);
  return {
    title: `${minimum} order minimum`,
    body: `Delivery to your area has a minimum order value of ${minimum}. Add more to your order or select pickup to continue`,
  };
}

/** The first thing that keeps the order from being placed. A kiosk's rules are tested just before its card reader charges. */
export function validateOrder(
  { time }: Pick<Order, 'time'>,
  context: OrderContext,
  bill: Bill,
): OrderProblem | undefined {
  const found = (about: OrderProblem['about'], message: Message | false | undefined) =>
    message ? { about, message } : undefined;
  const unconfirmed = found('time', awaitsConfirmation(time) && timeNotices.orderAhead);
  if (unconfirmed || context.kiosk) return unconfirmed;
  return (
    found('details', missingDetails(context)) ??
    found('address', isDelivery(context.orderType) && !context.zone && outsideZones) ??
    found('deals', validateDealRules(context, bill)) ??
    found('minimum', belowMinimum(context, bill))
  );
}
