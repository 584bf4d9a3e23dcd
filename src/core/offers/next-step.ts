import { type CartLine, productOf } from '@/core/model/cart';
import { findById } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import {
  isAutomatic,
  isDeal,
  isOn,
  type OfferTerms,
  type Promotion,
  pointsPriceAt,
  termsAt,
} from '@/core/model/promotion';
import { withDeal } from '@/core/promotions/apply-deal';
import type { Picks } from '@/core/promotions/deal-match';
import { offeredProducts } from '@/core/promotions/offered-products';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { canBeConverted, converted } from '@/core/promotions/promotional-product';
import { isTruthy } from '@/core/theme';
import { betterWithout, type Reason, reasonsAgainstApplying, unearned } from './reasons-against';

/** Where a promotion was tapped. */
export type Place = 'list' | 'banner' | 'deal-sheet' | 'code-sheet' | 'welcome-gift' | 'slider' | 'reward' | 'club';

export type Step =
  | { to: 'sign-in' | 'verification' | 'claim' | 'nowhere' }
  | { to: 'cart'; cart: CartLine[] }
  | { to: 'customiseItem' | 'productItems'; products: Product[]; terms: OfferTerms }
  | { to: 'deal' | 'combo'; promotion: Promotion };

const nowhere: Step = { to: 'nowhere' };

/** Whether a promotion requires an account with a verified number when it is tapped here. */
function isPersonal(promotion: Promotion, place: Place) {
  const { type, single_use } = promotion;
  if (place === 'list' || place === 'code-sheet') return type === 'promotional_product';
  if (place === 'club' && (type === 'promotional_product' || isDeal(promotion))) return false;
  return ['banner', 'deal-sheet', 'club'].includes(place) && (isOn(single_use) || type === 'credit');
}

/** The sign-in or verification that the customer has to complete first, if any. */
function gate(promotion: Promotion, place: Place, { user, selectedStore }: PromotionContext): Step | undefined {
  const isForCoins = pointsPriceAt(promotion, selectedStore) !== undefined;
  if (!user && isForCoins && (promotion.type === 'promotional_product' || place === 'reward' || place === 'club'))
    return { to: 'sign-in' };
  if (place === 'reward') return !user && promotion.in_store ? { to: 'sign-in' } : undefined;
  if (!isPersonal(promotion, place)) return undefined;
  if (!user) return { to: 'sign-in' };
  return user.verified_number ? undefined : { to: 'verification' };
}

/** The cart with the customer's own lines of the offered products made the promotion's; null if it has none. */
function withConvertedLines(promotion: Promotion, offered: Product[], { orderItems, selectedStore }: PromotionContext) {
  let isAnyConverted = false;
  const cart = orderItems.map((line) => {
    const product = canBeConverted(line) && findById(offered, productOf(line)?.id);
    if (!product || (isAnyConverted && isOn(promotion.single_use_per_order))) return line;
    isAnyConverted = true;
    return converted(line, promotion, selectedStore);
  });
  return isAnyConverted ? cart : null;
}

/** Reasons why a promotion's product doesn't fit the order. A customer who lacks something learns it in the editor. */
const misfits: Reason[] = ['other-deal', 'lone-deal', 'dearer'];

function toProducts(promotion: Promotion, place: Place, context: PromotionContext): Step {
  const { menu, selectedStore } = context;
  const against = reasonsAgainstApplying(promotion, context);
  const isShown = place === 'banner' || place === 'deal-sheet';
  if (isShown && against.includes('product-taken')) return nowhere;
  // Checkout would take it out again, or refuse the order. The deal's sheet says why.
  if (against.some((reason) => isAutomatic(promotion) || misfits.includes(reason)))
    return place === 'deal-sheet' ? nowhere : { to: 'deal', promotion };

  const repeats = isShown || place === 'welcome-gift' || place === 'club';
  const products = offeredProducts(promotion, menu, selectedStore, { repeats });
  if (products.length === 0) return nowhere;
  const loyaltyPointsUsed = pointsPriceAt(promotion, selectedStore);
  // Products that cost points are added through the item editor, which charges them.
  const cart = place === 'list' && !loyaltyPointsUsed && withConvertedLines(promotion, products, context);
  const isEarned = cart && !unearned(promotion, { ...context, orderItems: cart });
  if (isEarned && !betterWithout(promotion, context, { applied: cart, without: context.orderItems }))
    return { to: 'cart', cart };

  const terms: OfferTerms = {
    promotion_id: promotion.id,
    promotion_price: termsAt(promotion, selectedStore)?.price,
    charge_for_modifiers: place === 'club' ? false : promotion.charge_for_modifiers,
    loyaltyPointsUsed,
    hideQuantity: true,
    ...(place === 'banner' && { notEnoughPoints: against.includes('points') }),
  };
  return { to: products.length === 1 ? 'customiseItem' : 'productItems', products, terms };
}

function toDeal(promotion: Promotion, place: Place, context: PromotionContext, picks?: Picks): Step {
  if (place === 'code-sheet' || place === 'slider') return nowhere;
  const isAtOnce = place === 'deal-sheet' || (place === 'list' && isTruthy('promotions,directly_apply_deal'));
  const mayApply = isAtOnce && reasonsAgainstApplying(promotion, context, picks).length === 0;
  const cart = mayApply && withDeal(context.orderItems, promotion, context.selectedStore, picks);
  if (cart) return { to: 'cart', cart };
  if (place === 'deal-sheet') return nowhere;
  const hasSteps = promotion.type === 'combo' && (place === 'list' || place === 'banner');
  return { to: hasSteps ? 'combo' : 'deal', promotion };
}

/** Decides what a tap on a promotion does. `picks` are the lines that the customer chose for a combo's steps. */
export function nextStep(promotion: Promotion, place: Place, context: PromotionContext, picks?: Picks): Step {
  const first = gate(promotion, place, context);
  if (first) return first;
  if (promotion.type === 'promotional_product') return toProducts(promotion, place, context);
  if (place === 'club') {
    if (isDeal(promotion) || promotion.type === 'credit') return { to: 'claim' };
    return isOn(promotion.single_use) ? toProducts(promotion, place, context) : nowhere;
  }
  if (isDeal(promotion)) return toDeal(promotion, place, context, picks);
  if (promotion.type !== 'credit') return nowhere;
  if (place === 'banner') return { to: 'deal', promotion };
  return place === 'deal-sheet' || place === 'reward' ? { to: 'claim' } : nowhere;
}
