import { type CartLine, type DealEntry, dealOf } from '@/core/model/cart';
import { sameId } from '@/core/model/id';
import { isDelivery } from '@/core/model/order-type';
import { discountsOneLine, isOff, type Promotion } from '@/core/model/promotion';
import { bind } from '@/core/promotions/deal-binding';
import type { Picks } from '@/core/promotions/deal-match';
import { mayHaveDeal } from '@/core/promotions/eligibility-rules';
import { containsAny } from '@/core/promotions/requirements';
import { type DealContext, reachesMinimum } from './deal-context';
import { hasLonePromotion } from './promotions-in-cart';

/** One use of a promotion in the cart, and the type of its line. */
export type Use = Pick<DealEntry, 'uniqueDealID' | 'type'> & { picks?: Picks };

/** The lines beside a deal. A discount that comes off several items is one deal, though each item has its own line. */
const linesBeside = (cart: readonly CartLine[], promotion: Promotion, { uniqueDealID }: Use) =>
  cart.filter((line) => {
    const deal = dealOf(line);
    if (discountsOneLine(promotion) && isOff(promotion.single_use_per_order)) return !sameId(deal?.id, promotion.id);
    return deal?.uniqueDealID !== uniqueDealID;
  });

/** The cart with a deal rebuilt by today's rules; null when the customer may not use it or the cart doesn't qualify. */
export function withAllowedDeal(cart: readonly CartLine[], promotion: Promotion, use: Use, context: DealContext) {
  const { uniqueDealID, type, picks } = use;
  const { site, user, promotions, orderType } = context;
  const orderItems = linesBeside(cart, promotion, use);
  if (!mayHaveDeal({ ...promotion, type }, { orderItems, selectedStore: site.id, user, promotions })) return null;
  const bound = bind(cart, { promotion, uniqueDealID, siteId: site.id }, picks);
  if (!bound) return null;
  if (type !== 'free_delivery') return containsAny(promotion, cart) ? bound : null;
  if (isDelivery(orderType) && hasLonePromotion(orderItems, context)) return null;
  // Measured with free delivery in the cart, or the fee that it saves would count towards its own minimum.
  return reachesMinimum(promotion, bound, context) ? bound : null;
}
