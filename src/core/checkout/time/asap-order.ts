import type { Message } from '@/core/model/checkout-message';
import { firstOrderTime } from '@/core/time/ready-times';
import { calendarDate, type Moment, siteTime } from '@/core/time/site-time';
import type { TradingBlock } from '@/core/time/trading-day';
import { closedTexts, timeNotices } from './notices';
import {
  asapNow,
  closedForToday,
  closedWith,
  confirmed,
  nothingToOffer,
  type Outcome,
  scheduledAt,
  unconfirmed,
} from './outcomes';
import { breaksDayRule, type Outlook } from './outlook';

/** Why the order is judged as ASAP, where the customer has to be told. */
export type Cause = {
  /** The backend refused the order's time. */
  refused?: boolean;
  /** The scheduled time that no longer stands. */
  lapsed?: Moment;
};

/** What becomes of an order that is wanted as soon as possible. */
export function judgeAsap(outlook: Outlook, cause: Cause = {}): Outcome {
  const { today, now, takesAsap, takesScheduled } = outlook;
  if (!takesAsap && !takesScheduled) return closedWith(closedTexts.switchedOff(outlook.orderType));
  if (today.length === 0) return onClosedDay(outlook, cause);
  const block = today.find(({ until }) => now.valueOf() <= until);
  if (!block) return afterClosing(outlook, cause);
  return now.valueOf() < block.from ? beforeOpening(block, outlook, cause) : whileTrading(outlook, cause);
}

function whileTrading(outlook: Outlook, { refused, lapsed }: Cause): Outcome {
  if (outlook.takesAsap) return { ...asapNow, message: refused || lapsed ? timeNotices.movedToAsap : undefined };
  if (!outlook.firstSlot) return nothingToOffer(outlook);
  return { ...scheduledAt(outlook.firstSlot), ...unconfirmed, message: refused ? timeNotices.orderAhead : undefined };
}

function beforeOpening(block: TradingBlock, outlook: Outlook, cause: Cause): Outcome {
  const { site, now, makeTime, firstSlot } = outlook;
  const { lapsed } = cause;
  const moveTo = (at: Moment): Outcome => ({
    ...scheduledAt(at),
    message: lapsed && !lapsed.isSame(at) ? timeNotices.movedTo(at, outlook.orderType) : undefined,
  });

  if (outlook.takesScheduled) {
    const first = siteTime(firstOrderTime(block, makeTime), site.timezone);
    const leavesTime = block.from >= now.valueOf() + makeTime * 1000;
    // The store may close before the order is made. Then a later time is better, if there is one.
    const isInTime = outlook.hasZoneHours ? outlook.canSchedule(first) : first.valueOf() <= block.until || !firstSlot;
    if (leavesTime && isInTime) return { ...moveTo(first), asapAvailable: outlook.takesAsap && block.start };
    const isToday = firstSlot && calendarDate(firstSlot) === calendarDate(now);
    if (firstSlot) return isToday || lapsed ? moveTo(firstSlot) : onLaterDay(outlook, cause, null);
  }
  return closedWith(closedTexts.until(siteTime(block.from, site.timezone)));
}

function afterClosing(outlook: Outlook, cause: Cause): Outcome {
  const todayOnly = outlook.site.hours?.timed_orders?.[outlook.kind]?.rule === 'current_day';
  return !outlook.takesScheduled || todayOnly ? closedForToday : onLaterDay(outlook, cause, null);
}

function onClosedDay(outlook: Outlook, cause: Cause): Outcome {
  if (!outlook.takesScheduled) return nothingToOffer(outlook);
  const nextDate = siteTime(outlook.next.initialSelectedDate, outlook.site.timezone);
  return breaksDayRule(nextDate, outlook) ? closedForToday : onLaterDay(outlook, cause, 'order_time_adjusted');
}

/** A refused pickup is told its new time; any other order waits for the customer to confirm it. */
function onLaterDay(outlook: Outlook, { refused }: Cause, type: Message['type']): Outcome {
  const { firstSlot, kind, orderType } = outlook;
  if (!firstSlot) return nothingToOffer(outlook);
  return refused && kind === 'pickup'
    ? { ...scheduledAt(firstSlot), ...confirmed, message: timeNotices.movedTo(firstSlot, orderType, type) }
    : { ...scheduledAt(firstSlot), ...unconfirmed, message: timeNotices.orderAhead };
}
