import type { Outlook } from '@/core/checkout/time/outlook';
import type { OrderTime } from '@/core/time/order-time';
import { calendarDate, clockText, type Moment, readClock, readClockText, siteTime } from '@/core/time/site-time';

/** What the picker shows: a date ("YYYY-MM-DD"; null where there is none to be had) and the time chosen on it. */
export type Picked = { date: string | null; at: Moment | null };

/** Monday, 2nd Mar 2026 */
export const readableDate = (date: string) => siteTime(date, 'UTC').format('dddd, Do MMM YYYY');

/** A date with the wanted time where that is on offer, otherwise with its first. */
export function pickOn(date: string, { slotsOn, site }: Outlook, wanted?: Moment | null): Picked {
  const slot = slotsOn(date, wanted).find(({ selected }) => selected);
  return { date, at: slot ? readClockText(date, slot.time, site.timezone) : null };
}

/** Where the picker begins, and what the customer is to be told of that. */
export function firstPick(earlier: Moment | null, outlook: Outlook): Picked & { notice?: string } {
  const { site, kind, now, next, orderType } = outlook;
  const todayOnly = site.hours?.timed_orders?.[kind]?.rule === 'current_day';
  if (!todayOnly && next.error) return { date: null, at: earlier, notice: next.message };
  if (earlier) return pickOn(calendarDate(siteTime(earlier, site.timezone)), outlook, earlier);

  const first = todayOnly ? now : siteTime(next.initialSelectedDate, site.timezone);
  const date = calendarDate(first);
  const notice = `The next available date to schedule for ${orderType.name} is ${readableDate(date)}.`;
  return { ...pickOn(date, outlook), notice: first.isAfter(now) ? notice : undefined };
}

/** The calendar's last day to choose; none where the site sets no limit. */
export function lastDate({ site, kind, now }: Outlook) {
  const days = Number(site.hours?.timed_orders?.[kind]?.days);
  return days > 0 ? calendarDate(now.clone().add(days - 1, 'days')) : undefined;
}

/** Why the order can't be had as soon as possible; null where it can, or where there is nothing to say. */
export function asapNote(asap: Pick<OrderTime, 'asapOffline' | 'asapAvailable'>, { site, now }: Outlook) {
  if (!asap.asapOffline || asap.asapAvailable === false) return null;
  if (asap.asapAvailable === true) return 'Note: ASAP orders are no longer available today';
  const opening = readClock(calendarDate(now), asap.asapAvailable, site.timezone);
  return `Note: ASAP orders are available from ${clockText(opening)} today`;
}
