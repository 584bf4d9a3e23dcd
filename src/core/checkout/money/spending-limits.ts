import { promoPoints } from '@/core/cart/cart-total';
import { creditOf, pointsOf, type SignedInCustomer } from '@/core/model/customer';
import { exact } from '@/core/model/money';
import type { Bill } from './bill';

/** The most points that can go on the order: all that it needs, or else what the cart has left of them, in tens. */
export function mostPoints({ cart, payableWithPoints }: Bill, user: SignedInCustomer) {
  const needed = Math.round(payableWithPoints * 100);
  const available = pointsOf(user) - promoPoints(cart);
  return needed <= available ? needed : Math.max(0, Math.floor(available / 10) * 10);
}

/** The most credit that can be chosen: all that the order needs, or else what there is, in steps of five cents. */
export function mostCredit({ payableWithCredit }: Bill, user: SignedInCustomer) {
  return payableWithCredit <= creditOf(user) ? payableWithCredit : Math.floor(exact(creditOf(user) * 20)) / 20;
}
