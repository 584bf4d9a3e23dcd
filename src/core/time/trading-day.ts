import type { OrderKind } from '@/core/model/order-type';
import type { OpeningHours, TimeBlock } from '@/core/model/site';
import { dateKey, type Moment, readClock, siteTime, weekdayKey } from './site-time';

/** A stretch of time in unix milliseconds, its end not included. */
export type Stretch = { from: number; until: number };

/** Puts "HH:mm" times on a date. One that ends at midnight, "24:00" or "00:00", lasts until the date is over. */
export const placeOn = <T extends { start: string; end: string }>(
  times: readonly T[],
  date: string,
  timezone: string | undefined,
): (T & Stretch)[] =>
  times.map((time) => ({
    ...time,
    from: readClock(date, time.start, timezone).valueOf(),
    until: readClock(date, /^0?0:00/.test(time.end) ? '24:00' : time.end, timezone).valueOf(),
  }));

export const contains = ({ from, until }: Stretch, at: number) => from <= at && at < until;

export type TradingBlock = TimeBlock & Stretch;

/** Blocks of the site or of a delivery zone on a date, without those that are closed. */
export const openBlocks = (blocks: readonly TimeBlock[], date: string, timezone: string | undefined): TradingBlock[] =>
  placeOn(
    blocks.filter(({ closed }) => !closed),
    date,
    timezone,
  );

/** When a site trades on a date ("YYYY-MM-DD"). A special day replaces the weekday's whole. */
export function tradingBlocks(
  hours: OpeningHours | null | undefined,
  kind: OrderKind,
  date: string,
  timezone: string | undefined,
): TradingBlock[] {
  const at = siteTime(date, timezone);
  const day = hours?.special?.[dateKey(at)] ?? hours?.normal?.[weekdayKey(at)];
  return day && !day.closed ? openBlocks(day[kind] ?? [], date, timezone) : [];
}

/** Whether the site is trading; at the very minute of opening and of closing it is not. */
export const isTradingAt = (blocks: readonly TradingBlock[], at: Moment) =>
  blocks.some(({ from, until }) => from < at.valueOf() && at.valueOf() < until);
