import type { OrderContext } from '@/core/checkout/order-context';
import { type CartLine, dealOf, isFreeDeliveryLine, promotionIdOf } from '@/core/model/cart';
import { findById } from '@/core/model/id';
import { isDelivery } from '@/core/model/order-type';
import type { Promotion } from '@/core/model/promotion';

/** Free delivery means nothing to an order that isn't delivered. */
export const linesThatCount = (cart: readonly CartLine[], { orderType }: OrderContext) =>
  isDelivery(orderType) ? cart : cart.filter((line) => !isFreeDeliveryLine(line));

/** The promotion of that id as it is now, for a line that has one. */
export function promotionOf(line: CartLine, { promotions }: Pick<OrderContext, 'promotions'>) {
  const id = promotionIdOf(line);
  return id === undefined ? undefined : findById(promotions, id);
}

/** The promotion of each line that bears one, in the cart's order. */
export const promotionsIn = (cart: readonly CartLine[], context: OrderContext): Promotion[] =>
  linesThatCount(cart, context).flatMap((line) => dealOf(line) ?? promotionOf(line, context) ?? []);

/** Whether credit can be used beside the cart's promotions. */
export const creditsValid = (cart: readonly CartLine[], context: OrderContext) =>
  promotionsIn(cart, context).every(({ can_combine_with_credit }) => can_combine_with_credit !== false);
