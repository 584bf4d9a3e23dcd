import type { OrderContext } from '@/core/checkout/order-context';
import { type CartLine, dealOf, isFreeDeliveryLine, promotionIdOf } from '@/core/model/cart';
import { findById } from '@/core/model/id';
import { isDelivery } from '@/core/model/order-type';
import { isAutomatic, isOff, type Promotion } from '@/core/model/promotion';

/** The cart without free delivery where the order isn't delivered. */
export const linesThatCount = (cart: readonly CartLine[], { orderType }: OrderContext) =>
  isDelivery(orderType) ? cart : cart.filter((line) => !isFreeDeliveryLine(line));

/** The current record of the promotion that a line belongs to, if any. */
export function promotionOf(line: CartLine, { promotions }: Pick<OrderContext, 'promotions'>) {
  const id = promotionIdOf(line);
  return id === undefined ? undefined : findById(promotions, id);
}

/** The promotions of the cart's lines, one for each line that has one. */
export const promotionsIn = (cart: readonly CartLine[], context: OrderContext): Promotion[] =>
  linesThatCount(cart, context).flatMap((line) => dealOf(line) ?? promotionOf(line, context) ?? []);

/** Whether the customer chose a promotion that goes with no other: what comes by itself then stays away. */
export const hasLonePromotion = (cart: readonly CartLine[], context: Pick<OrderContext, 'promotions'>) =>
  cart.some((line) => {
    const promotion = promotionOf(line, context);
    return promotion && isOff(promotion.can_combine) && !isAutomatic(promotion);
  });

/** Whether the cart's promotions allow paying with credit. */
export const creditsValid = (cart: readonly CartLine[], context: OrderContext) =>
  promotionsIn(cart, context).every(({ can_combine_with_credit }) => !isOff(can_combine_with_credit));
