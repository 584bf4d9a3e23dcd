import { getItemsTotal } from '@/core/cart/cart-total';
import { creditsValid } from '@/core/checkout/deals/promotions-in-cart';
import type { Spend } from '@/core/checkout/order';
import type { OrderContext } from '@/core/checkout/order-context';
import { type CartLine, isDealLine, isFreeDeliveryLine } from '@/core/model/cart';
import { creditPhase } from '@/core/model/company';
import { creditOf } from '@/core/model/customer';
import { exact, sumOf } from '@/core/model/money';
import { isDelivery } from '@/core/model/order-type';
import type { SitePaymentMethod } from '@/core/model/payment';
import { methodFor } from '@/core/payments/payment-methods';
import {
  type AppliedSurcharge,
  automaticSurcharges,
  dealSurchargesTotal,
  percentageDiscounts,
  zoneFee,
} from './charges';
import { cashRound, payable, roundNumber } from './rounding';

/** Every figure of an order. The same bill is shown, paid and sent. */
export type Bill = {
  /** The lines that it was made for. */
  cart: readonly CartLine[];
  /** Items, deals and what combos ask on top. */
  subtotal: number;
  /** The same without the deals' own lines: what promotions measure their limits by. */
  subtotalWithoutPromotions: number;
  /** What combos ask on top; part of both subtotals. */
  dealSurcharges: number;
  /** Null unless the order is delivered into a zone. */
  delivery: { fee: number; isFree: boolean } | null;
  percentageDiscounts: number;
  surcharges: AppliedSurcharge[];
  /** What the order comes to before points and credit, and without a method's own surcharge. */
  due: number;
  /** Those that are spent: never more than the order needs. */
  points: number;
  credit: number;
  /** How much of `due` points can pay once the credit is spent. */
  payableWithPoints: number;
  /** How much of `due` credit can pay once the points are spent. Some brands' credit can't pay the delivery fee. */
  payableWithCredit: number;
  totalWithoutPoints: number;
  /** What paying in cash adds or takes off. */
  rounding: number;
  total: number;
  /** The customer's choice, or "free" when the total is 0. At a kiosk it is always a card. */
  paymentType: string;
  /** The site's method that takes the total; none where points and credit cover the order. */
  method: SitePaymentMethod | undefined;
};

/** What the customer wants to spend: some brands take all the credit there is by themselves. */
function creditOffered(cart: readonly CartLine[], context: OrderContext, { credit }: Pick<Spend, 'credit'>) {
  if (!context.company?.apply_all_credit) return credit;
  return creditsValid(cart, context) ? creditOf(context.user) : 0;
}

type Spending = Pick<Spend, 'points' | 'credit'> & { type: string };

/** Prices an order from top to bottom, and changes nothing by it. */
export function priceOrder(cart: readonly CartLine[], context: OrderContext, spend: Spending): Bill {
  const { site, orderType, zone, company, kiosk } = context;
  const items = getItemsTotal(cart, site.id, 'checkout');
  const dealSurcharges = dealSurchargesTotal(cart);
  const withoutDeals = cart.filter((line) => !isDealLine(line));
  const ownItems = withoutDeals.length === cart.length ? items : getItemsTotal(withoutDeals, site.id, 'checkout');
  const isFree = cart.some(isFreeDeliveryLine);
  const isDelivered = isDelivery(orderType) && zone !== undefined;

  /** The order as this method takes it. */
  function billedBy(method: SitePaymentMethod | undefined, toPay: (amount: number) => number) {
    const withFee = (fee: number) => {
      const base = exact(items + dealSurcharges + fee);
      const discount = percentageDiscounts(cart, base, context);
      const surcharges = automaticSurcharges(exact(base - discount), method, context);
      const onTop = dealSurcharges + sumOf(surcharges, ({ total }) => total);
      const goods = items + fee - discount;
      // Once the goods are paid for, no surcharge is left to pay.
      const left = (spent: number) => (exact(goods - spent) > 0 ? goods - spent + onTop : 0);
      return { fee, discount, surcharges, gross: goods + onTop, left };
    };
    return withFee(isDelivered && !isFree ? zoneFee(zone, toPay(withFee(0).left(0))) : 0);
  }

  // Points count first, and credit pays the rest. Neither pays what only the method of payment adds.
  const plain = billedBy(undefined, payable);
  const due = payable(plain.left(0));
  const points = spend.points / 100 > due ? Math.trunc(due * 100) : spend.points;
  const feeBeyondCredit = creditPhase(company) === 'after_delivery_fee' ? 0 : plain.fee;
  const payableWithCredit = payable(plain.left(points / 100) - feeBeyondCredit);
  const credit = Math.min(creditOffered(cart, context, spend), payableWithCredit);
  const spent = points / 100 + credit;
  const isCovered = payable(plain.left(spent)) === 0;

  const paymentType = kiosk ? 'credit_card' : spend.type;
  const method = isCovered ? undefined : methodFor(paymentType, context);
  const toPay = (amount: number) =>
    paymentType === 'cash' && !isCovered ? cashRound(payable(amount)) : payable(amount);
  const { fee, discount, surcharges, gross, left } = isCovered ? plain : billedBy(method, toPay);
  const total = toPay(left(spent));
  return {
    cart,
    subtotal: roundNumber(exact(items + dealSurcharges)),
    subtotalWithoutPromotions: roundNumber(exact(ownItems + dealSurcharges)),
    dealSurcharges,
    delivery: isDelivered ? { fee, isFree } : null,
    percentageDiscounts: discount,
    surcharges,
    due,
    points,
    credit,
    payableWithPoints: payable(plain.left(credit)),
    payableWithCredit,
    totalWithoutPoints: toPay(gross - credit),
    rounding: total === 0 ? 0 : exact(total - payable(left(spent))),
    total,
    paymentType: total === 0 ? 'free' : paymentType,
    method: total === 0 ? undefined : method,
  };
}
