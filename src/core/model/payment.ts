import type { Id } from './id';
import type { Amount } from './money';

export type CardProvider = 'stripe' | 'eway' | 'square';

export type PaymentMethodType = CardProvider | 'cash' | 'paypal' | 'apple_pay';

/**
 * The customer's choice of how to pay. "credit_card" is a saved card or a new one, whichever provider takes it;
 * "unchosen_card" a card too, but the customer has yet to say which.
 */
export type PaymentType = Exclude<PaymentMethodType, CardProvider> | 'credit_card' | 'unchosen_card';

/** Whether the customer pays by card. */
export const isCard = (type: string) => type === 'credit_card' || type === 'unchosen_card';

export type SitePaymentMethod = {
  id: Id;
  type: PaymentMethodType;
  default?: boolean;
  /** The lowest order total that can be paid with it. */
  minimum?: Amount | null;
};

export type SavedCard = {
  /** The provider's id of the card, which pays for an order. */
  id: Id;
  brand: string;
  last4: string;
  exp_month: number | string;
  exp_year: number | string;
  name?: string | null;
  default: boolean;
};

/** A card encrypted on the device for eWAY. */
export type EncryptedCardData = { number: string; cvn: string; exp_month: number | string; exp_year: string };

/** The members to change of the card `source`. */
export type CardUpdate = {
  source: Id;
  default?: boolean;
  name?: string | null;
  exp_month?: number | string;
  exp_year?: number | string;
};

/** The nickname, else the brand. */
export const cardName = ({ name, brand }: SavedCard) => name || brand;

export const maskedNumber = ({ brand, last4 }: Pick<SavedCard, 'brand' | 'last4'>) => `${brand} **** ${last4}`;
