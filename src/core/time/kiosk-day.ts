import { calendarDate, type Moment } from './site-time';
import type { TimeContext } from './time-context';
import { type Stretch, tradingBlocks } from './trading-day';

const day = 24 * 60 * 60_000;

/**
 * Whether a kiosk is open, which it is in the very seconds of opening and closing too, and the seconds until that may
 * change, if it does on this date.
 */
export function kioskOpening(blocks: readonly Stretch[], at: Moment): { open: boolean; seconds?: number } {
  const now = at.valueOf();
  const open = blocks.some(({ from, until }) => from <= now && now <= (until < from ? until + day : until));
  const ahead = blocks.map(({ from, until }) => (open ? until : from) - now).filter((time) => time >= 0);
  return ahead.length > 0 ? { open, seconds: Math.max(1, Math.trunc(Math.min(...ahead) / 1000)) } : { open };
}

/** Whether the site is open for the orders of a kiosk; while the server's time isn't known, it counts as open. */
export const isWithinPickupHours = ({ site: { hours, timezone }, now }: Pick<TimeContext, 'site' | 'now'>) =>
  now === null || kioskOpening(tradingBlocks(hours, 'pickup', calendarDate(now), timezone), now).open;

/** When the device's clock next shows this hour and minute, at least a minute from then. */
export function nextRestart(hour: number, minute: number, from: number) {
  const then = new Date(from);
  const next = new Date(then.getFullYear(), then.getMonth(), then.getDate(), hour, minute);
  while (next.getTime() - from <= 60_000) next.setDate(next.getDate() + 1);
  return next.getTime();
}
