import { kioskSession } from '@/core/kiosk/session';
import { beginUninterrupted } from '@/core/lifetime/under-way';
import { Watched } from '@/core/lifetime/watched';
import type { Message } from '@/core/model/checkout-message';
import { orderFailed } from '@/core/payments/messages';
import type { ReaderStep } from '@/core/payments/payment';
import { endKeyReuse } from './idempotency-key';

/**
 * How far an attempt to place an order is. "away": the customer pays in the system's browser, and may come back by a
 * link or never; the app stays usable meanwhile. "unknown": there was no answer, and the order may have been placed.
 */
export type Placing = {
  at: 'ready' | 'checking' | 'paying' | 'away' | 'sending' | 'placed' | 'refused' | 'unknown';
  /** With "refused" and "unknown". */
  message?: Message;
  /** The order isn't what the customer saw any more: they have to look at it before they pay. */
  needsReview?: true;
  /** At a kiosk, from the first step with the card reader until the attempt ends. */
  reader?: ReaderStep;
};

/** The present attempt. It outlives the screen that began it, and screens only draw it. */
export const placing = new Watched<Placing>({ at: 'ready' });

/** Meanwhile no other attempt starts, and nothing may change the order. */
export const isPlacing = ({ at } = placing.get()) => ['checking', 'paying', 'sending', 'placed'].includes(at);

/** `waiting` can be aborted while the payment waits for its customer; a request that charges goes on. */
let running: { ended: Promise<unknown>; waiting: AbortController } | undefined;

class CustomerGone extends Error {}

/**
 * Ends the attempt if its kiosk customer has left during the step. What they may have paid for is stored on the device
 * by then, and the kiosk sends it.
 */
export async function abortIfCustomerLeft<T>(step: T | Promise<T>): Promise<T> {
  const session = kioskSession();
  const answer = await step;
  if (session.ended) throw new CustomerGone();
  return answer;
}

/**
 * Runs the steps of an attempt, and answers how it ended. When a kiosk's customer leaves, the screens are free at once,
 * and the steps stop at their next `abortIfCustomerLeft`.
 */
export function runAttempt(steps: (signal: AbortSignal) => Promise<Placing>) {
  const waiting = new AbortController();
  const session = kioskSession();
  const unmark = beginUninterrupted();
  let end: Placing = { at: 'ready' };
  const close = session.add(() => {
    if (session.ended) waiting.abort();
    placing.set(end.at === 'placed' ? { at: 'ready' } : end);
    unmark();
  });
  const ended = steps(waiting.signal)
    .catch((cause): Placing => {
      if (!(cause instanceof CustomerGone)) console.warn('The order could not be placed', cause);
      return { at: 'refused', message: orderFailed };
    })
    .then((outcome) => {
      if (!session.ended) end = outcome;
      close();
      return end;
    });
  running = { ended, waiting };
  return ended;
}

/** Ends an attempt whose customer is away in the system's browser. */
export async function abandonAway() {
  running?.waiting.abort();
  await running?.ended;
}

/** Cancels the payment at a kiosk's card reader, unless the reader has the card already. */
export function cancelPayment() {
  const { reader } = placing.get();
  if (reader === 'connecting' || reader === 'card') running?.waiting.abort();
}

/** For a screen that closes. The attempt goes on without it, unless it waits for a customer in the system's browser. */
export function leavePlacing() {
  endKeyReuse();
  if (placing.get().at === 'away') running?.waiting.abort();
  else if (!isPlacing()) placing.set({ at: 'ready' });
}
