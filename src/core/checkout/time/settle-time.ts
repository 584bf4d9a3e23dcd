import type { Message } from '@/core/model/checkout-message';
import { orderKind } from '@/core/model/order-type';
import { initialOrderTime, type OrderTime } from '@/core/time/order-time';
import { sameClockAt } from '@/core/time/site-time';
import { statusOf, type TimeContext } from '@/core/time/time-context';
import { judgeAsap } from './asap-order';
import { closedTexts } from './notices';
import { asapNow, closedWith, type Outcome } from './outcomes';
import { outlook } from './outlook';
import { judgeScheduled } from './scheduled-order';

/**
 * Brings the order's time into line with what the site takes, and answers what the customer is to be told of it, if
 * anything. "new place": after set-up and after a change of site, order type or address, where an order that the app
 * has moved to a later time may be taken for now after all. "refused": after the backend turned the time down.
 */
export function settleTime(
  time: OrderTime,
  context: TimeContext,
  why?: 'new place' | 'refused',
): { time: OrderTime; message?: Message } {
  const isForNow = why === 'refused' || (why === 'new place' && time.proposed);
  const wanted: OrderTime = isForNow ? { ...time, type: 'asap', at: null } : time;
  const { message, ...change } = context.kiosk ? judgeAtKiosk(context) : judge(wanted, context, why === 'refused');
  return { time: { ...wanted, closed: '', ...change }, message };
}

function judge(time: OrderTime, context: TimeContext, refused: boolean): Outcome {
  const kind = orderKind(context.orderType);
  // No time can be chosen for such a type, so neither a time nor a closure of another one counts.
  if (!kind) return { ...initialOrderTime, next: undefined };
  if (!context.now) return { next: undefined };
  const { type, at } = time;
  const ahead = outlook(context, kind, context.now);
  const outcome =
    type === 'custom' && at
      ? // Half past six stays half past six at a site in another time zone.
        judgeScheduled(sameClockAt(at, context.site.timezone), ahead)
      : judgeAsap(ahead, { refused });
  return { ...outcome, next: ahead.next };
}

/** A kiosk's orders all go as ASAP; `validateOrder` keeps the opening hours. */
const judgeAtKiosk = (context: TimeContext): Outcome =>
  orderKind(context.orderType) && !statusOf(context).asap
    ? closedWith(closedTexts.switchedOff(context.orderType))
    : asapNow;
