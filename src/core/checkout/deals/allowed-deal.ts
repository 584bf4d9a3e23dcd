import { type CartLine, type DealEntry, dealOf } from '@/core/model/cart';
import type { Promotion } from '@/core/model/promotion';
import { bind } from '@/core/promotions/deal-binding';
import type { Picks } from '@/core/promotions/deal-match';
import { containsAny, isEligible } from '@/core/promotions/promotion-terms';
import { type DealContext, reachesMinimum } from './deal-context';

/** One use of a promotion in the cart, and the type of its line. */
export type Use = Pick<DealEntry, 'uniqueDealID' | 'type'> & { picks?: Picks };

/** The cart with a deal rebuilt by today's rules; null when the customer may not use it or the cart doesn't qualify. */
export function withAllowedDeal(cart: readonly CartLine[], promotion: Promotion, use: Use, context: DealContext) {
  const { uniqueDealID, type, picks } = use;
  const { site, user } = context;
  const others = cart.filter((line) => dealOf(line)?.uniqueDealID !== uniqueDealID);
  if (!isEligible({ ...promotion, type }, others, site.id, user)) return null;
  const bound = bind(cart, { promotion, uniqueDealID, siteId: site.id }, picks);
  if (!bound) return null;
  // Measured with free delivery in the cart, or the fee that it saves would count towards its own minimum.
  const isEarned = type === 'free_delivery' ? reachesMinimum(promotion, bound, context) : containsAny(promotion, cart);
  return isEarned ? bound : null;
}
