import { type CartLine, dealOf, halfHalfOf, productOf } from '@/core/model/cart';
import type { Id } from '@/core/model/id';
import { readAmount, sumOf } from '@/core/model/money';
import { cartEntryPrice, type EntryPlace } from './entry-price';

/** Whether a line is a percentage off the whole order. Its `price` is that percentage, not an amount. */
export const isPercentageDeal = (line: CartLine) => dealOf(line)?.type === 'percentage_discount';

/** The price of a line: its main entry and all options. */
export const entriesPrice = (line: CartLine, siteId: Id | null, place: EntryPlace) =>
  sumOf(line, (entry) => cartEntryPrice(entry, siteId, place));

/** What a half & half costs on top of its halves. */
const halfHalfSurcharges = (line: CartLine) =>
  sumOf(halfHalfOf(line)?.surcharges ?? [], ({ price }) => readAmount(price));

/** What a line adds to the order. */
export const linePrice = (line: CartLine, siteId: Id | null, place: EntryPlace) =>
  entriesPrice(line, siteId, place) + halfHalfSurcharges(line);

/** The cart's total without percentage deals, and never below 0. Not rounded to cents. */
export function getItemsTotal(cart: readonly CartLine[], siteId: Id | null, place: EntryPlace = 'menu'): number {
  const price = (line: CartLine) => (isPercentageDeal(line) ? 0 : linePrice(line, siteId, place));
  return Math.max(0, sumOf(cart, price));
}

/** Whether the cart holds nothing, or only discounts. */
export const isCartEmpty = (cart: readonly CartLine[]) =>
  cart.every((line) => ['free_delivery', 'percentage_discount', 'dollar_discount'].includes(dealOf(line)?.type ?? ''));

/** The loyalty points that the cart already spends. */
export const promoPoints = (cart: readonly CartLine[]) =>
  sumOf(cart, (line) => Math.max(0, readAmount(productOf(line)?.loyaltyPointsUsed)));
