import { within } from '@/core/lifetime/within';
import type { Message } from '@/core/model/checkout-message';
import type { Id } from '@/core/model/id';
import type { ChargeAttempt, Payment } from '@/core/model/order';
import type { SavedCard } from '@/core/model/payment';
import { store } from '@/core/state/store';
import type { TypedCard } from './typed-card';

/** What pays for the order. "square" is a new card in Square's own entry, "reader" a kiosk's card reader. */
export type PaymentSource =
  | { by: 'card'; card: TypedCard }
  | { by: 'saved'; card: SavedCard; code?: string }
  /** "unchosen": no card is chosen or typed. Only an order that is paid already goes out like this; else they are told to choose. */
  | { by: 'square' | 'apple_pay' | 'paypal' | 'cash' | 'reader' | 'free' | 'unchosen' };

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

/**
 * How a payment ended. `paid` goes into the order's request. "unknown": the customer may have been charged, which must be
 * found out before the next try. "charged-before": an earlier payment has turned out to be charged, so this one wasn't made.
 */
export type PaymentResult = { paid: Payment } | { failed: Message } | 'cancelled' | 'unknown' | 'charged-before';

/** What the provider says of a charge attempt: the proof of the charge, or that there is none. "open": it may still come. */
export type ChargeStatus = Payment | 'not-charged' | 'open' | 'unknown';

/** What a payment reports to the attempt to place the order, and asks of it. */
export type PaymentCallbacks = {
  /** Aborts waiting for the customer, but never a request that charges. */
  signal: AbortSignal;
  /** The customer has left for another app, and may never come back. */
  away(): void;
  /** A new card was saved on the way, and is the one that pays. */
  saved(card: SavedCard): void;
};

/** The same for a payment that charges before the order is sent. */
export type ChargeCallbacks = PaymentCallbacks & {
  /** An earlier charge attempt for the same order and total, which hasn't charged so far but still may. */
  openAttempt?: ChargeAttempt;
  /**
   * Comes right before the charge, where the payment has waited for its customer meanwhile. An answer ends the payment:
   * the order can't be placed any more, or an earlier charge for it has turned up.
   */
  beforeCharge(): Promise<PaymentResult | undefined>;
  /**
   * Stores the attempt on the device. It comes before every request that charges, so that the provider can be asked for
   * the result later, even if the app is closed meanwhile.
   */
  saveAttempt(attempt: ChargeAttempt): void;
  /** It has ended without a charge, and can't charge any more. */
  dropAttempt(): void;
  atReader(step: ReaderStep): void;
};

/** Milliseconds after which a request to pay or to place an order counts as unanswered. */
export const answerLimit = 60_000;

export const withPaymentTimeout = <T>(request: Promise<T>) => within(answerLimit, request, 'REQUEST_FAILED' as const);

/** Read at each use: the company that the device stores has no keys, and the fetched one does. */
export const providerKeys = () => store.getState().company?.payment_provider;
