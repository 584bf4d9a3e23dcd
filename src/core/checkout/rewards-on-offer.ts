import { promoPoints } from '@/core/cart/cart-total';
import { itemInCart } from '@/core/cart/promotion-terms';
import type { CartLine } from '@/core/model/cart';
import { pointsOf } from '@/core/model/customer';
import { orderKind } from '@/core/model/order-type';
import { type Promotion, termsAt } from '@/core/model/promotion';
import type { Standing } from './standing';

type Shop = Pick<Standing, 'user' | 'promotions' | 'site' | 'orderType'>;

/** The points that the cart has left, and the products that they still buy. */
export function rewardsOnOffer(cart: readonly CartLine[], { user, promotions, site, orderType }: Shop) {
  const points = pointsOf(user) - promoPoints(cart);
  const kind = orderKind(orderType);
  const isOffered = (promotion: Promotion) => {
    const { available, loyalty_price } = termsAt(promotion, site.id) ?? {};
    return (
      promotion.type === 'promotional_product' &&
      promotion.visible === true &&
      kind !== undefined &&
      promotion[kind] &&
      !(promotion.single_use && promotion.claimed) &&
      available === true &&
      loyalty_price !== undefined &&
      loyalty_price <= points &&
      !itemInCart(promotion, cart, user)
    );
  };
  return { points, rewards: points > 0 ? promotions.filter(isOffered) : [] };
}
