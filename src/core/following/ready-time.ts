import type { ActiveOrder } from '@/core/model/order';
import { type Moment, readDayAndClock, siteTime } from '@/core/time/site-time';

/** "Sat 9th, 5:30" and "pm". */
export type ReadyTime = { time: string; type: string };

type Timed = Pick<ActiveOrder, 'readyAt' | 'timezone' | 'serverTime'>;

/** When the order is to be ready; nothing where the backend's text can't be read. */
export function readyMoment({ readyAt, timezone, serverTime }: Timed): Moment | undefined {
  const placed = siteTime(serverTime, timezone);
  const withoutWeekday = readyAt?.replace(/^\w+, /, '') ?? '';
  // The text names no year.
  const [ready] = [-1, 0, 1]
    .map((later) => readDayAndClock(placed.year() + later, withoutWeekday, timezone))
    .filter((each) => each.isValid())
    .sort((a, b) => Math.abs(a.diff(placed)) - Math.abs(b.diff(placed)));
  return ready;
}

export function renderETAText(order: Timed & Pick<ActiveOrder, 'orderTimeType'>): ReadyTime | undefined {
  const { orderTimeType, serverTime, timezone } = order;
  const ready = readyMoment(order);
  if (!ready || (orderTimeType !== 'asap' && orderTimeType !== 'custom')) return undefined;
  const namesDay = orderTimeType === 'custom' && !ready.isSame(siteTime(serverTime, timezone), 'day');
  return { time: ready.format(namesDay ? 'ddd Do, h:mm' : 'h:mm'), type: ready.format('a') };
}
