import type { Moment } from '@/core/time/site-time';
import { isTradingAt } from '@/core/time/trading-day';
import { judgeAsap } from './asap-order';
import { closedTexts, timeNotices } from './notices';
import { asapNow, closedForToday, closedWith, nothingToOffer, type Outcome } from './outcomes';
import { breaksDayRule, type Outlook } from './outlook';

/** What becomes of an order that is wanted at a certain time. */
export function judgeScheduled(at: Moment, outlook: Outlook): Outcome {
  if (breaksDayRule(at, outlook)) return judgeAsap(outlook, { lapsed: at });
  if (!outlook.takesScheduled) return withoutScheduling(outlook);
  if (outlook.canSchedule(at)) return { at, ...asapBeside(outlook) };
  return outlook.firstSlot ? judgeAsap(outlook, { lapsed: at }) : nothingToOffer(outlook);
}

function withoutScheduling(outlook: Outlook): Outcome {
  if (!isTradingAt(outlook.today, outlook.now))
    return { ...closedForToday, message: timeNotices.closedUntil(outlook.firstSlot) };
  if (outlook.takesAsap) return { ...asapNow, message: timeNotices.noScheduling(outlook) };
  return closedWith(closedTexts.switchedOff(outlook.orderType));
}

/** Whether the customer could have the order as soon as possible instead, or from when. */
function asapBeside({ today, now, takesAsap }: Outlook): Outcome {
  const coming = today.find(({ from }) => now.valueOf() < from);
  return { asapOffline: !isTradingAt(today, now), asapAvailable: takesAsap && (coming?.start ?? false) };
}
