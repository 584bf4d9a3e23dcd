import { type CartLine, dealOf, halfHalfOf, productOf } from '@/core/model/cart';
import type { Id } from '@/core/model/id';
import { readAmount, sumOf } from '@/core/model/money';
import { cartEntryPrice, type EntryPlace } from './entry-price';

/** A percentage off the whole order: its price is no amount. */
export const isPercentageDeal = (line: CartLine) => dealOf(line)?.type === 'percentage_discount';

/** What a line's entries cost together. */
export const entriesPrice = (line: CartLine, siteId: Id | null, place: EntryPlace) =>
  sumOf(line, (entry) => cartEntryPrice(entry, siteId, place));

/** What a half & half item costs beside its halves. */
const halfHalfSurcharges = (line: CartLine) =>
  sumOf(halfHalfOf(line)?.surcharges ?? [], ({ price }) => readAmount(price));

/** The cart's total without percentage deals, and never below 0. Not rounded to cents. */
export function getItemsTotal(cart: readonly CartLine[], siteId: Id | null, place: EntryPlace = 'menu'): number {
  const price = (line: CartLine) =>
    isPercentageDeal(line) ? 0 : entriesPrice(line, siteId, place) + halfHalfSurcharges(line);
  return Math.max(0, sumOf(cart, price));
}

/** Nothing is in it but what takes something off. */
export const isCartEmpty = (cart: readonly CartLine[]) =>
  cart.every((line) => ['free_delivery', 'percentage_discount', 'dollar_discount'].includes(dealOf(line)?.type ?? ''));

/** The loyalty points that the cart already spends. */
export const promoPoints = (cart: readonly CartLine[]) =>
  sumOf(cart, (line) => Math.max(0, readAmount(productOf(line)?.loyaltyPointsUsed)));
