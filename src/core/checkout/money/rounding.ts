import type { Company } from '@/core/model/company';
import { exact } from '@/core/model/money';

// The backend rounds in the same ways, and refuses an order whose total differs from its own.

/** To cents, halves up. Binary numbers hold some halves as slightly less, so a small amount is added first. */
export const roundNumber = (amount: number) => Math.round((amount + 0.00001) * 100) / 100;

/** To cents, an exact half to the even one. */
function bankersRound(amount: number) {
  const cents = amount * 100;
  const rounded = Math.round(cents);
  return (Math.abs(cents) % 1 === 0.5 && rounded % 2 !== 0 ? rounded - 1 : rounded) / 100;
}

/** Discounts and surcharges are rounded as the card provider does it. */
export const providerRound = (amount: number, company: Company | null) =>
  company?.payment_provider?.type === 'square' ? bankersRound(amount) : roundNumber(amount);

/** A sum as something to pay: in cents, and never below 0. */
export const payable = (amount: number) => roundNumber(Math.max(0, exact(amount)));

/** Cash comes in steps of five cents; an exact half goes down. */
export const cashRound = (amount: number) => Math.max(0, Math.ceil(20 * amount - 0.5)) / 20;
