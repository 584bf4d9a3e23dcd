import type { Bill } from '@/core/checkout/money/bill';
import type { OrderContext } from '@/core/checkout/order-context';
import { type CartLine, dealOf, promotionIdOf } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { Message } from '@/core/model/checkout-message';
import { type Id, sameId } from '@/core/model/id';
import { listText } from '@/core/model/list-text';
import { type Amount, readAmount } from '@/core/model/money';
import { isDelivery, isPickup } from '@/core/model/order-type';
import { isOff, type Promotion } from '@/core/model/promotion';
import { isNamed, runningDays, runsOn } from '@/core/promotions/promotion-terms';
import { currencySymbol, formatPrice } from '@/core/theme/price-text';
import { dateKey, type Moment, weekdayKey } from '@/core/time/site-time';
import { linesThatCount, promotionsIn } from './promotions-in-cart';

type Limit = 'minimum' | 'maximum';

export type BrokenRule = {
  promotion: Promotion;
  rule: 'day' | Limit | 'pickup' | 'delivery' | 'combination' | 'credit';
};

export const hasLimit = (promotion: Promotion, limit: Limit) => (promotion[limit] ?? '') !== '';

export const isOnSubtotal = (promotion: Promotion, limit: Limit) => promotion[`${limit}_scope`] === 'sub_total';

export function breaksLimit(promotion: Promotion, limit: Limit, bill: Bill) {
  if (!hasLimit(promotion, limit)) return false;
  const figure = isOnSubtotal(promotion, limit) ? bill.subtotalWithoutPromotions : bill.total;
  return limit === 'minimum' ? figure < readAmount(promotion.minimum) : figure > readAmount(promotion.maximum);
}

const dealsIn = (cart: readonly CartLine[]) => cart.flatMap((line) => dealOf(line) ?? []);

/** The conditions of the cart's promotions that the order breaks: wrong days first, then line by line. */
export function brokenRules(context: OrderContext, bill: Bill): BrokenRule[] {
  const lines = linesThatCount(bill.cart, context);
  const ids: Id[] = lines.flatMap((line) => promotionIdOf(line) ?? []);
  const broken = dealsIn(lines)
    .filter((deal) => !runsOn(deal, context.day))
    .map((promotion): BrokenRule => ({ promotion, rule: 'day' }));

  for (const promotion of promotionsIn(lines, context)) {
    const check = (rule: BrokenRule['rule'], fails: boolean) => fails && broken.push({ promotion, rule });
    check('minimum', breaksLimit(promotion, 'minimum', bill));
    check('maximum', breaksLimit(promotion, 'maximum', bill));
    check('pickup', isOff(promotion.pickup) && isPickup(context.orderType));
    check('delivery', isOff(promotion.delivery) && isDelivery(context.orderType));
    check('combination', isOff(promotion.can_combine) && ids.some((id) => !sameId(id, promotion.id)));
    check('credit', isOff(promotion.can_combine_with_credit) && bill.credit > 0);
  }
  return broken;
}

/** The message for a day on which one of the cart's deals isn't valid. */
export function wrongDayMessage(cart: readonly CartLine[], day: Moment | null): Message | undefined {
  const deals = dealsIn(cart);
  if (deals.every((deal) => runsOn(deal, day))) return undefined;
  const otherDays = deals
    .flatMap(runningDays)
    .filter((each) => !day || !isNamed([weekdayKey(day), dateKey(day)], each));
  return {
    title: 'Unable to place order for this day',
    body: `You have one or more deals applied to your order that are only valid on ${listText([...new Set(otherDays)])}.\n\nRemove the deal or set a custom order date to place an order.`,
  };
}

export const limitText = (amount: Amount | null | undefined) => formatPrice(amount ?? 0, currencySymbol());

/** "has a minimum order value of $30". The dishes of combos count nothing towards a subtotal. */
export function limitRule(promotion: Promotion, limit: Limit, cart: readonly CartLine[]) {
  const amount = limitText(promotion[limit]);
  if (!isOnSubtotal(promotion, limit)) return `has a ${limit} order value of ${amount}`;
  const hasCombo = dealsIn(cart).some(({ type }) => type === 'combo');
  const aside = hasCombo && limit === 'minimum' ? ", and combos don't count towards it" : '';
  return `has a ${limit} subtotal value of ${amount}${aside}`;
}

function explain({ promotion, rule }: BrokenRule, cart: readonly CartLine[]): Message | undefined {
  const says = (title: string, rest: string) => ({
    title,
    body: `The ${plainText(promotion.name)} promotion ${rest}.`,
  });
  switch (rule) {
    case 'minimum':
    case 'maximum':
      return says(
        `${isOnSubtotal(promotion, rule) ? 'Subtotal' : 'Order total'} ${rule}`,
        limitRule(promotion, rule, cart),
      );
    case 'pickup':
      return says('Pickup is not allowed for this order', 'is delivery only');
    case 'delivery':
      return says('Delivery is not allowed for this order', 'is pickup only');
    case 'combination':
      return says('Unable to place your order', 'is unable to be combined with other promotions');
    case 'credit':
      return says('Unable to place your order', 'is unable to be used when credit is applied to an order');
  }
}

/** The message for an order that breaks a promotion's rules: a wrong day, else the last rule that is broken. */
export function validateDealRules(context: OrderContext, bill: Bill): Message | undefined {
  const last = brokenRules(context, bill).at(-1);
  return last && (wrongDayMessage(linesThatCount(bill.cart, context), context.day) ?? explain(last, bill.cart));
}
