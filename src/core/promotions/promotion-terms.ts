import type { Id } from '@/core/model/id';
import type { TimeWindow } from '@/core/model/menu';
import { type Promotion, termsAt } from '@/core/model/promotion';
import { calendarDate, dateKey, type Moment, readClock, weekdayKey } from '@/core/time/site-time';

// When a promotion can be used. Times are in the site's time zone.

/** Cleans a list of days or dates: the backend sends an empty one as `['']`. */
export const named = (list: readonly string[] | null | undefined) => (list ?? []).filter(Boolean);

export const isNamed = (list: readonly string[], key: string) =>
  list.some((each) => each.toLowerCase() === key.toLowerCase());

type Days = Pick<Promotion, 'days' | 'dates'>;

/** The only dates or weekdays on which a promotion runs; empty if it runs on all. Dates overrule weekdays. */
export const runningDays = ({ days, dates }: Days) => (named(dates).length > 0 ? named(dates) : named(days));

/** Whether a promotion runs on a day. `null` is an unknown day: only unrestricted ones run. */
export function runsOn(promotion: Days, day: Moment | null) {
  const only = runningDays(promotion);
  return only.length === 0 || (day !== null && [dateKey(day), weekdayKey(day)].some((key) => isNamed(only, key)));
}

/** Whether a time lies within a window of its day, start and end included. */
export function isWithin({ start, end }: TimeWindow, now: Moment) {
  const today = (clock: string) => readClock(calendarDate(now), clock, now.tz());
  return now.isBetween(today(start), today(end), undefined, '[]');
}

/** Whether a promotion can be used at this time of day, by its `time_restrictions`. */
export function rewardTimeValid(promotion: Promotion, siteId: Id | null, now: Moment) {
  const { time_restrictions: hours, time_restriction_rule: rule } = termsAt(promotion, siteId) ?? {};
  const window = hours && (hours.daily?.[0] ?? hours[weekdayKey(now)]?.[0] ?? hours[dateKey(now)]?.[0]);
  return !window || isWithin(window, now) === (rule === 'hide');
}
