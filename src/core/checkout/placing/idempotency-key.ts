import { sameId } from '@/core/model/id';
import { signedInId } from '@/core/session/customer';
import { isSameOrder, type OrderFingerprint, type PendingOrder, pendingOrdersFor } from '@/core/state/pending-orders';
import { randomId } from '@/platform/crypto';

/** The last order that was refused. While its screen is open, trying again sends the same key. */
let lastRefused: PendingOrder | undefined;

export const reuseKeyOf = (refused: PendingOrder) => {
  lastRefused = refused;
};

/** After a sign-out it is nobody's: the next person mustn't be answered with this order. */
function ownRefused() {
  const id = lastRefused?.request.customer.id;
  return !id || sameId(id, signedInId()) ? lastRefused : undefined;
}

/** Whether the last try at an order was refused, and its screen is still open. */
export const wasRefused = ({ request }: PendingOrder) =>
  ownRefused()?.request.idempotency_key === request.idempotency_key;

/** Once an order was placed, or its screen has closed: the next one is another order, even if it is equal. */
export const endKeyReuse = () => {
  lastRefused = undefined;
};

/** The same for every try at an order, so that the backend places it only once. */
export function idempotencyKeyFor(fingerprint: OrderFingerprint, pending: PendingOrder | undefined) {
  if (pending) return pending.request.idempotency_key;
  const refused = ownRefused();
  const key = refused && isSameOrder(refused, fingerprint) && refused.request.idempotency_key;
  // A payment since the refusal may still arrive. Its record has the key, and another payment mustn't replace it.
  const isInUse = pendingOrdersFor(fingerprint).some(({ request }) => request.idempotency_key === key);
  return key && !isInUse ? key : randomId();
}
