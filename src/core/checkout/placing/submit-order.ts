import { kioskSession } from '@/core/kiosk/session';
import { whenInterruptible } from '@/core/lifetime/under-way';
import type { Message } from '@/core/model/checkout-message';
import type { PlacedOrder } from '@/core/model/order';
import { orderFailed } from '@/core/payments/messages';
import { withPaymentTimeout } from '@/core/payments/payment';
import {
  dropPending,
  dropPlaced,
  isSameOrder,
  otherTryThan,
  type PendingOrder,
  pendingOrdersFor,
  readerIntentOf,
  savePending,
} from '@/core/state/pending-orders';
import { priceText } from '@/core/theme/price-text';
import { abortIfCustomerLeft, type Placing, placing, runAttempt } from './attempt';
import { type AttemptFacts, identityOf, payloadOf } from './attempt-facts';
import { endKeyReuse, reuseKeyOf, wasRefused } from './idempotency-key';
import { reportUnordered } from './owed-orders';
import type { OrderDraft } from './purchase';
import { type OrderRefusal, sendOrder } from './send-order';

export const withoutAnswer: Placing = { at: 'unknown', message: orderFailed };

const goOn = (at: Placing['at']) => placing.set({ ...placing.get(), at });

/** Ends a placed order. An error in the steps that follow it mustn't look like a failed order. */
async function confirm(
  pending: PendingOrder,
  draft: OrderDraft,
  reply: PlacedOrder,
  otherTry = pending.otherTry,
): Promise<Placing> {
  goOn('placed');
  dropPlaced(pending);
  endKeyReuse();
  try {
    await draft.afterPlaced(reply, pending.request, otherTry);
  } catch (cause) {
    console.warn('A step after the placed order failed', cause);
  }
  return { at: 'placed' };
}

/** Stores the order on the device, then sends it: without an answer it stays stored, for the next try. */
async function send(pending: PendingOrder, draft: OrderDraft): Promise<Placing | { errors: OrderRefusal }> {
  goOn('sending');
  savePending(pending);
  const sending = sendOrder(pending.request);
  const reply = await abortIfCustomerLeft(withPaymentTimeout(sending));
  if (reply === 'REQUEST_FAILED') {
    void sending.then((late) => late !== 'unknown' && 'placed' in late && confirmLate(pending, draft, late.placed));
    return withoutAnswer;
  }
  if (reply === 'unknown') return withoutAnswer;
  if ('placed' in reply) return confirm(pending, draft, reply.placed);

  // What was charged serves for one more try.
  if (pending.taken && !pending.refused) savePending({ ...pending, refused: true });
  else {
    dropPending(pending);
    if (readerIntentOf(pending)) reportUnordered(pending, 'has no order: it was refused');
  }
  reuseKeyOf(pending);
  return { errors: reply.refused };
}

/**
 * A reply that came after the time limit. It is ignored if another try has been placed meanwhile, if checkout was left
 * or the customer signed out after a refusal, or if the kiosk's customer has left.
 */
function confirmLate(pending: PendingOrder, draft: OrderDraft, reply: PlacedOrder) {
  const session = kioskSession();
  whenInterruptible(() => {
    if (session.ended) return;
    const isSame = ({ request }: PendingOrder) => request.idempotency_key === pending.request.idempotency_key;
    const latest = pendingOrdersFor(pending).find(isSame);
    if (!latest && !wasRefused(pending)) return;
    // A later try may have been placed in place of this one.
    const otherTry = pending.otherTry ?? (latest && otherTryThan(pending.request, latest));
    void runAttempt(() => confirm(pending, draft, reply, otherTry));
  });
}

/** The reason for a refusal alone would leave open whether the order stands, and what became of the money. */
function explainCharge({ request, refused }: PendingOrder, reason: Message | undefined): Message {
  const contact = request.origin === 'kiosk' ? 'ask our staff' : 'contact the store';
  const next = refused
    ? `Please ${contact} for a refund.`
    : `If you place the same order again, you won't be charged again. Otherwise, please ${contact} for a refund.`;
  const charged = `No order was placed, but you were charged ${priceText(request.payment.amount)}. ${next}`;
  return { ...reason, title: 'Unable to place order', body: [charged, reason?.body].filter(Boolean).join('\n\n') };
}

/** Sends the order, and turns a refusal into a message for the customer. */
export async function submit(order: PendingOrder, draft: OrderDraft, { purchase }: AttemptFacts): Promise<Placing> {
  const end = await send(order, draft);
  if (!('errors' in end)) return end;
  const reason = await abortIfCustomerLeft(purchase.refused(end.errors));
  const message = order.taken ? explainCharge(order, reason) : reason;
  return { at: 'refused', message, ...(end.errors.code === 'INVALID_TIME' && { needsReview: true }) };
}

/**
 * Sends a pending order again without charging. Undefined: it was refused, and a new payment may begin. Of one that was
 * paid the customer is told first.
 */
export async function resendPending(
  pending: PendingOrder,
  facts: AttemptFacts,
  draft = facts.purchase.draft(pending.request.payment.type),
): Promise<Placing | undefined> {
  const { payment } = pending.request;
  // At a kiosk: the cart has changed since the payment, whose order may have been placed already.
  const afterEarlierCart = !isSameOrder(pending, facts.fingerprint) && pending.afterPlaced;
  const chargeCoversDraft = pending.taken && draft.request.payment.amount === payment.amount;
  const isCurrent = pending.refused || (!afterEarlierCart && facts.purchase.hasAgreedTime?.() !== false);
  // The customer may have changed the table since, or the notes. If the first try was placed, it stands as it was sent.
  const mayStand = !pending.refused && !afterEarlierCart;
  const otherTry = mayStand ? otherTryThan({ payment, order: draft.request.order }, pending) : pending.otherTry;
  const again = { ...pending, asked: undefined, otherTry };
  if (chargeCoversDraft && isCurrent) {
    const request = { ...payloadOf(draft, facts), payment };
    return submit({ ...again, ...(afterEarlierCart && identityOf(draft, facts)), request }, draft, facts);
  }
  const asSent = afterEarlierCart ? { ...draft, afterPlaced: afterEarlierCart } : draft;
  if (pending.taken) return submit(again, asSent, facts);
  const end = await send(again, asSent);
  if (!('errors' in end)) return end;
  placing.set({ at: 'checking' });
  return undefined;
}
