import { isSameOrder, type OrderFingerprint, type PendingOrder } from '@/core/state/pending-orders';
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
  const earlier = pending ?? (lastRefused && isSameOrder(lastRefused, fingerprint) ? lastRefused : undefined);
  return earlier?.request.idempotency_key ?? randomId();
}
