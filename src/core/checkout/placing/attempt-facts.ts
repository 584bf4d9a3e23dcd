import type { PayloadWithoutKey } from '@/core/checkout/request';
import type { Message } from '@/core/model/checkout-message';
import { orderChanged } from '@/core/payments/messages';
import { billedAs } from '@/core/payments/pay';
import type { PaymentSource } from '@/core/payments/payment';
import type { OrderFingerprint } from '@/core/state/pending-orders';
import type { OrderDraft, Purchase } from './purchase';

/** What the steps of one attempt share. */
export type AttemptFacts = {
  source: PaymentSource;
  purchase: Purchase;
  /** Of the order when the customer pressed the button. */
  fingerprint: OrderFingerprint;
  /** The order as the customer saw it when they pressed the button. */
  shown: OrderDraft;
  idempotencyKey: string;
  pushToken: string | null;
  /** At a kiosk, of a signed-in customer. */
  accessToken?: string;
};

export const payloadOf = ({ request }: OrderDraft, { idempotencyKey, pushToken }: AttemptFacts) => ({
  ...request,
  idempotency_key: idempotencyKey,
  customer: { ...request.customer, fcm_token: pushToken },
});

/**
 * By what the pending order is found again. A kiosk's is sent even if the cart has changed since, so its record also
 * holds the steps that follow once it is placed.
 */
export const identityOf = ({ afterPlaced }: OrderDraft, { fingerprint, source, accessToken }: AttemptFacts) => ({
  ...fingerprint,
  ...(source.by === 'reader' && { afterPlaced, accessToken }),
});

/** A delivery partner gives each quote a number of its own, though it says the same. */
const withoutQuote = ({ delivery_details }: PayloadWithoutKey['customer']) =>
  delivery_details && { ...delivery_details, estimate_id: undefined };

const terms = ({ request: { customer, site_id, order, payment } }: OrderDraft) =>
  JSON.stringify([
    customer.id,
    withoutQuote(customer),
    site_id,
    order.type_id,
    order.make_type,
    order.make_date,
    order.make_time,
    order.items,
    order.promotion_points,
    payment.type,
    payment.amount,
  ]);

/** Whether two drafts differ in what the customer agreed to by pressing the button. Where they do, nothing is charged. */
export const termsDiffer = (one: OrderDraft, other: OrderDraft) => terms(one) !== terms(other);

/**
 * Brings the order up to date and only then compares it with what the customer saw when they pressed the button. Answers
 * why they mustn't be charged: it can't be placed any more, or it isn't what they saw.
 */
export function objectionTo({ source, purchase, shown }: AttemptFacts): Message | undefined {
  const type = billedAs(source);
  return purchase.adjust?.(type) ?? (termsDiffer(purchase.draft(type), shown) ? orderChanged : undefined);
}
