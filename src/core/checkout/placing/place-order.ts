import type { Message } from '@/core/model/checkout-message';
import { orderChanged, orderChangedSince, orderFailed, providerFailed } from '@/core/payments/messages';
import { billedAs, chargesFirst, pay } from '@/core/payments/pay';
import type { Due, PaymentSource } from '@/core/payments/payment';
import {
  dropPending,
  isSameOrder,
  otherTryThan,
  type PendingOrder,
  paidWith,
  savePending,
} from '@/core/state/pending-orders';
import { abandonAway, abortIfCustomerLeft, isPlacing, type Placing, placing, runAttempt } from './attempt';
import { type AttemptFacts, identityOf, objectionTo, payloadOf, termsDiffer } from './attempt-facts';
import { customersToken, fetchPushToken } from './customer-tokens';
import { openChargeFor, reconcileCharge, unheardCharge } from './earlier-charges';
import { idempotencyKeyFor } from './idempotency-key';
import type { OrderDraft, Purchase } from './purchase';
import { resendPending, submit, withoutAnswer } from './submit-order';

const dueOf = ({ payment, customer, site_id, order }: OrderDraft['request']): Due => ({
  total: payment.amount,
  method: payment.type,
  payer: `${customer.first_name} ${customer.last_name}`,
  siteId: site_id,
  orderTypeId: order.type_id,
});

const needsReview = (message: Message): Placing => ({ at: 'refused', message, needsReview: true });

type Earlier = {
  /** A try without an answer. This one has its idempotency key, so the backend places only one of the two. */
  unansweredOrder?: PendingOrder;
  /** A try at the same payment, which hasn't charged so far, but may still arrive and do so. */
  openCharge?: PendingOrder;
};

/** Brings the order up to date, takes the payment and sends the order. */
async function payAndSubmit(earlier: Earlier, facts: AttemptFacts, signal: AbortSignal): Promise<Placing> {
  const { source, purchase, fingerprint, shown } = facts;
  const { unansweredOrder, openCharge } = earlier;
  const asTried = unansweredOrder && purchase.draft(unansweredOrder.request.payment.type);
  const objection =
    (await abortIfCustomerLeft(purchase.fetch?.(chargesFirst(dueOf(shown.request), source)))) ?? objectionTo(facts);
  if (objection) {
    if (!unansweredOrder) return needsReview(objection);
    // It may have been placed, and have changed the order itself, as by the credit that it spent. Whoever has chosen
    // another way to pay since looks at the order first: if it wasn't placed, it would be paid as they no longer want.
    const isPaidOtherwise = unansweredOrder.request.payment.type !== shown.request.payment.type;
    if (isPaidOtherwise && objection === orderChanged) return needsReview(orderChangedSince);
    return (await resendPending(unansweredOrder, facts, asTried)) ?? needsReview(objection);
  }
  let draft = purchase.draft(billedAs(source));

  placing.set({ at: 'paying' });
  const due = dueOf(draft.request);
  const paying = pay(due, source, {
    signal,
    openAttempt: openCharge?.asked,
    saveAttempt: (asked) => savePending({ ...identityOf(draft, facts), request: payloadOf(draft, facts), asked }),
    dropAttempt: () => dropPending({ request: payloadOf(draft, facts) }),
    atReader: (reader) => placing.set({ at: 'paying', reader }),
    beforeCharge: async () => {
      const pending = await reconcileCharge(fingerprint);
      if (pending) return pending === 'unknown' ? pending : 'charged-before';
      const late = objectionTo(facts);
      return late && { failed: late };
    },
    away: () => placing.set({ at: 'away' }),
    saved: (card) => purchase.saved?.(card),
  });
  const result = await abortIfCustomerLeft(paying);
  if (result === 'cancelled') return { at: 'ready' };
  if (result === 'charged-before') {
    const pending = await reconcileCharge(fingerprint);
    const resent = pending && pending !== 'unknown' && (await resendPending(pending, facts));
    return resent || withoutAnswer;
  }
  if (result === 'unknown') return { at: 'unknown', message: providerFailed };
  if ('failed' in result) return { at: 'refused', message: result.failed };

  if (placing.get().at === 'away') {
    // The app stayed usable meanwhile. PayPal hasn't charged yet: the backend does, with the order.
    draft = purchase.draft();
    if (termsDiffer(draft, shown)) return { at: 'refused', message: orderFailed };
  }
  const request = paidWith(payloadOf(draft, facts), result.paid);
  const otherTry = unansweredOrder && otherTryThan(request, unansweredOrder);
  const order = { ...identityOf(draft, facts), request, otherTry };
  return submit(chargesFirst(due, source) ? { ...order, taken: true } : order, draft, facts);
}

async function tryToPlace(source: PaymentSource, purchase: Purchase, signal: AbortSignal): Promise<Placing> {
  placing.set({ at: 'checking' });
  const { fingerprint } = purchase;
  const shown = purchase.draft(billedAs(source));
  const pushToken = await abortIfCustomerLeft(fetchPushToken(shown.request));
  const accessToken = source.by === 'reader' ? await abortIfCustomerLeft(customersToken(shown.request)) : undefined;

  const pending = await reconcileCharge(fingerprint);
  if (pending === 'unknown') return { at: 'unknown', message: providerFailed };
  const isPaidNow = chargesFirst(dueOf(shown.request), source);
  const openCharge = isPaidNow ? openChargeFor(fingerprint, shown.request.payment) : undefined;
  const idempotencyKey = idempotencyKeyFor(fingerprint, pending ?? openCharge);
  const facts = { source, purchase, fingerprint, shown, pushToken, accessToken, idempotencyKey };

  // Never charge twice: an order that is paid goes out again, and so does an unanswered one before a new charge. So does
  // a kiosk's before another cart, which must not get its idempotency key.
  const mustResend = pending && (pending.taken || isPaidNow || !isSameOrder(pending, fingerprint));
  const resent = mustResend && (await resendPending(pending, facts));
  if (resent) return resent;
  const paidBefore = await unheardCharge(fingerprint, openCharge);
  if (paidBefore) return { at: 'refused', message: paidBefore };
  return payAndSubmit({ unansweredOrder: mustResend ? undefined : pending, openCharge }, facts, signal);
}

/**
 * The one way to place an order: finds out what became of earlier tries at it, then validates it, takes the payment and
 * sends it. Answers how the attempt ended, or undefined where another one is running.
 */
export async function place(source: PaymentSource, purchase: Purchase): Promise<Placing | undefined> {
  if (placing.get().at === 'away') await abandonAway();
  return isPlacing() ? undefined : runAttempt((signal) => tryToPlace(source, purchase, signal));
}
