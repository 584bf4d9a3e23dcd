import { isPercentageDeal } from '@/core/cart/cart-total';
import { type CartLine, dealOf, isItemLine } from '@/core/model/cart';
import type { SignedInCustomer } from '@/core/model/customer';
import { findById, type Id, sameId } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import { discountsOneLine, isAutomatic, isClaimed, isOff, isOn, type Promotion, termsAt } from '@/core/model/promotion';
import { lacksCoins } from './coins';
import type { Picks } from './deal-match';
import { isProductOf, promotedBy } from './promotional-product';
import { lacksItem, openElements } from './requirements';

/** Who wants a promotion, where, and beside what. The whole `AppState` can be passed as one. */
export type Situation = {
  orderItems: readonly CartLine[];
  selectedStore: Id | null;
  user: SignedInCustomer;
  promotions: readonly Promotion[];
};

export const hasDealLine = ({ id }: Promotion, cart: readonly CartLine[]) =>
  cart.some((line) => sameId(dealOf(line)?.id, id));

/**
 * Whether a line of the cart leaves room for a promotion all the same: what checkout added by itself gives way to what
 * the customer chooses.
 */
function givesWay(line: CartLine, promotion: Promotion, { promotions }: Situation) {
  const recordOf = (id: Id | undefined) => findById(promotions, id);
  return (
    isAutomatic(recordOf(dealOf(line)?.id ?? promotedBy(line))) && !isAutomatic(recordOf(promotion.id) ?? promotion)
  );
}

/** The other promotions in the cart that a promotion has to bear. Free delivery goes with everything. */
const neighboursOf = (promotion: Promotion, situation: Situation): Promotion[] =>
  situation.orderItems
    .filter((line) => !givesWay(line, promotion, situation))
    .flatMap((line) => dealOf(line) ?? findById(situation.promotions, promotedBy(line)) ?? [])
    .filter(({ id, type }) => !sameId(id, promotion.id) && type !== 'free_delivery');

/** A deal that goes with no other doesn't go with itself either. */
const isOncePerOrder = ({ single_use_per_order, single_use, can_combine }: Promotion) =>
  isOn(single_use_per_order) || isOn(single_use) || isOff(can_combine);

/** Whether a discount on single items already covers each one that it can. */
const isOnEveryItem = (promotion: Promotion, { orderItems }: Situation) =>
  discountsOneLine(promotion) && hasDealLine(promotion, orderItems) && openElements(promotion, orderItems).length > 0;

/** `picks` are the lines that the customer chose for a combo's steps. */
type Rule = (promotion: Promotion, situation: Situation, picks?: Picks) => boolean;

/**
 * The rules by which a customer can't have a promotion, in the order in which the reasons are shown. Whoever needs to
 * know asks these; only what the order as a whole comes to is judged by checkout.
 */
export const eligibilityRules = {
  'not-here': (promotion, { selectedStore }) => {
    const terms = termsAt(promotion, selectedStore);
    return !terms || isOff(terms.available);
  },
  'sign-in': ({ single_use }, { user }) => isOn(single_use) && !user,
  'product-taken': (promotion, { orderItems }) =>
    promotion.type === 'promotional_product' && orderItems.some(isProductOf(promotion)),
  points: lacksCoins,
  'deal-taken': (promotion, { orderItems }) => isOncePerOrder(promotion) && hasDealLine(promotion, orderItems),
  'other-deal': (promotion, situation) => isOff(promotion.can_combine) && neighboursOf(promotion, situation).length > 0,
  'lone-deal': (promotion, situation) =>
    neighboursOf(promotion, situation).some(({ can_combine }) => isOff(can_combine)),
  applied: isOnEveryItem,
  claimed: isClaimed,
  verification: ({ single_use }, { user }) => isOn(single_use) && user !== false && !user.verified_number,
  requirements: (promotion, situation, picks) =>
    (openElements(promotion, situation.orderItems, picks).length > 0 && !isOnEveryItem(promotion, situation)) ||
    lacksItem(promotion, situation),
  'second-percentage': (promotion, situation) =>
    promotion.type === 'percentage_discount' &&
    situation.orderItems.some((line) => isPercentageDeal(line) && !givesWay(line, promotion, situation)),
} satisfies Record<string, Rule>;

export type EligibilityRule = keyof typeof eligibilityRules;

/**
 * The rules that a deal must keep to for as long as it is in the cart. Of two deals that don't go together only the one
 * that bears no other has to leave.
 */
const lasting: EligibilityRule[] = [
  'not-here',
  'sign-in',
  'deal-taken',
  'other-deal',
  'claimed',
  'verification',
  'second-percentage',
];

/** Whether the customer may have a deal beside the other lines of the cart. */
export const mayHaveDeal = (deal: Promotion, beside: Situation) =>
  !lasting.some((rule) => (eligibilityRules[rule] as Rule)(deal, beside));

/** Whether a promotion doesn't go together with the others in the cart. */
export const isCrowdedOut = (promotion: Promotion, situation: Situation) =>
  (['other-deal', 'lone-deal', 'second-percentage'] as const).some((rule) =>
    eligibilityRules[rule](promotion, situation),
  );

/** Whether the cart uses a promotion as often as it may be used: the lists of rewards then leave it out. */
export function isUsedUp(promotion: Promotion, { orderItems, user }: Pick<Situation, 'orderItems' | 'user'>) {
  const { id, type, single_use_per_order, single_use, limit_participation, limit_claims } = promotion;
  if (type === 'percentage_discount' && orderItems.some(isPercentageDeal)) return true;
  const uses = orderItems.filter((line) => isItemLine(line) && sameId(line[0].promotion_id, id)).length;
  if (isOn(single_use_per_order) || isOn(single_use) || isOn(limit_participation)) {
    if (user && type === 'promotional_product' && uses > 0) return true;
    if (hasDealLine(promotion, orderItems)) return true;
  }
  return isOn(limit_claims) && uses >= Number(promotion.claim_limit) - readAmount(promotion.claim_count);
}
