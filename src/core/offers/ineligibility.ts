import { isPercentageDeal } from '@/core/cart/cart-total';
import { type CartLine, dealOf, isFreeDeliveryLine, isHalfHalfLine } from '@/core/model/cart';
import { sameId } from '@/core/model/id';
import { discountsOneLine, isDeal, isOff, isOn, type Promotion, termsAt } from '@/core/model/promotion';
import { elementsOf, fill, type Picks } from '@/core/promotions/deal-match';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { containsAny } from '@/core/promotions/promotion-terms';
import { isProductOf } from '@/core/promotions/promotional-product';
import { lacksCoins } from '@/core/promotions/rewards';

/** The elements of a deal that no line of the cart fits. */
export function openElements(promotion: Promotion, cart: readonly CartLine[], picks?: Picks) {
  const lines = discountsOneLine(promotion) ? cart.filter((line) => !isHalfHalfLine(line)) : cart;
  const isFilled = (places: unknown[]) => places.every(Boolean);
  const places = fill(promotion, lines, picks);
  if (isFilled(places) || (picks && isFilled(fill(promotion, lines)))) return [];
  return elementsOf(promotion).filter((_, at) => !places[at]);
}

/** Whether the order lacks the products or options that a deal requires (`order_must_contain_item`). */
export const lacksItem = (promotion: Promotion, cart: readonly CartLine[]) =>
  isDeal(promotion) && !containsAny(promotion, cart);

export const hasDealLine = ({ id }: Promotion, cart: readonly CartLine[]) =>
  cart.some((line) => sameId(dealOf(line)?.id, id));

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
  'other-deal': ({ can_combine }, { orderItems }) =>
    isOff(can_combine) && orderItems.some((line) => dealOf(line) && !isFreeDeliveryLine(line)),
  claimed: ({ single_use, claimed }) => isOn(single_use) && isOn(claimed),
  verification: ({ single_use }, { user }) => isOn(single_use) && user !== false && !user.verified_number,
  requirements: (promotion, { orderItems }, picks) =>
    openElements(promotion, orderItems, picks).length > 0 || lacksItem(promotion, orderItems),
  'second-percentage': ({ type }, { orderItems }) =>
    type === 'percentage_discount' && orderItems.some(isPercentageDeal),
} satisfies Record<string, (promotion: Promotion, context: PromotionContext, picks?: Picks) => boolean>;

export type IneligibilityReason = keyof typeof tests;

/** Every reason why the customer can't use a promotion now; the first is the one to show. */
export const ineligibilityReasons = (promotion: Promotion, context: PromotionContext, picks?: Picks) =>
  (Object.keys(tests) as IneligibilityReason[]).filter((reason) => tests[reason](promotion, context, picks));

/** Reasons that the next steps resolve: the customer signs in, verifies their number, or chooses the dishes. */
const onTheWay: IneligibilityReason[] = ['sign-in', 'verification', 'requirements'];

/** Whether a promotion can't be tapped: something hinders it that its next steps don't resolve. */
export const promotionDisabled = (promotion: Promotion, context: PromotionContext) =>
  ineligibilityReasons(promotion, context).some((reason) => !onTheWay.includes(reason));
