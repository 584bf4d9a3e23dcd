import type { OrderKind } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { calendarDate, siteTime } from '@/core/time/site-time';
import { isTradingAt, tradingBlocks } from '@/core/time/trading-day';

/** Whether a site takes an order for as soon as possible at this moment, in Unix seconds, by its own clocks. */
export function takesOrdersNow({ hours, timezone, status }: Site, kind: OrderKind, now: number) {
  if (status?.[kind]?.asap !== true) return false;
  const at = siteTime(now * 1000, timezone);
  return isTradingAt(tradingBlocks(hours, kind, calendarDate(at), timezone), at);
}
