import type { Message } from '@/core/model/checkout-message';
import type { OrderTime } from '@/core/time/order-time';
import type { Moment } from '@/core/time/site-time';
import { closedTexts, timeNotices } from './notices';
import type { Outlook } from './outlook';

/** What a rule changes of the order's time, and what it has to say. */
export type Outcome = Partial<OrderTime> & { message?: Message };

export const noAsap = { asapOffline: true, asapAvailable: false };

export const unconfirmed = { adjusted: true, confirmed: false };

export const confirmed = { adjusted: false, confirmed: true };

export const asapNow: Outcome = { type: 'asap', at: null, asapOffline: false, asapAvailable: true, ...confirmed };

export const scheduledAt = (at: Moment): Outcome => ({ ...noAsap, type: 'custom', at, proposed: true });

export const closedWith = (closed: string): Outcome => ({ ...noAsap, type: 'custom', at: null, closed });

export const closedForToday: Outcome = { ...closedWith(closedTexts.forToday), type: 'asap' };

/** Closed, and there is no time to move the order to. */
export const nothingToOffer = (outlook: Outlook): Outcome => ({
  ...closedWith(outlook.next.error || !outlook.takesScheduled ? closedTexts.forToday : closedTexts.chooseTime),
  message: outlook.next.error ? timeNotices.noDates : timeNotices.closedFor(outlook),
});
