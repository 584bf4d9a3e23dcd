import type { OrderPayload } from '@/core/model/order';
import { paidBefore, payingAgain } from '@/core/payments/messages';
import { chargeStatusOf } from '@/core/payments/pay';
import {
  dropPending,
  isSameOrder,
  type OrderFingerprint,
  otherTryThan,
  type PendingOrder,
  paidWith,
  pendingOrdersFor,
  savePending,
  unresolvedCharges,
} from '@/core/state/pending-orders';
import { abortIfCustomerLeft } from './attempt';

const hasOpenForm = ({ asked }: PendingOrder) => asked?.of === 'eway' && asked.openForm !== undefined;

/** The payment got no answer, and may still arrive and charge the card. */
const mayArrive = (pending: PendingOrder) =>
  hasOpenForm(pending) || (pending.asked?.of === 'apple_pay' && pending.asked.ended === 'lost');

/**
 * The pending order with the same payment, which hasn't charged so far, but may still arrive and do so. One that was to be
 * paid otherwise keeps its own record: should it be charged after all, the customer hears of it at their next order.
 */
export const openChargeFor = (fingerprint: OrderFingerprint, { type, amount }: OrderPayload['payment']) =>
  pendingOrdersFor(fingerprint).find(
    (pending) =>
      (hasOpenForm(pending) || pending.asked?.of === 'apple_pay') &&
      pending.request.payment.type === type &&
      pending.request.payment.amount === amount,
  );

/** Asks the provider what became of a charge, and stores the answer. */
async function resolveCharge(pending: PendingOrder): Promise<PendingOrder | 'unknown' | undefined> {
  if (!pending.asked) return pending;
  const charge = await abortIfCustomerLeft(chargeStatusOf(pending.asked));
  if (charge === 'unknown') return charge;
  if (charge === 'open') return undefined;
  if (charge !== 'not-charged')
    return savePending({ ...pending, request: paidWith(pending.request, charge), asked: undefined, taken: true });
  // A card reader may still be processing the payment, and an eWAY card form may still arrive.
  if (pending.asked.of !== 'reader' && !hasOpenForm(pending)) dropPending(pending);
  return undefined;
}

/** A late charge for an order that was sent since, paid otherwise: with its key, the backend places only one of the two. */
function asOneOrder(charged: PendingOrder, sent: PendingOrder) {
  dropPending(charged);
  const { idempotency_key } = sent.request;
  const otherTry = otherTryThan(charged.request, sent);
  return savePending({
    ...charged,
    request: { ...charged.request, idempotency_key },
    asked: undefined,
    taken: true,
    otherTry,
  });
}

/**
 * Asks the providers what became of earlier charges for this order. Answers the earlier try that was charged, or sent
 * without an answer. Undefined: there is none, or it wasn't charged and never sent. "unknown": a provider can't say, so
 * nothing may be charged yet.
 */
export async function reconcileCharge(fingerprint: OrderFingerprint): Promise<PendingOrder | 'unknown' | undefined> {
  const tries = pendingOrdersFor(fingerprint);
  for (const pending of tries) {
    const resolved = await resolveCharge(pending);
    // A kiosk's tries may be at other orders.
    const isLate = pending.asked && pending.asked.of !== 'reader';
    const sent = isLate && tries.find(({ asked }) => !asked);
    if (resolved && resolved !== 'unknown' && sent) return asOneOrder(resolved, sent);
    if (resolved) return resolved;
  }
  return undefined;
}

/** Idempotency keys of charges that no provider could tell of, though the customer was told. They may order anyway. */
const alreadyTold = new Set<string>();

/**
 * Finds out whether the customer has paid without the app hearing of it, for another order, as when the app was closed
 * meanwhile, or otherwise for this one. They must know that before they pay again; of a certain charge the payment sheet
 * tells too. `repeated`: the present payment takes its place, so that only one of them charges.
 */
export async function unheardCharge(fingerprint: OrderFingerprint, repeated?: PendingOrder) {
  for (const pending of unresolvedCharges()) {
    const { idempotency_key, payment } = pending.request;
    if (idempotency_key === repeated?.request.idempotency_key) continue;
    // `reconcileCharge` has just asked for those of this order.
    const isSame = isSameOrder(pending, fingerprint);
    const resolved = isSame ? undefined : await resolveCharge(pending);
    if (resolved && resolved !== 'unknown') return paidBefore(payment.amount, 'were');
    const isOpen = resolved === 'unknown' || mayArrive(pending);
    if (!isOpen || alreadyTold.has(idempotency_key)) continue;
    alreadyTold.add(idempotency_key);
    return isSame ? payingAgain(payment.amount) : paidBefore(payment.amount, 'may have been');
  }
  return undefined;
}
