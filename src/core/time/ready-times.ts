import type { OrderKind } from '@/core/model/order-type';
import type { OpeningHours, TimeBlock, TimedOrderRule } from '@/core/model/site';
import { clockText, type Moment, readClockText, siteTime } from './site-time';
import { openBlocks, type Stretch, type TradingBlock, tradingBlocks } from './trading-day';

/** What decides when an order can be ready. */
export type OrderSetting = {
  kind: OrderKind;
  /** In the site's time zone. */
  now: Moment;
  timezone: string | undefined;
  /** Seconds. */
  makeTime: number;
  hours: OpeningHours | null | undefined;
  /** When the customer's zone is delivered to; empty: whenever the site delivers. */
  zoneHours: readonly TimeBlock[];
  /** How far ahead orders can be scheduled. */
  rule: TimedOrderRule | undefined;
};

const minute = 60_000;
const quarterHour = 15 * minute;

const nextQuarter = (at: number) => Math.ceil(at / quarterHour) * quarterHour;

/** The first time that a block offers: whole minutes, rounded up to a quarter hour. */
export const firstOrderTime = ({ from, timed_orders }: TradingBlock, makeTime: number) =>
  nextQuarter(from + (timed_orders === 'exact' ? 0 : Math.floor(makeTime / 60) * minute));

const soonest = ({ now, makeTime }: OrderSetting) => now.valueOf() + makeTime * 1000;

/** Whether nothing but the make time stands between now and this time. */
export const isSoonest = (time: number, order: OrderSetting) => time === nextQuarter(soonest(order));

const always: Stretch = { from: Number.NEGATIVE_INFINITY, until: Number.POSITIVE_INFINITY };

/** When an order can be ready on a date ("YYYY-MM-DD"). */
export function readyStretches(date: string, order: OrderSetting): Stretch[] {
  const { kind, hours, zoneHours, makeTime, timezone } = order;
  const delivered = kind === 'delivery' && zoneHours.length > 0 ? openBlocks(zoneHours, date, timezone) : [always];
  return tradingBlocks(hours, kind, date, timezone).flatMap((block) =>
    delivered.map(({ from, until }) => ({
      from: Math.max(firstOrderTime(block, makeTime), soonest(order), from),
      until: Math.min(block.until, until),
    })),
  );
}

const clocksChangeOn = (date: string, timezone: string | undefined) => {
  const start = siteTime(date, timezone);
  return start.utcOffset() !== start.clone().endOf('day').utcOffset();
};

/** When the clocks go back, an hour comes twice; its text can only mean the first. */
const isClear = (time: number, date: string, timezone: string | undefined) =>
  readClockText(date, clockText(siteTime(time, timezone)), timezone).valueOf() === time;

/** The quarter hours of a date at which an order can be ready, earliest first. */
export function readyTimes(date: string, order: OrderSetting): number[] {
  const times = new Set<number>();
  for (const { from, until } of readyStretches(date, order)) {
    for (let time = nextQuarter(from); time < until; time += quarterHour) times.add(time);
  }
  const inOrder = [...times].sort((a, b) => a - b);
  return clocksChangeOn(date, order.timezone) ? inOrder.filter((time) => isClear(time, date, order.timezone)) : inOrder;
}
