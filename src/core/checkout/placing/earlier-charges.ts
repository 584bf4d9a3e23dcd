import type { OrderPayload, Payment } from '@/core/model/order';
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

/**
 * The pending order with the same payment, which hasn't charged so far, but may still arrive and do so. One that was to be
 * paid otherwise keeps its own record: should it be charged after all, the customer hears of it at their next order.
 */
export const openChargeFor = (fingerprint: OrderFingerprint, { type, amount }: OrderPayload['payment']) =>
  unresolvedCharges().find((pending) => {
    const { payment } = pending.request;
    return isSameOrder(pending, fingerprint) && payment.type === type && payment.amount === amount;
  });

/**
 * Stores that a payment was charged. If the order was sent since, to be paid otherwise, the charge takes over its
 * idempotency key, so that the backend places only one of the two. If that one was charged as well, it goes first: this
 * charge stays "open", and the customer hears of it at their next order.
 */
function saveAsCharged(pending: PendingOrder, charge: Payment): PendingOrder | 'open' {
  const request = paidWith(pending.request, charge);
  const charged = { ...pending, request, asked: undefined, taken: true } as const;
  // A kiosk's tries may be at other orders.
  const isAtKiosk = pending.asked?.of === 'reader';
  const sent = isAtKiosk ? undefined : pendingOrdersFor({ ...pending, rewards: [] }).find(({ asked }) => !asked);
  if (!sent) return savePending(charged);
  if (sent.taken) return 'open';
  dropPending(pending);
  const { idempotency_key } = sent.request;
  return savePending({ ...charged, request: { ...request, idempotency_key }, otherTry: otherTryThan(request, sent) });
}

/** Asks the provider what became of a charge, and stores the answer. Undefined: it was never made. */
async function resolveCharge(pending: PendingOrder): Promise<PendingOrder | 'open' | 'unknown' | undefined> {
  if (!pending.asked) return pending;
  const charge = await abortIfCustomerLeft(chargeStatusOf(pending.asked));
  if (typeof charge === 'object') return saveAsCharged(pending, charge);
  if (charge !== 'not-charged') return charge;
  // A card reader may still be processing the payment.
  if (pending.asked.of !== 'reader') dropPending(pending);
  return undefined;
}

/**
 * Asks the providers what became of earlier charges for this order. Answers the earlier try that was charged, or sent
 * without an answer. Undefined: there is none, or it wasn't charged and never sent. "unknown": a provider can't say, so
 * nothing may be charged yet.
 */
export async function reconcileCharge(fingerprint: OrderFingerprint): Promise<PendingOrder | 'unknown' | undefined> {
  for (const pending of pendingOrdersFor(fingerprint)) {
    const resolved = await resolveCharge(pending);
    if (resolved && resolved !== 'open') return resolved;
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
    const resolved = isSame ? 'open' : await resolveCharge(pending);
    if (typeof resolved === 'object') return paidBefore(payment.amount, 'were');
    if (!resolved || alreadyTold.has(idempotency_key)) continue;
    alreadyTold.add(idempotency_key);
    return isSame ? payingAgain(payment.amount) : paidBefore(payment.amount, 'may have been');
  }
  return undefined;
}
