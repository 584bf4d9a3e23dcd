import type { OrderKind } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { calendarDate, deviceTime, siteTime } from '@/core/time/site-time';
import { isTradingAt, tradingBlocks } from '@/core/time/trading-day';

/** Whether a site takes orders of a kind at this time; Unix seconds of the server's clock, or the device's own. */
export function isSiteOpenNow(site: Site, kind: OrderKind, serverTime: number | null): boolean {
  const { hours, timezone, status } = site;
  const now = serverTime === null ? deviceTime() : siteTime(serverTime * 1000, timezone);
  const takesOrders = Boolean(status?.[kind]?.asap || status?.[kind]?.timed);
  return takesOrders && isTradingAt(tradingBlocks(hours, kind, calendarDate(now), timezone), now);
}
