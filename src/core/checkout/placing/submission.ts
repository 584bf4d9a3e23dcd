import { billedAs } from '@/core/payments/pay';
import type { PaymentSource } from '@/core/payments/payment';
import type { OrderFingerprint } from '@/core/state/pending-orders';
import type { Draft, Purchase } from './purchase';

/** What the steps of one attempt share. */
export type Submission = {
  source: PaymentSource;
  purchase: Purchase;
  /** Of the order when the customer pressed the button. */
  fingerprint: OrderFingerprint;
  /** The order as the customer saw it when they pressed the button. */
  shown: Draft;
  idempotencyKey: string;
  pushToken: string | null;
  /** At a kiosk, of a signed-in customer. */
  accessToken?: string;
};

export const payloadOf = ({ request }: Draft, { idempotencyKey, pushToken }: Submission) => ({
  ...request,
  idempotency_key: idempotencyKey,
  customer: { ...request.customer, fcm_token: pushToken },
});

/**
 * By what the pending order is found again. A kiosk's is sent even if the cart has changed since, so its record also
 * holds the steps that follow once it is placed.
 */
export const identityOf = ({ placed }: Draft, { fingerprint, source, accessToken }: Submission) => ({
  ...fingerprint,
  ...(source.by === 'reader' && { placed, accessToken }),
});

const terms = ({ request: { customer, site_id, order, payment } }: Draft) =>
  JSON.stringify([
    customer.id,
    customer.delivery_details,
    site_id,
    order.type_id,
    order.make_type,
    order.make_date,
    order.make_time,
    order.items,
    payment.type,
    payment.amount,
  ]);

/** Whether two drafts differ in what the customer agreed to by pressing the button. Where they do, nothing is charged. */
export const termsDiffer = (one: Draft, other: Draft) => terms(one) !== terms(other);

/** Whether the order is another one than the customer saw when they pressed the button. */
export const hasChanged = ({ source, purchase, shown }: Submission) =>
  termsDiffer(purchase.draft(billedAs(source)), shown);
