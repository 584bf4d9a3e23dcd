import { promoPoints } from '@/core/cart/cart-total';
import type { CartLine } from '@/core/model/cart';
import type { SignedInCustomer } from '@/core/model/customer';
import type { Id } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import { type Promotion, pointsPriceAt } from '@/core/model/promotion';

type Purse = { user: SignedInCustomer; orderItems: readonly CartLine[] };

/** The coins that the customer can still spend beside what the cart costs; null for a guest or an unknown balance. */
export function coinBalance({ user, orderItems }: Purse) {
  const points = (user ? user.loyalty_points : null) ?? '';
  return points === '' ? null : Math.max(0, readAmount(points) - promoPoints(orderItems));
}

/** Whether the customer has too few coins for a reward. An unknown balance counts as enough. */
export function lacksCoins(reward: Promotion, context: Purse & { selectedStore: Id | null }) {
  const price = pointsPriceAt(reward, context.selectedStore);
  const balance = coinBalance(context);
  return price !== undefined && balance !== null && balance < price;
}
