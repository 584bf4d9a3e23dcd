import type { CartLine } from '@/core/model/cart';
import type { Id } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import { cartEntryPrice } from './entry-price';

const isPercentageDeal = ([main]: CartLine) =>
  'deal' in main && main.deal === true && main.type === 'percentage_discount';

/** What a half & half item costs beside its halves. */
const halfHalfSurcharges = ([main]: CartLine) =>
  'halfHalf' in main && main.halfHalf
    ? (main.surcharges ?? []).reduce((sum, { price }) => sum + readAmount(price), 0)
    : 0;

/** The cart's total as the menu shows it: without percentage deals, and never below 0. Not rounded. */
export function getItemsTotal(cart: readonly CartLine[], siteId: Id | null): number {
  const total = cart
    .filter((line) => !isPercentageDeal(line))
    .flatMap((line) => [...line.map((entry) => cartEntryPrice(entry, siteId, 'menu')), halfHalfSurcharges(line)])
    .reduce((sum, price) => sum + price, 0);
  return Math.max(0, total);
}

/** The loyalty points that the cart already spends. */
export const promoPoints = (cart: readonly CartLine[]) =>
  cart.reduce((sum, [main]) => {
    const points = 'loyaltyPointsUsed' in main ? (main.loyaltyPointsUsed ?? 0) : 0;
    return sum + Math.max(0, points);
  }, 0);
