import type { Message } from '@/core/checkout/message';
import { within } from '@/core/lifetime/within';
import type { Id } from '@/core/model/id';
import type { OrderPayload } from '@/core/model/order';
import type { SavedCard } from '@/core/model/payment';
import { store } from '@/core/state/store';
import type { TypedCard } from './typed-card';

/** How the customer wants to pay. "square" is a new card in Square's own entry. */
export type Means =
  | { by: 'card'; card: TypedCard }
  | { by: 'saved'; card: SavedCard; code?: string }
  | { by: 'square' | 'apple_pay' | 'paypal' | 'cash' | 'free' | 'reader' };

/** What is to be paid. */
export type Due = {
  total: number;
  /** The type of the site's method that takes it: for a card, its provider. */
  method: string;
  /** First and last name. */
  payer: string;
  siteId: Id;
  orderTypeId?: Id;
};

/** What an order carries to show that it is paid, or to be charged with. */
export type Payment = Pick<OrderPayload['payment'], 'token' | 'card_cvn' | 'payment_intent_id' | 'authorization_id'>;

/** A provider is about to be asked for money; with the code it tells later whether it took any. */
export type Asked = { code: string } & (
  | { of: 'apple_pay' }
  | { of: 'reader'; intentId: string }
  | {
      of: 'eway';
      /** The address of a card form that has had no answer, and may still be on its way. */
      openForm?: string;
    }
);

/** How far a payment at a kiosk's card reader is. */
export type ReaderStep = 'connecting' | 'card' | 'authorising';

/** `taken`: the money is gone already. "unknown": it may be, and what was asked for must be looked into first. */
export type Result = { paid: Payment; taken?: true } | { failed: Message } | 'cancelled' | 'unknown';

/** What became of money that was asked for. */
export type Taken = Payment | 'nothing' | 'unknown';

/** What a way of paying tells the attempt that it belongs to. */
export type Attempt = {
  /** Ends waiting for the customer, never a request that takes money. */
  signal: AbortSignal;
  /** What an earlier attempt asked for the same order and total; it has taken nothing so far. */
  askedBefore?: Asked;
  asked(asked: Asked): void;
  /** The customer has left for another app, and may never come back. */
  away(): void;
  atReader(step: ReaderStep): void;
  /** A new card was saved on the way, and is the one that pays. */
  saved(card: SavedCard): void;
};

/** Milliseconds after which a request of a payment or an order counts as unanswered. */
export const answerLimit = 60_000;

export const answerTo = <T>(request: Promise<T>) => within(answerLimit, request, 'REQUEST_FAILED' as const);

/** Read when it is needed: the device keeps the company without its keys. */
export const providerKeys = () => store.getState().company?.payment_provider;
