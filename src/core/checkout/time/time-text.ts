import type { CartLine } from '@/core/model/cart';
import { calculateOrderMakeTime } from '@/core/time/make-time';
import type { OrderTime } from '@/core/time/order-time';
import { calendarDate, clockText, dateTimeText, type Moment, siteTime } from '@/core/time/site-time';
import { statusOf, type TimeContext } from '@/core/time/time-context';
import { closedTexts } from './notices';

/** When the order will be ready, in a few words. */
export function orderTimeText(time: OrderTime, context: TimeContext, cart: readonly CartLine[]): string {
  if (time.closed) return time.closed;
  if (time.type === 'asap') return asapText(context, cart);
  return time.at ? scheduledText(time.at, context) : closedTexts.chooseTime;
}

function asapText(context: TimeContext, cart: readonly CartLine[]) {
  const { name, show_make_time } = context.orderType;
  const { make_time } = statusOf(context);
  if (!show_make_time || typeof make_time !== 'number') return 'ASAP';
  const minutes = calculateOrderMakeTime(cart, make_time, context.site);
  return `${name} in about ${minutes} ${minutes > 1 ? 'mins' : 'min'}`;
}

const partOfDay = (hour: number) => (hour < 12 ? 'this morning' : hour < 16 ? 'this afternoon' : 'tonight');

function scheduledText(time: Moment, { site, orderType, now }: TimeContext) {
  const at = siteTime(time, site.timezone);
  const today = siteTime(now, site.timezone);
  if (calendarDate(at) === calendarDate(today)) return `${orderType.name} ${partOfDay(at.hour())} at ${clockText(at)}`;
  const isTomorrow = calendarDate(at) === calendarDate(today.add(1, 'day'));
  return `${isTomorrow ? 'Tomorrow' : at.format('dddd')}, ${dateTimeText(at)}`;
}
