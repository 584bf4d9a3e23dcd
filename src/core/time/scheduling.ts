import { type OrderSetting, readyStretches, readyTimes } from './ready-times';
import { calendarDate, type Moment, siteTime } from './site-time';
import { contains } from './trading-day';

const day = 24 * 60 * 60_000;

/** For so many days the next order time is looked for. */
const daysLookedAt = 31;

type NextTime = { time: number; daysAhead: number };

function nextReadyTime(order: OrderSetting): NextTime | undefined {
  for (let daysAhead = 0; daysAhead < daysLookedAt; daysAhead += 1) {
    const [time] = readyTimes(calendarDate(order.now.clone().add(daysAhead, 'days')), order);
    if (time !== undefined) return { time, daysAhead };
  }
  return undefined;
}

const endOfDay = (at: Moment) => at.clone().endOf('day').valueOf();

/** Until when the site's rule lets orders be scheduled. */
function lastMoment(order: OrderSetting, known?: NextTime): number {
  const { now, timezone, rule } = order;
  const days = Number(rule?.days) || Number.POSITIVE_INFINITY;
  if (rule?.rule === 'current_day') return endOfDay(now);
  if (rule?.rule === 'next_available_day') {
    const next = known ?? nextReadyTime(order);
    // These days are counted in full, from now on.
    return next ? Math.min(endOfDay(siteTime(next.time, timezone)), now.valueOf() + days * day - 1) : 0;
  }
  return Number.isFinite(days) ? endOfDay(now.clone().add(days - 1, 'days')) : days;
}

/** The next time at which the site can have an order ready, and whether its rule lets it be scheduled. */
export function nextOrderTime(order: OrderSetting): (NextTime & { allowed: boolean }) | undefined {
  const next = nextReadyTime(order);
  return next && { ...next, allowed: next.time <= lastMoment(order, next) };
}

/** The times to choose from on a date ("YYYY-MM-DD"), earliest first. */
export function orderTimes(date: string, order: OrderSetting): number[] {
  const times = readyTimes(date, order);
  if (times.length === 0) return times;
  const last = lastMoment(order);
  return times.filter((time) => time <= last);
}

/** Whether an order can still be scheduled for this time. */
export function isOrderTime(at: Moment, order: OrderSetting): boolean {
  const time = at.valueOf();
  return (
    readyStretches(calendarDate(at), order).some((stretch) => contains(stretch, time)) && time <= lastMoment(order)
  );
}
