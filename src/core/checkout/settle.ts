import { sameCart } from '@/core/cart/same-cart';
import type { CartLine } from '@/core/model/cart';
import { creditOf } from '@/core/model/customer';
import { defaultPaymentType } from '@/core/payments/payment-methods';
import { applyPromotions } from './deals/apply-promotions';
import { removalsIn } from './deals/removals';
import { type Bill, priceOrder } from './money/bill';
import { mostPoints } from './money/spending-limits';
import type { Order, Spend } from './order';
import type { OrderContext } from './order-context';

/** The cart is for the store, `spend` and `deals` are for the order. Each is the one given where it is unchanged. */
export type Settled = Pick<Order, 'spend' | 'deals'> & { cart: CartLine[]; bill: Bill };

/** No more points and credit than the order needs and the customer has. */
function spendOn(cart: readonly CartLine[], context: OrderContext, wanted: Spend): { spend: Spend; bill: Bill } {
  let spend = { ...wanted, credit: Math.min(wanted.credit, creditOf(context.user)) };
  let bill = priceOrder(cart, context, spend);
  if (spend.points > 0) {
    // In whole points first: the bill's own cut may leave a cent, which no card can pay.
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

/** Two or three do; the limit only keeps promotions that nobody foresaw from freezing the app. */
const mostRounds = 12;

/**
 * Brings deals, points and credit to rest, and prices what results. It is due whenever the order, its context or the
 * cart has changed; not before set-up is done, since a cap is final, and not while the order is being placed.
 */
export function settle(order: Pick<Order, 'spend' | 'deals'>, context: OrderContext, given: CartLine[]): Settled {
  // A deal that is being chosen is incomplete, and its sheet counts on the cart as it is.
  if (context.isChoosingDeal) return { cart: given, deals: order.deals, ...spendOn(given, context, order.spend) };

  const deals = sameCart(given, order.deals.lastSettled) ? order.deals : removalsIn(given, order.deals, context);
  let [cart, spend] = [given, order.spend];
  // Promotions look at the total, and the caps at what promotions leave of it.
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
