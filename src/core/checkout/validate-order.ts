import type { Message } from '@/core/model/checkout-message';
import { readAmount } from '@/core/model/money';
import { isDelivery } from '@/core/model/order-type';
import { isOff } from '@/core/model/promotion';
import { limitText, validateDealRules } from './deals/rules';
import type { Bill } from './money/bill';
import type { Order } from './order';
import type { Standing } from './order-context';
import { awaitsConfirmation } from './time/change-time';
import { timeNotices } from './time/notices';

/** What must change before the order can be paid, and how to say so. */
export type Obstacle = { about: 'time' | 'details' | 'address' | 'deals' | 'minimum'; message: Message };

function missingDetails({ orderType: { name, collect_data, data }, entered }: Standing): Message | undefined {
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

/** A zone that raises its fee has its minimum that way, unless the fee is taken off. */
function belowMinimum({ site, zone }: Standing, { delivery, total, totalWithoutPoints }: Bill): Message | undefined {
  if (!zone || !delivery || (zone.inflates && !delivery.isFree)) return undefined;
  const compared = isOff(site.delivery?.minimum_includes_discounts) ? totalWithoutPoints : total;
  if (compared >= readAmount(zone.minimum_price)) return undefined;
  const minimum = limitText(zone.minimum_price);
  return {
    title: `${minimum} order minimum`,
    body: `Delivery to your area has a minimum order value of ${minimum}. Add more to your order or select pickup to continue`,
  };
}

/** The first thing that stands in the order's way. A kiosk goes straight to its card reader. */
export function obstacle({ time }: Pick<Order, 'time'>, standing: Standing, bill: Bill): Obstacle | undefined {
  const found = (about: Obstacle['about'], message: Message | false | undefined) =>
    message ? { about, message } : undefined;
  const unconfirmed = found('time', awaitsConfirmation(time) && timeNotices.orderAhead);
  if (unconfirmed || standing.kiosk) return unconfirmed;
  return (
    found('details', missingDetails(standing)) ??
    found('address', isDelivery(standing.orderType) && !standing.zone && outsideZones) ??
    found('deals', validateDealRules(standing, bill)) ??
    found('minimum', belowMinimum(standing, bill))
  );
}
