import { type CartLine, isHalfHalfLine } from '@/core/model/cart';
import type { Id } from '@/core/model/id';
import { discountsOneLine, type Promotion } from '@/core/model/promotion';
import { bind } from './deal-binding';
import { fill, type Picks } from './deal-match';

/**
 * Adds a deal that the customer chose to the cart; null when the cart lacks the items that it covers. The caller checks
 * first whether the customer may use it.
 */
export function withDeal(cart: readonly CartLine[], promotion: Promotion, siteId: Id | null, picks?: Picks) {
  const newDeal = () => ({ promotion, siteId, uniqueDealID: String(Math.random()) });
  if (!discountsOneLine(promotion)) return bind(cart, newDeal(), picks);

  let discounted: CartLine[] | null = null;
  do {
    const lines: readonly CartLine[] = discounted ?? cart;
    const dishes = lines.filter((line) => !isHalfHalfLine(line));
    const [place] = fill(promotion, dishes, picks);
    if (!place) break;
    discounted = bind(lines, newDeal(), { 0: dishes[place.line] });
  } while (promotion.single_use_per_order === false);
  return discounted;
}
