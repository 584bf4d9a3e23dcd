import { within } from '@/core/lifetime/within';
import type { Message } from '@/core/model/checkout-message';
import type { Id } from '@/core/model/id';
import type { ChargeAttempt, Payment } from '@/core/model/order';
import type { SavedCard } from '@/core/model/payment';
import { store } from '@/core/state/store';
import type { TypedCard } from './typed-card';

/** How the customer wants to pay. "square" is a new card in Square's own entry. */
export type PaymentSource =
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

/** How far a payment at a kiosk's card reader is. */
export type ReaderStep = 'connecting' | 'card' | 'authorising';

/** `taken`: the money is gone already. "unknown": it may be, and what was asked for must be looked into first. */
export type Result = { paid: Payment; taken?: true } | { failed: Message } | 'cancelled' | 'unknown';

/** What became of money that was asked for. */
export type ChargeStatus = Payment | 'nothing' | 'unknown';

/** What a way of paying tells the attempt that it belongs to. */
export type Attempt = {
  /** Ends waiting for the customer, never a request that takes money. */
  signal: AbortSignal;
  /** What an earlier attempt asked for the same order and total; it has taken nothing so far. */
  askedBefore?: ChargeAttempt;
  asked(asked: ChargeAttempt): void;
  /** The customer has left for another app, and may never come back. */
  away(): void;
  atReader(step: ReaderStep): void;
  /** A new card was saved on the way, and is the one that pays. */
  saved(card: SavedCard): void;
};

/** Milliseconds after which a request of a payment or an order counts as unanswered. */
export const answerLimit = 60_000;

export const withPaymentTimeout = <T>(request: Promise<T>) => within(answerLimit, request, 'REQUEST_FAILED' as const);

/** Read when it is needed: the device keeps the company without its keys. */
export const providerKeys = () => store.getState().company?.payment_provider;
