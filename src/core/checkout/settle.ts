import { sameCart } from '@/core/cart/same-cart';
import type { CartLine } from '@/core/model/cart';
import { creditOf } from '@/core/model/customer';
import { defaultPaymentType, isOffered } from '@/core/payments/payment-methods';
import { applyPromotions } from './deals/apply-promotions';
import { removalsIn } from './deals/removals';
import { type Bill, priceOrder } from './money/bill';
import { mostPoints } from './money/spending-limits';
import type { Order, Spend } from './order';
import type { OrderContext } from './order-context';

/**
 * The caller stores the cart, and `spend` and `deals` in its order. What didn't change is the same object as before.
 */
export type Settled = Pick<Order, 'spend' | 'deals'> & { cart: CartLine[]; bill: Bill };

/** Caps points and credit at what the order needs and the customer has, and prices it by a way to pay that its type offers. */
function spendOn(cart: readonly CartLine[], context: OrderContext, wanted: Spend): { spend: Spend; bill: Bill } {
  const type = isOffered(wanted.type, context) ? wanted.type : defaultPaymentType(context);
  let spend = { ...wanted, type, credit: Math.min(wanted.credit, creditOf(context.user)) };
  let bill = priceOrder(cart, context, spend);
  if (spend.points > 0) {
    // Rounded to whole points: the bill alone would cut them down, and could leave one cent, which no card can pay.
    spend.points = Math.min(spend.points, Math.round(bill.due * 100));
    spend.points = Math.min(spend.points, mostPoints(priceOrder(cart, context, spend), context.user));
    bill = priceOrder(cart, context, spend);
  }
  if (spend.free && bill.total > 0) {
    return spendOn(cart, context, { ...spend, type: defaultPaymentType(context), free: false });
  }
  spend = { type: spend.type, points: bill.points, credit: bill.credit, free: bill.total === 0 };
  const isSame = (Object.keys(spend) as (keyof Spend)[]).every((part) => spend[part] === wanted[part]);
  return { spend: isSame ? wanted : spend, bill };
}

/** Two or three rounds are enough. The limit keeps promotions that undo each other from freezing the app. */
const mostRounds = 12;

/**
 * Adds and removes promotions and caps points and credit until nothing changes any more, then prices the order. Due
 * whenever the order, its context or the cart has changed, but not before checkout's set-up is complete, since points
 * that were cut don't come back, nor while the order is being placed.
 */
export function settle(order: Pick<Order, 'spend' | 'deals'>, context: OrderContext, given: CartLine[]): Settled {
  // While the customer is in a deal's sheet, the deal may be incomplete and the sheet relies on the cart as it is.
  if (context.isChoosingDeal) return { cart: given, deals: order.deals, ...spendOn(given, context, order.spend) };

  const deals = sameCart(given, order.deals.lastSettled) ? order.deals : removalsIn(given, order.deals, context);
  let [cart, spend] = [given, order.spend];
  // Promotions depend on the total, and so on points; the caps on points depend on the promotions.
  for (let round = 1; ; round += 1) {
    const rested = applyPromotions(cart, { ...context, spend, deals });
    const next = sameCart(rested, cart) ? cart : rested;
    const paid = spendOn(next, context, spend);
    if ((next === cart && paid.spend === spend) || round === mostRounds) {
      return { cart: next, deals: deals.lastSettled === next ? deals : { ...deals, lastSettled: next }, ...paid };
    }
    [cart, spend] = [next, paid.spend];
  }
}
