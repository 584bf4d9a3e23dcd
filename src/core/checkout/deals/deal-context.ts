import { type Bill, priceOrder } from '@/core/checkout/money/bill';
import type { Order } from '@/core/checkout/order';
import type { OrderContext } from '@/core/checkout/order-context';
import type { CartLine } from '@/core/model/cart';
import type { Promotion } from '@/core/model/promotion';
import { breaksLimit, hasLimit } from './rules';

/** What deals are judged by. They ask for the price of carts that they consider; money never asks them. */
export type DealContext = OrderContext & Pick<Order, 'spend' | 'deals'>;

/** A line that had come by itself, and the customer's lines that it covered or was made of, as they are without it. */
export type Former = { line: CartLine; covered: CartLine[] };

export const billFor = (cart: readonly CartLine[], context: DealContext): Bill =>
  priceOrder(cart, context, context.spend);

export const reachesMinimum = (promotion: Promotion, cart: readonly CartLine[], context: DealContext) =>
  !hasLimit(promotion, 'minimum') || !breaksLimit(promotion, 'minimum', billFor(cart, context));
