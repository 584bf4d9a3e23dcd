import { type CartLine, promotionIdOf } from '@/core/model/cart';
import { sameId } from '@/core/model/id';
import { isAutomatic, type Promotion } from '@/core/model/promotion';
import { containsAll } from '@/core/promotions/requirements';
import { isForOtherKind, isProduct, runsNow } from './automatic';
import { earnsProduct } from './automatic-product';
import { billFor, type DealContext } from './deal-context';
import { promotionTried } from './promotion-tried';
import { hasLonePromotion } from './promotions-in-cart';
import { type BrokenRule, brokenRules } from './rules';

/** Why an order doesn't earn an automatic promotion. */
export type Unearned = 'not-now' | 'order-type' | 'requirements' | 'minimum' | 'maximum' | 'other-deal' | 'credit';

const reasonFor: Record<BrokenRule['rule'], Unearned> = {
  day: 'not-now',
  minimum: 'minimum',
  maximum: 'maximum',
  pickup: 'order-type',
  delivery: 'order-type',
  combination: 'other-deal',
  credit: 'credit',
};

/**
 * Why checkout would remove an automatic promotion that the customer applied by hand; undefined if it would keep it.
 * Other promotions aren't judged here.
 */
export function unearnedReason(
  promotion: Promotion,
  cart: readonly CartLine[],
  context: DealContext,
): Unearned | undefined {
  if (!isAutomatic(promotion)) return undefined;
  if (context.now !== null && !runsNow(promotion, context)) return 'not-now';
  if (isForOtherKind(promotion, context)) return 'order-type';
  if (hasLonePromotion(cart, context)) return 'other-deal';
  const others = cart.filter((line) => !sameId(promotionIdOf(line), promotion.id));
  if (isProduct(promotion) && !earnsProduct(promotion, others, context))
    return containsAll(promotion, others) ? 'minimum' : 'requirements';
  const brokenIn = (lines: CartLine[]) => brokenRules(context, billFor(lines, context));
  const broken = brokenIn(promotionTried(promotion, others, context)?.applied ?? others);
  const own = broken.find((each) => sameId(each.promotion.id, promotion.id));
  if (own) return reasonFor[own.rule];
  // The customer's own deals go before it.
  return broken.length > brokenIn(others).length ? 'other-deal' : undefined;
}
