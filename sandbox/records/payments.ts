import type { Id } from '@/core/model/id';
import type { SavedCard } from '@/core/model/payment';

/** All that is kept of a card: never its number or its code. */
export type CardFace = Pick<SavedCard, 'brand' | 'last4'> & Partial<Pick<SavedCard, 'exp_month' | 'exp_year'>>;

/** What a provider's token stands for: a card, or an amount that was asked for or approved. */
export type PaymentToken = { card?: CardFace; amount?: number; declined?: true };

/** Money that a provider took. */
export type Charge = {
  /** The token, intent or access code that it was taken with. */
  token: string;
  id: number;
  by: string;
  amount: number;
  /** Null until an order has come for it. */
  order_id: Id | null;
};
