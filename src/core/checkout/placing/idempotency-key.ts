import { isSameOrder, type OrderFingerprint, type PendingOrder, pendingOrdersFor } from '@/core/state/pending-orders';
import { randomId } from '@/platform/crypto';

/** The last order that was refused. While its screen is open, trying again sends the same key. */
let lastRefused: PendingOrder | undefined;

export const reuseKeyOf = (refused: PendingOrder) => {
  lastRefused = refused;
};

/** Once an order was placed, or its screen has closed: the next one is another order, even if it is equal. */
export const endKeyReuse = () => {
  lastRefused = undefined;
};

/** The same for every try at an order, so that the backend places it only once. */
export function idempotencyKeyFor(fingerprint: OrderFingerprint, pending: PendingOrder | undefined) {
  if (pending) return pending.request.idempotency_key;
  const key = lastRefused && isSameOrder(lastRefused, fingerprint) && lastRefused.request.idempotency_key;
  // A payment since the refusal may still arrive. Its record has the key, and another payment mustn't replace it.
  const isInUse = pendingOrdersFor(fingerprint).some(({ request }) => request.idempotency_key === key);
  return key && !isInUse ? key : randomId();
}
