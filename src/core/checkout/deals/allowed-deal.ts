import { type CartLine, type DealEntry, dealOf } from '@/core/model/cart';
import type { Promotion } from '@/core/model/promotion';
import { bind } from '@/core/promotions/deal-binding';
import type { Picks } from '@/core/promotions/deal-match';
import { containsAny, isEligible } from '@/core/promotions/promotion-terms';
import { type DealContext, reachesMinimum } from './deal-context';

/** Which use of a promotion it is, and the type that its line has. */
export type Use = Pick<DealEntry, 'uniqueDealID' | 'type'> & { picks?: Picks };

/** The cart with a deal bound anew, or null when the customer may not have it or the cart doesn't earn it. */
export function withAllowedDeal(cart: readonly CartLine[], promotion: Promotion, use: Use, context: DealContext) {
  const { uniqueDealID, type, picks } = use;
  const { site, user } = context;
  const others = cart.filter((line) => dealOf(line)?.uniqueDealID !== uniqueDealID);
  if (!isEligible({ ...promotion, type }, others, site.id, user)) return null;
  const bound = bind(cart, { promotion, uniqueDealID, siteId: site.id }, picks);
  if (!bound) return null;
  // With its line in the cart, the fee that free delivery takes off doesn't count towards its minimum.
  const isEarned = type === 'free_delivery' ? reachesMinimum(promotion, bound, context) : containsAny(promotion, cart);
  return isEarned ? bound : null;
}
