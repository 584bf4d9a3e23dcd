import { readAmount } from '@/core/model/money';
import type { SavedCard, SitePaymentMethod } from '@/core/model/payment';
import type { PaymentSource } from './payment';
import { cardMethod, cardProviders } from './payment-methods';
import { isCardCode, isComplete, type TypedCard } from './typed-card';

/**
 * How the customer has chosen to pay. "credit_card" is the saved card, or a new one; a provider's own type says that
 * none of the customer's cards was chosen yet.
 */
export type Choice = { type: string; saved: SavedCard | null };

type Methods = readonly SitePaymentMethod[];

export const newCard: Choice = { type: 'credit_card', saved: null };

const isCard = (type: string) => type === 'credit_card' || cardProviders.includes(type);

export const methodOf = (methods: Methods, type: string) =>
  isCard(type) ? cardMethod(methods) : methods.find((method) => method.type === type);

/** The type chosen before, unless that is a card or isn't offered; else the default. */
export function openingType(methods: Methods, before: string) {
  const chosen = isCard(before) ? undefined : methodOf(methods, before);
  return (chosen ?? methods.find((method) => method.default) ?? methods[0])?.type;
}

export function openingChoice(type: string, cards: readonly SavedCard[]): Choice {
  if (!isCard(type)) return { type, saved: null };
  const saved = cards.findLast((card) => card.default);
  if (saved) return { type: 'credit_card', saved };
  return cards.length > 0 ? { type, saved: null } : newCard;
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
  // Nothing is chosen, which placing tells the customer.
  if (type !== 'credit_card') return { by: 'free' };
  if (method === 'square') return { by: 'square' };
  return isComplete(card) ? { by: 'card', card } : undefined;
}

/** The method's minimum, where the total falls short of it. */
export function missedMinimum(method: SitePaymentMethod | undefined, total: number) {
  const minimum = readAmount(method?.minimum);
  return total > 0 && total < minimum ? minimum : undefined;
}
