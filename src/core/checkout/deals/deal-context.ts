import { type Bill, priceOrder } from '@/core/checkout/money/bill';
import type { Order } from '@/core/checkout/order';
import type { OrderContext } from '@/core/checkout/order-context';
import type { CartLine } from '@/core/model/cart';
import type { Promotion } from '@/core/model/promotion';
import { breaksLimit, hasLimit } from './rules';

/** The context for judging deals, which includes what the order is paid with: their limits look at the total. */
export type DealContext = OrderContext & Pick<Order, 'spend' | 'deals'>;

/**
 * A line that checkout had added by itself, and the customer's lines that it covered or was made of, without its marks.
 */
export type Former = { line: CartLine; covered: CartLine[] };

export const billFor = (cart: readonly CartLine[], context: DealContext): Bill =>
  priceOrder(cart, context, context.spend);

export const reachesMinimum = (promotion: Promotion, cart: readonly CartLine[], context: DealContext) =>
  !hasLimit(promotion, 'minimum') || !breaksLimit(promotion, 'minimum', billFor(cart, context));
