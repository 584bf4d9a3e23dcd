import type { OrderKind } from '@/core/model/order-type';
import TimeMethods, { type NextOrderDate } from '@/core/time';
import { calendarDate, type Moment, readClockText, siteTime } from '@/core/time/site-time';
import type { OrderTimeSlot } from '@/core/time/slot-grid';
import { makeTimeOf, statusOf, type TimeContext } from '@/core/time/time-context';
import { type TradingBlock, tradingBlocks } from '@/core/time/trading-day';

/** What a site can do for an order of one kind, as seen from now. */
export type Outlook = Pick<TimeContext, 'site' | 'orderType'> & {
  kind: OrderKind;
  now: Moment;
  takesAsap: boolean;
  takesScheduled: boolean;
  /** Seconds. */
  makeTime: number;
  today: TradingBlock[];
  /** Deliveries to the customer's zone keep to hours of its own. */
  hasZoneHours: boolean;
  next: NextOrderDate;
  /** The earliest time that can be scheduled. */
  firstSlot: Moment | undefined;
  /** The times of a date ("YYYY-MM-DD"); the wanted one is selected, or else the first. */
  slotsOn(date: string, wanted?: Moment | null): OrderTimeSlot[];
  canSchedule(at: Moment): boolean;
};

export function outlook(context: TimeContext, kind: OrderKind, now: Moment): Outlook {
  const { site, orderType, zone } = context;
  const { hours: openingHours, timezone } = site;
  const makeTime = makeTimeOf(context);
  const zoneHours = zone?.hours ?? [];
  const asked = { orderType, makeTime, serverTime: now, timezone, zoneHours, openingHours };

  // It may still hold another site's hours.
  TimeMethods.processStoreOpeningHours({ openingHours, makeTimes: { [kind]: makeTime } });
  const next = TimeMethods.getNextAvailableOrderDate(asked);
  const date = calendarDate(siteTime(next.initialSelectedDate, timezone));
  const slotsOn: Outlook['slotsOn'] = (date, momentTime) =>
    TimeMethods.getValidOpeningHours({ ...asked, date, momentTime }).intervalTimeBlocks;
  const [slot] = next.error ? [] : slotsOn(date);

  return {
    site,
    orderType,
    kind,
    now,
    takesAsap: Boolean(statusOf(context).asap),
    takesScheduled: Boolean(statusOf(context).timed),
    makeTime,
    today: tradingBlocks(openingHours, kind, calendarDate(now), timezone),
    hasZoneHours: kind === 'delivery' && zoneHours.length > 0,
    next,
    firstSlot: slot && readClockText(date, slot.time, timezone),
    slotsOn,
    canSchedule: (at) => TimeMethods.isSelectedDateValid({ ...asked, selectedDate: at }),
  };
}

const day = 24 * 60 * 60_000;

/** Whether the site's rule for scheduled orders forbids this day. */
export function breaksDayRule(at: Moment, { site, kind, now, next }: Outlook): boolean {
  const { rule, days } = site.hours?.timed_orders?.[kind] ?? {};
  if (rule === 'current_day') return calendarDate(at) !== calendarDate(now);
  if (rule !== 'next_available_day') return false;
  const isOtherDay = calendarDate(at) !== calendarDate(siteTime(next.initialSelectedDate, site.timezone));
  return (!next.error && isOtherDay) || at.diff(now) >= (Number(days) || Number.POSITIVE_INFINITY) * day;
}
