import type { CartLine } from '@/core/model/cart';
import { orderKind } from '@/core/model/order-type';
import type { OrderTime } from '@/core/time/order-time';
import { statusOf, type TimeContext } from '@/core/time/time-context';
import { closedTexts } from './notices';
import { noAsap } from './outcomes';

/** Whether checkout offers to change the order's time. */
export const canChangeTime = (time: OrderTime, context: TimeContext, cart: readonly CartLine[]) =>
  cart.length > 0 &&
  !context.kiosk &&
  time.closed !== closedTexts.forToday &&
  !time.next?.error &&
  orderKind(context.orderType) !== undefined &&
  Boolean(statusOf(context).timed);

/** What the time sheet is told of orders for now: the site's switch counts before its hours. */
export const asapOnOffer = ({ asapOffline, asapAvailable }: OrderTime, context: TimeContext) =>
  statusOf(context).asap ? { asapOffline, asapAvailable } : noAsap;

/** The order's time after the customer has saved their choice. */
export const withChosenTime = (time: OrderTime, { type, at }: Pick<OrderTime, 'type' | 'at'>): OrderTime => ({
  ...time,
  type,
  at: type === 'asap' ? null : at,
  closed: '',
  confirmed: true,
  proposed: false,
});

/** The time was moved for the customer, who has yet to see it: the main button shows `timeNotices.orderAhead`. */
export const awaitsConfirmation = ({ adjusted, confirmed }: OrderTime) => adjusted && !confirmed;

/** The order can be placed neither for now nor for later. */
export const lacksTime = ({ asapOffline, at }: OrderTime) => asapOffline && !at;
