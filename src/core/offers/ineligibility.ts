import { type Unearned, unearnedReason } from '@/core/checkout/deals/unearned';
import { newOrder } from '@/core/checkout/order';
import { orderContextOf } from '@/core/checkout/order-context';
import { preparedOrder } from '@/core/checkout/prepared-order';
import { type CartLine, dealOf, isHalfHalfLine } from '@/core/model/cart';
import { findById, sameId } from '@/core/model/id';
import { discountsOneLine, isDeal, isOff, isOn, type Promotion, termsAt } from '@/core/model/promotion';
import { elementsOf, fill, type Picks } from '@/core/promotions/deal-match';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { containsAny } from '@/core/promotions/promotion-terms';
import { isConverted, isProductOf, promotedBy } from '@/core/promotions/promotional-product';
import { lacksCoins } from '@/core/promotions/rewards';

/** The elements of a deal that no line of the cart fits. */
export function openElements(promotion: Promotion, cart: readonly CartLine[], picks?: Picks) {
  const lines = discountsOneLine(promotion) ? cart.filter((line) => !isHalfHalfLine(line)) : cart;
  const isFilled = (places: unknown[]) => places.every(Boolean);
  const places = fill(promotion, lines, picks);
  if (isFilled(places) || (picks && isFilled(fill(promotion, lines)))) return [];
  return elementsOf(promotion).filter((_, at) => !places[at]);
}

/**
 * Whether the order lacks the products or options that a deal requires (`order_must_contain_item`). What checkout has
 * added by itself doesn't count: it may go again.
 */
export function lacksItem(promotion: Promotion, { orderItems, promotions }: PromotionContext) {
  const isAdded = (line: CartLine) => !isConverted(line) && findById(promotions, promotedBy(line))?.automatic;
  const cart = orderItems.filter((line) => !isAdded(line));
  return isDeal(promotion) && !containsAny(promotion, cart);
}

export const hasDealLine = ({ id }: Promotion, cart: readonly CartLine[]) =>
  cart.some((line) => sameId(dealOf(line)?.id, id));

/** The deals in the cart that could hinder a promotion. Automatic ones give way to what the customer chooses. */
const dealsBeside = ({ automatic }: Promotion, { orderItems, promotions }: PromotionContext) =>
  orderItems
    .flatMap((line) => dealOf(line) ?? [])
    .filter(({ id }) => automatic || !findById(promotions, id)?.automatic);

/** Why the order doesn't earn an automatic promotion, by checkout's own rules; undefined if it does. */
export function unearned(promotion: Promotion, context: PromotionContext) {
  if (!promotion.automatic) return undefined;
  const order = preparedOrder() ?? newOrder(context);
  const orderContext = orderContextOf(order, context);
  return orderContext ? unearnedReason(promotion, context.orderItems, { ...order, ...orderContext }) : undefined;
}

/** Whether a discount on single items already covers each one that it can. */
const isOnEveryItem = (promotion: Promotion, { orderItems }: PromotionContext) =>
  discountsOneLine(promotion) && hasDealLine(promotion, orderItems) && openElements(promotion, orderItems).length > 0;

const tests = {
  'not-here': (promotion, { selectedStore }) => {
    const terms = termsAt(promotion, selectedStore);
    return !terms || isOff(terms.available);
  },
  'sign-in': ({ single_use }, { user }) => isOn(single_use) && !user,
  'product-taken': (promotion, { orderItems }) =>
    promotion.type === 'promotional_product' && orderItems.some(isProductOf(promotion)),
  points: lacksCoins,
  'deal-taken': (promotion, { orderItems }) =>
    (isOn(promotion.single_use_per_order) || isOn(promotion.single_use)) && hasDealLine(promotion, orderItems),
  'other-deal': (promotion, context) =>
    dealsBeside(promotion, context).some(
      ({ id, type, can_combine }) =>
        !sameId(id, promotion.id) && type !== 'free_delivery' && (isOff(can_combine) || isOff(promotion.can_combine)),
    ),
  applied: isOnEveryItem,
  claimed: ({ single_use, claimed }) => isOn(single_use) && isOn(claimed),
  verification: ({ single_use }, { user }) => isOn(single_use) && user !== false && !user.verified_number,
  requirements: (promotion, context, picks) =>
    (openElements(promotion, context.orderItems, picks).length > 0 && !isOnEveryItem(promotion, context)) ||
    lacksItem(promotion, context),
  'second-percentage': (promotion, context) =>
    promotion.type === 'percentage_discount' &&
    dealsBeside(promotion, context).some(({ type }) => type === promotion.type),
} satisfies Record<string, (promotion: Promotion, context: PromotionContext, picks?: Picks) => boolean>;

export type IneligibilityReason = keyof typeof tests | Unearned;

/** Every reason why the customer can't use a promotion now; the first is the one to show. */
export function ineligibilityReasons(
  promotion: Promotion,
  context: PromotionContext,
  picks?: Picks,
): IneligibilityReason[] {
  const reasons = (Object.keys(tests) as (keyof typeof tests)[]).filter((reason) =>
    tests[reason](promotion, context, picks),
  );
  const more = unearned(promotion, context);
  return more && !reasons.some((reason) => reason === more) ? [...reasons, more] : reasons;
}

/** Reasons that the next steps resolve: the customer signs in, verifies their number, or chooses the dishes. */
const onTheWay: IneligibilityReason[] = ['sign-in', 'verification', 'requirements'];

/** The reason why a promotion can't be tapped, if any: its next steps don't resolve it. */
export const blockingReason = (promotion: Promotion, context: PromotionContext) =>
  ineligibilityReasons(promotion, context).find((reason) => !onTheWay.includes(reason));

export const promotionDisabled = (promotion: Promotion, context: PromotionContext) =>
  blockingReason(promotion, context) !== undefined;
