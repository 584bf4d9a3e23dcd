import type { Message } from '@/core/model/checkout-message';
import { isPickup, type OrderType } from '@/core/model/order-type';
import { nameAndCity } from '@/core/model/site';
import { clockText, dateTimeText, type Moment } from '@/core/time/site-time';
import { statusOf, type TimeContext } from '@/core/time/time-context';

type Place = Pick<TimeContext, 'site' | 'orderType'>;

const nameOf = ({ name }: OrderType) => name ?? 'this order type';

/** What stands in place of the order time. */
export const closedTexts = {
  forToday: 'Store closed for today',
  switchedOff: (orderType: OrderType) =>
    `${orderType.name ?? 'Ordering'} ${isPickup(orderType) ? 'temporarily unavailable' : 'Temporarily Unavailable'}`,
  until: (opening: Moment) => `Store closed - Opens at ${clockText(opening)}`,
  chooseTime: 'Please select a date & time',
};

const noHours =
  "Unfortunately, we don't have any online trading hours at the moment.\n\nPlease check back soon or call the store for more information.";

const adjusted = { title: 'Order Time Adjusted', showCancelButton: false, cancelButtonText: 'Cancel' };

/** What the customer is told when the site is closed, or their time has to move. */
export const timeNotices = {
  /** Closed, and nothing can be scheduled. */
  closedUntil: (opening: Moment | undefined): Message => ({
    title: 'Store Closed',
    body: opening ? `We're closed at the moment, but we'll be open again on ${dateTimeText(opening)}` : noHours,
  }),

  closedFor: (place: Place): Message => ({
    title: 'Store Closed',
    body: `${nameAndCity(place.site)} is currently closed for ${nameOf(place.orderType)}.${
      statusOf(place).timed ? ' Please select a scheduled order time.' : ''
    }`,
  }),

  noDates: { title: 'No Available Dates', body: noHours } satisfies Message,

  noScheduling: ({ site, orderType }: Place): Message => ({
    title: 'Adjusted Order Time',
    body: `${nameAndCity(site)} is currently not accepting scheduled orders for ${nameOf(orderType)}. Your order time has been adjusted to ASAP.`,
  }),

  /** The time was moved to a later one, which the customer has yet to confirm. */
  orderAhead: {
    type: 'order_time_adjusted',
    title: "Sorry, we're closed",
    body: "We're closed at the moment, but we'll be back soon! If you want to order ahead, just change your order time.",
    showCancelButton: true,
    cancelButtonText: 'Cancel',
    primaryButtonText: 'Continue',
  } satisfies Message,

  movedTo: (at: Moment, orderType: OrderType, type: Message['type'] = null): Message => ({
    ...adjusted,
    type,
    body: `Your selected order time is no longer valid, and has been adjusted to the earliest available order time for ${nameOf(orderType)}.\n\nYour new order time is ${dateTimeText(at)}`,
  }),

  movedToAsap: {
    ...adjusted,
    type: null,
    body: 'Your selected order time is no longer valid, and has been adjusted to ASAP.',
  } satisfies Message,

  categoryNotSold: {
    title: 'Unable to place order',
    body: 'Your cart contains one or more products from a category that is unavailable for your selected order time.',
  } satisfies Message,
};
