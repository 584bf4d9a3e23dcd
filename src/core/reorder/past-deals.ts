import type { OrderContext } from '@/core/checkout/order-context';
import { type CartLine, isItemLine } from '@/core/model/cart';
import { findById, type Id } from '@/core/model/id';
import type { Promotion } from '@/core/model/promotion';
import { withDeal } from '@/core/promotions/apply-deal';
import { containsAny, isEligible } from '@/core/promotions/promotion-terms';

const dealTypes = ['combo', 'percentage_discount', 'dollar_discount'];

/** The lines with those of a past order's deals that the customer may have today, and that `allows` lets stand. */
export function withPastDeals(
  lines: readonly CartLine[],
  past: readonly { id: Id }[] | null | undefined,
  { promotions, site, user }: Pick<OrderContext, 'promotions' | 'site' | 'user'>,
  allows: (bound: CartLine[], deal: Promotion) => boolean = () => true,
): CartLine[] {
  let cart = [...lines];
  if (!cart.some(isItemLine)) return cart;
  for (const { id } of past ?? []) {
    const deal = findById(promotions, id);
    if (!deal || !dealTypes.includes(deal.type)) continue;
    const bound = isEligible(deal, cart, site.id, user) && containsAny(deal, cart) && withDeal(cart, deal, site.id);
    if (bound && allows(bound, deal)) cart = bound;
  }
  return cart;
}
