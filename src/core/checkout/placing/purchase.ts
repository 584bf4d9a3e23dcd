import type { PayloadWithoutKey } from '@/core/checkout/request';
import type { Message } from '@/core/model/checkout-message';
import type { EarlierTry, OrderPayload, PlacedOrder } from '@/core/model/order';
import type { PaymentType, SavedCard } from '@/core/model/payment';
import type { OrderFingerprint } from '@/core/state/pending-orders';
import type { OrderRefusal } from './send-order';

/** An order as it was at one moment, ready to send. */
export type OrderDraft = {
  request: PayloadWithoutKey;
  /** Runs once it is placed. `sent` is the request that was placed: an earlier one, if that was sent again. */
  afterPlaced(reply: PlacedOrder, sent: OrderPayload, otherTry?: EarlierTry): Promise<void> | void;
};

/** What is being bought: the cart (`cartPurchase`), or a past order again (`reorderPurchase`). */
export type Purchase = {
  fingerprint: OrderFingerprint;
  /** Priced for this type of payment, or for the customer's present choice. */
  draft(type?: string): OrderDraft;
  /**
   * Fetches what the order is judged and priced by. Answers what the customer must hear of it before they pay.
   * `chargesFirst`: they are charged before the backend has its say.
   */
  fetch?(chargesFirst: boolean): Promise<Message | undefined>;
  /** Brings the order into line with what is known now. Answers what keeps it from being placed and paid for so. */
  adjust?(type: PaymentType | undefined): Message | undefined;
  /** False while the app has changed the order's time, and the customer hasn't agreed to that. */
  hasAgreedTime?(): boolean;
  /** After a refusal: corrects what it can, and answers what the customer is told. */
  refused(errors: OrderRefusal): Promise<Message | undefined> | Message | undefined;
  /** A new card was saved on the way, and is the one that pays. */
  saved?(card: SavedCard): void;
};

export const orderRefused = ({ detail }: OrderRefusal): Message => ({
  title: 'Unable to place order',
  body: detail || 'Please check your details and try again. If the issue persists, please contact the store.',
});

/** For the steps after an order was placed: an error in one mustn't stop the next, or look like a failed order. */
export function skipIfItFails(step: () => void) {
  try {
    step();
  } catch (cause) {
    console.warn('A step after the placed order failed', cause);
  }
}
