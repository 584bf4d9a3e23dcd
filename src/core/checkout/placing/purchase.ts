import type { OrderRequest } from '@/core/checkout/request';
import type { Message } from '@/core/model/checkout-message';
import type { OrderPayload, PlacedOrder, UnansweredTry } from '@/core/model/order';
import type { SavedCard } from '@/core/model/payment';
import type { OrderFingerprint } from '@/core/state/pending-orders';
import type { OrderRefusal } from './send-order';

/** An order as it stood at one moment. */
export type Draft = {
  request: OrderRequest;
  /** What follows a placed order. `sent` is an earlier request where that one went out again. */
  placed(reply: PlacedOrder, sent: OrderPayload, otherTry?: UnansweredTry): Promise<void> | void;
};

/** What an attempt places: the cart, or a past order again. */
export type Purchase = {
  name: OrderFingerprint;
  /** Priced for this type of payment, or for the customer's present choice. */
  draft(type?: string): Draft;
  /** The last tests before money is taken; answers what stands in the way. */
  check?(signal: AbortSignal): Promise<Message | undefined>;
  /** Mends what it can; answers what to tell the customer. */
  refused(errors: OrderRefusal): Promise<Message | undefined> | Message | undefined;
  /** A new card was saved on the way, and is the one that pays. */
  saved?(card: SavedCard): void;
};

export const orderRefused = ({ detail }: OrderRefusal): Message => ({
  title: 'Unable to place order',
  body: detail || 'Please check your details and try again. If the issue persists, please contact the store.',
});

/** Runs one of the steps that follow a placed order. */
export function skipIfItFails(step: () => void) {
  try {
    step();
  } catch (cause) {
    console.warn('A step after the placed order failed', cause);
  }
}
