import { readAmount } from '@/core/model/money';
import { isCard, type PaymentType, type SavedCard, type SitePaymentMethod } from '@/core/model/payment';
import type { PaymentSource } from './payment';
import { cardMethod, isCardProvider } from './payment-methods';
import { isCardCode, isComplete, type TypedCard } from './typed-card';

/** The card that pays: a saved one, or else a new one. `typed`: the customer wants to type it, whichever are saved. */
export type ChosenCard = { saved: SavedCard | null; typed?: true };

/** How the customer has chosen to pay. "credit_card" without a saved card is a new one. */
export type Choice = { type: PaymentType } & ChosenCard;

type Methods = readonly SitePaymentMethod[];

export const newCard: Choice = { type: 'credit_card', saved: null };

export const methodOf = (methods: Methods, type: PaymentType) =>
  isCard(type) ? cardMethod(methods) : methods.find((method) => method.type === type);

/** The method that the payment sheet opens with: the one chosen before, unless that is a card, else the default. */
export function openingMethod(methods: Methods, before?: PaymentType) {
  const chosen = before && !isCard(before) ? methodOf(methods, before) : undefined;
  return chosen ?? methods.find((method) => method.default) ?? methods[0];
}

export function openingChoice({ type }: SitePaymentMethod, cards: readonly SavedCard[]): Choice {
  if (!isCardProvider(type)) return { type, saved: null };
  const saved = cards.findLast((card) => card.default);
  if (saved) return { type: 'credit_card', saved };
  return cards.length > 0 ? { type: 'unchosen_card', saved: null } : newCard;
}

/** What pays; undefined while something is still to be typed. `code` confirms a saved eWAY card. */
export function paymentSourceOf(
  { type, saved }: Choice,
  methods: Methods,
  card: TypedCard,
  code: string,
): PaymentSource | undefined {
  const method = methodOf(methods, type)?.type;
  if (!method) return undefined;
  if (method === 'cash' || method === 'paypal' || method === 'apple_pay') return { by: method };
  if (saved && method === 'eway') return isCardCode(code) ? { by: 'saved', card: saved, code } : undefined;
  if (saved) return { by: 'saved', card: saved };
  // Placing the order then tells the customer to choose.
  if (type === 'unchosen_card') return { by: 'unchosen' };
  if (method === 'square') return { by: 'square' };
  return isComplete(card) ? { by: 'card', card } : undefined;
}

/** The method's minimum, where the total falls short of it. */
export function missedMinimum(method: SitePaymentMethod | undefined, total: number) {
  const minimum = readAmount(method?.minimum);
  return total > 0 && total < minimum ? minimum : undefined;
}
