import { isPercentageDeal } from '@/core/cart/cart-total';
import { everyWayTried, type Tried } from '@/core/checkout/deals/promotion-tried';
import { type Unearned, unearnedReason } from '@/core/checkout/deals/unearned';
import { newOrder } from '@/core/checkout/order';
import { orderContextOf } from '@/core/checkout/order-context';
import { preparedOrder } from '@/core/checkout/prepared-order';
import { settle } from '@/core/checkout/settle';
import { type CartLine, promotionIdOf } from '@/core/model/cart';
import { sameId } from '@/core/model/id';
import { isAutomatic, isDeal, type Promotion } from '@/core/model/promotion';
import { siteById } from '@/core/model/site';
import type { Picks } from '@/core/promotions/deal-match';
import { type EligibilityRule, eligibilityRules } from '@/core/promotions/eligibility-rules';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { serverClock } from '@/core/time/server-clock';

/** Why a customer can't have a promotion. "dearer": their order would cost more with it. */
export type Reason = EligibilityRule | Unearned | 'dearer';

/** The order at checkout or, before there is one, a new one, and what it is judged by. */
function orderToJudge(state: PromotionContext) {
  const order = preparedOrder() ?? newOrder(state);
  const context = orderContextOf(order, state, serverClock.now() / 1000);
  return context && { order, context: { ...context, isChoosingDeal: false } };
}

/** Why the order doesn't earn an automatic promotion, by checkout's own rules; undefined if it does. */
export function unearned(promotion: Promotion, state: PromotionContext) {
  const judged = isAutomatic(promotion) && orderToJudge(state);
  return judged ? unearnedReason(promotion, state.orderItems, { ...judged.order, ...judged.context }) : undefined;
}

/** Every reason why the customer can't have a promotion now; the first is the one to show. */
export function reasonsAgainst(promotion: Promotion, state: PromotionContext, picks?: Picks): Reason[] {
  const reasons = (Object.keys(eligibilityRules) as EligibilityRule[]).filter((rule) =>
    eligibilityRules[rule](promotion, state, picks),
  );
  const more = unearned(promotion, state);
  return more && !reasons.some((reason) => reason === more) ? [...reasons, more] : reasons;
}

/**
 * The cart that the customer is better off with than with a promotion, if there is one. Automatic promotions give way to
 * it, a combo can cost more than its dishes, and checkout may not even keep it.
 */
export function betterWithout(promotion: Promotion, state: PromotionContext, { applied, without }: Tried) {
  const judged = orderToJudge(state);
  if (!judged) return undefined;
  const known = judged.context.promotions;
  const others = known.filter(({ id }) => !sameId(id, promotion.id));
  const settled = (cart: CartLine[], promotions: Promotion[]) =>
    settle(judged.order, { ...judged.context, promotions }, cart);
  const having = settled(applied, others.length < known.length ? known : [...known, promotion]);
  // A dish is compared at its own price, so checkout mustn't make it the promotion's by itself.
  const lacking = settled(without, promotion.type === 'promotional_product' ? others : known);
  const isKept = having.cart.some((line) => sameId(promotionIdOf(line), promotion.id));
  return isKept && having.bill.due <= lacking.bill.due ? undefined : lacking.cart;
}

const entersCart = (promotion: Promotion) => isDeal(promotion) || promotion.type === 'promotional_product';

function costsMore(promotion: Promotion, state: PromotionContext, picks?: Picks): Reason[] {
  // Credit goes to the customer's account, never into the cart.
  const site = entersCart(promotion) ? siteById(state.sites, state.selectedStore) : undefined;
  let better: CartLine[] | undefined;
  for (const tried of site ? everyWayTried(promotion, state.orderItems, { site, menu: state.menu }, picks) : []) {
    better = betterWithout(promotion, state, tried);
    if (!better) return [];
  }
  if (!better) return [];
  return [promotion.type === 'percentage_discount' && better.some(isPercentageDeal) ? 'second-percentage' : 'dearer'];
}

/**
 * Every reason why a promotion can't be applied to the cart as it is. Unlike `reasonsAgainst` this prices the order
 * twice: lists don't ask it of each row.
 */
export function reasonsAgainstApplying(promotion: Promotion, state: PromotionContext, picks?: Picks): Reason[] {
  const reasons = reasonsAgainst(promotion, state, picks);
  return reasons.length > 0 ? reasons : costsMore(promotion, state, picks);
}

/** Reasons that the next steps resolve: the customer signs in, verifies their number, or chooses the dishes. */
const onTheWay: Reason[] = ['sign-in', 'verification', 'requirements'];

/** The reason why a promotion can't be tapped, if any: its next steps don't resolve it. */
export const blockingReason = (promotion: Promotion, state: PromotionContext) =>
  reasonsAgainst(promotion, state).find((reason) => !onTheWay.includes(reason));

export const promotionDisabled = (promotion: Promotion, state: PromotionContext) =>
  blockingReason(promotion, state) !== undefined;
