import type { Message } from '@/core/model/checkout-message';
import { readAmount } from '@/core/model/money';
import { isDelivery } from '@/core/model/order-type';
import { isOff } from '@/core/model/promotion';
import { isFilled } from '@/core/setup/order-type-data';
import { isWithinPickupHours } from '@/core/time/kiosk-day';
import type { OrderTime } from '@/core/time/order-time';
import { isCheckoutDisabled } from './button-disabled';
import { limitText, validateDealRules } from './deals/rules';
import type { Bill } from './money/bill';
import type { Order } from './order';
import type { OrderContext } from './order-context';
import { soldOutPart } from './sold-out-part';
import { invalidCategory, type Restrictions } from './time/category-times';
import { awaitsConfirmation } from './time/change-time';
import { timeNotices } from './time/notices';

/** What must change before the order can be paid, and how to say so. */
export type OrderProblem = {
  /** "time": the customer has to confirm the time that the app chose. */
  about: 'lines' | 'hours' | 'time' | 'details' | 'address' | 'deals' | 'minimum' | 'category';
  message: Message;
};

const kioskClosed: Message = {
  title: "Sorry, we're closed",
  body: "We're closed at the moment, but we'll be back soon!",
};

/** For an order that could still be placed when the main button was pressed. */
const notTakenNow = ({ closed }: OrderTime): Message => ({
  title: 'Unable to place order',
  body: `${closed || 'An order like this needs a later time'}.`,
});

function missingDetails({ orderType: { name }, typeData }: OrderContext): Message | undefined {
  if (isFilled(typeData)) return undefined;
  return {
    title: `${name} details required`,
    body: `We need some details before you can order for ${name}.`,
    type: 'details_required',
    primaryButtonText: 'Add details',
    showCancelButton: true,
    cancelButtonText: 'Cancel',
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

/** The first thing that keeps the order from being placed. */
export function validateOrder(
  { time }: Pick<Order, 'time'>,
  context: OrderContext,
  bill: Bill,
  categoryRestrictions: Restrictions = [],
): OrderProblem | undefined {
  const found = (about: OrderProblem['about'], message: Message | false | undefined) =>
    message ? { about, message } : undefined;
  const soldOut = invalidCategory(bill.cart, categoryRestrictions, time, context) !== undefined;
  return (
    found('hours', context.kiosk && !isWithinPickupHours(context) && kioskClosed) ??
    found('time', awaitsConfirmation(time) && timeNotices.orderAhead) ??
    found('details', !context.kiosk && missingDetails(context)) ??
    found('address', isDelivery(context.orderType) && !context.zone && outsideZones) ??
    found('hours', isCheckoutDisabled(time, context, bill) && notTakenNow(time)) ??
    found('lines', soldOutPart(bill.cart, context)) ??
    found('deals', validateDealRules(context, bill)) ??
    found('minimum', belowMinimum(context, bill)) ??
    found('category', soldOut && timeNotices.categoryNotSold)
  );
}
