/*
 * Decides at what time an order is wanted and whether the site takes it then. orderTime turns the
 * request into a moment in the site's time zone, checks it against trading hours, and throws a
 * Refusal if it doesn't fit. isServed asks the same of a category and its windows. Both find the
 * day by name, a date before a weekday, and leave the comparison of hours to `within`.
 */
import moment, { type Moment } from 'moment-timezone';
import { sameId } from '@/core/model/id';
import type { Category, TimeWindow } from '@/core/model/menu';
import type { OrderPayload } from '@/core/model/order';
import type { OrderKind } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import type { Clock } from '../clock';
import { Refusal } from '../refusal';

/** How a site's records name a day. */
export const dateKey = (day: Moment) => day.format('D MMMM');
const weekdayKey = (day: Moment) => day.format('dddd').toLowerCase();

/**
 * Comparing text works because HH:mm has leading zeros. Both ends count, the end through its last
 * second: up to 21:30 includes 21:30:59. Start and end belong to the same day.
 */
const within = (time: Moment, { start, end }: TimeWindow) => {
  const clock = time.format('HH:mm');
  return clock >= start && clock <= end;
};

const trades = ({ hours }: Site, kind: OrderKind, time: Moment) => {
  // A special date replaces the weekday's hours altogether, so one marked closed shuts the site on
  // a day when it would trade.
  const day = hours?.special?.[dateKey(time)] ?? hours?.normal?.[weekdayKey(time)];
  if (!day || day.closed) return false;
  return (day[kind] ?? []).some((block) => !block.closed && within(time, block));
};

/** Whether the category is served at that time; one without windows for the site always is. */
export function isServed(category: Category, site: Site, time: Moment) {
  const restriction = category.time_restrictions?.find(({ site_id }) => sameId(site_id, site.id));
  if (!restriction) return true;
  const { times } = restriction;
  // The first list found is used alone: windows for the date hide those for the weekday, and these
  // hide the daily ones. With none of them, the category isn't served.
  const windows = times[dateKey(time)] ?? times[weekdayKey(time)] ?? times.daily ?? [];
  return windows.some((window) => within(time, window));
}

const invalid = (detail: string) => new Refusal('INVALID_TIME', detail);

/** When the order is wanted, in the site's time zone; refuses a time at which the site doesn't take it. */
export function orderTime({ order }: OrderPayload, site: Site, kind: OrderKind, clock: Clock): Moment {
  const now = moment(clock.now()).tz(site.timezone);
  const { asap, timed } = site.status[kind];
  if (order.make_type === 'asap') {
    if (!asap || !trades(site, kind, now)) throw invalid(`${site.name} is closed right now.`);
    return now;
  }
  // Parsed strictly, as in 04/03/2031 1:30pm, and read as the site's local time, wherever the
  // customer is.
  const wanted = moment.tz(`${order.make_date} ${order.make_time}`, 'DD/MM/YYYY h:mma', true, site.timezone);
  if (!wanted.isValid()) throw invalid('The order has no readable time.');
  // Today counts as the first day: 1, or no setting, allows today only, and 7 reaches six days
  // ahead.
  const lastDay = now.clone().add((site.hours?.timed_orders?.[kind]?.days ?? 1) - 1, 'days');
  // The last day is compared by date, so any trading time on it will do.
  if (!timed || wanted < now || wanted.isAfter(lastDay, 'day') || !trades(site, kind, wanted)) {
    throw invalid(`${site.name} takes no order for ${wanted.format('dddd, h:mma')}.`);
  }
  return wanted;
}
