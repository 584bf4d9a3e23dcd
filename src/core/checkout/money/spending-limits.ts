import { promoPoints } from '@/core/cart/cart-total';
import type { SignedInCustomer } from '@/core/model/customer';
import { exact, readAmount } from '@/core/model/money';
import type { Bill } from './bill';

/** The most points that can go on the order: all that it needs, or else what the cart has left of them, in tens. */
export function mostPoints({ cart, totalWithoutPoints }: Bill, user: SignedInCustomer) {
  const needed = Math.round(totalWithoutPoints * 100);
  const available = Math.trunc(readAmount(user ? user.loyalty_points : 0)) - promoPoints(cart);
  return needed <= available ? needed : Math.max(0, Math.floor(available / 10) * 10);
}

export const creditOf = (user: SignedInCustomer) => Math.max(0, readAmount(user ? user.credit : 0));

/** The most credit that can be chosen: all that the order needs, or else what there is, in steps of five cents. */
export function mostCredit({ totalWithoutCredit }: Bill, user: SignedInCustomer) {
  return totalWithoutCredit <= creditOf(user) ? totalWithoutCredit : Math.floor(exact(creditOf(user) * 20)) / 20;
}
