import type { OrderContext } from '@/core/checkout/order-context';
import { type CartLine, isItemLine } from '@/core/model/cart';
import { findById, sameId } from '@/core/model/id';
import type { OrderItemRecord, PromotionReference } from '@/core/model/order';
import { isDelivery, type OrderType } from '@/core/model/order-type';
import type { Promotion } from '@/core/model/promotion';
import { bind, type Deal } from '@/core/promotions/deal-binding';
import { fill } from '@/core/promotions/deal-match';
import { mayHaveDeal } from '@/core/promotions/eligibility-rules';
import { rewardTimeValid } from '@/core/promotions/promotion-terms';
import { containsAny } from '@/core/promotions/requirements';
import type { RebuiltLine } from './lines';

/** The deals that are bound again. Free delivery means nothing to an order that is collected. */
const isBoundAgain = ({ type }: Promotion, orderType: OrderType) =>
  ['combo', 'percentage_discount', 'dollar_discount'].includes(type) ||
  (type === 'free_delivery' && isDelivery(orderType));

/** Whether the deal covered the item, one of its options, or a choice under an option. */
function wasCovered(record: OrderItemRecord | undefined, { id, number }: PromotionReference) {
  const options = (record?.modifiers ?? []).flatMap((option) => [option, ...(option.modifiers ?? [])]);
  const promotions = [record?.promotion, ...options.map(({ promotion }) => promotion)];
  // Two uses of one deal differ by their number.
  const isSameUse = (each: PromotionReference) => (number ?? null) === null || sameId(each.number, number);
  return promotions.some((each) => each && sameId(each.id, id) && isSameUse(each));
}

/** The cart with a deal on the lines that it covered then; null where they no longer suffice. */
function boundTo(covered: CartLine[], cart: CartLine[], deal: Omit<Deal, 'uniqueDealID'>) {
  const picks = fill(deal.promotion, covered).map((place) => place && covered[place.line]);
  return picks.every(Boolean) ? bind(cart, { ...deal, uniqueDealID: String(Math.random()) }, picks) : null;
}

type Place = Pick<OrderContext, 'promotions' | 'site' | 'user' | 'now' | 'orderType'>;

/**
 * The cart with the rebuilt lines after its own, and with each deal of the past order on the lines that it covered
 * then. `lostDeals`: the customer can't have one of them today, or `allows` forbids it.
 */
export function withPastDeals(
  cart: readonly CartLine[],
  rebuilt: readonly RebuiltLine[],
  past: readonly PromotionReference[] | null | undefined,
  { promotions, site, user, now, orderType }: Place,
  allows: (bound: CartLine[]) => boolean = () => true,
): { cart: CartLine[]; lostDeals: boolean } {
  let lines = [...cart, ...rebuilt.map(({ line }) => line)];
  let lostDeals = false;
  // Binding a deal replaces lines, but keeps the items in their order.
  const own = cart.filter(isItemLine).length;

  for (const reference of past ?? []) {
    const deal = findById(promotions, reference.id);
    if (deal && !isBoundAgain(deal, orderType)) continue;
    const covered = lines.filter(isItemLine).filter((_, at) => wasCovered(rebuilt[at - own]?.record, reference));
    const isOffered =
      deal &&
      rebuilt.length > 0 &&
      mayHaveDeal(deal, { orderItems: lines, selectedStore: site.id, user, promotions }) &&
      (deal.type === 'free_delivery' || containsAny(deal, lines)) &&
      now !== null &&
      rewardTimeValid(deal, site.id, now);
    const bound = isOffered ? boundTo(covered, lines, { promotion: deal, siteId: site.id }) : null;
    if (bound && allows(bound)) lines = bound;
    else lostDeals = true;
  }
  return { cart: lines, lostDeals };
}
