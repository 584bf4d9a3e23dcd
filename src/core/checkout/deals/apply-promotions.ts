import { unbind, unbindAll } from '@/core/cart/stamps';
import { type CartLine, dealOf, isDealLine, isItemLine, isRewardLine, rewardOf } from '@/core/model/cart';
import { hasId, sameId } from '@/core/model/id';
import { isAutomatic } from '@/core/model/promotion';
import { heldBy, withDiscountsPriced } from '@/core/promotions/deal-binding';
import { isConverted, promotedBy, unconverted } from '@/core/promotions/promotional-product';
import { punchCardsOf, withRewards } from '@/core/promotions/punch-cards';
import { withAllowedDeal } from './allowed-deal';
import { isForOtherKind, runsNow, withAutomatic } from './automatic';
import type { DealContext, Former } from './deal-context';
import { hasLonePromotion, promotionOf } from './promotions-in-cart';

/**
 * Splits the cart into what the customer made (`own`) and what checkout had added by itself (`former`). An automatic
 * promotion for the other order kind counts as the customer's: `validateOrder` then tells them that it doesn't hold.
 */
function ownCart(cart: readonly CartLine[], context: DealContext): { own: CartLine[]; former: Former[] } {
  const isShutOut = hasLonePromotion(cart, context);
  const comesByItself = (line: CartLine) => {
    if (!isDealLine(line) && promotedBy(line) === undefined) return isRewardLine(line);
    const promotion = promotionOf(line, context);
    if (!isAutomatic(promotion)) return promotion === undefined && isConverted(line);
    return isShutOut || !isForOtherKind(promotion, context) || !runsNow(promotion, context);
  };

  const unbound = unbindAll(cart, comesByItself).map((line) =>
    isConverted(line) && comesByItself(line) ? unconverted(line) : line,
  );
  // Only deals and rewards have left the cart, so its nth item is still the nth.
  const items = unbound.filter(isItemLine);
  let nth = 0;
  const withoutDeals = cart.map((line) => (isItemLine(line) ? items[nth++] : line));
  const coveredBy = (line: CartLine, at: number) =>
    isConverted(line) ? [at] : isItemLine(line) ? [] : heldBy(cart, line[0].uniqueDealID ?? '');
  return {
    own: unbound.filter((line) => !comesByItself(line)),
    former: cart.flatMap((line, at) =>
      comesByItself(line) ? { line, covered: coveredBy(line, at).map((each) => withoutDeals[each]) } : [],
    ),
  };
}

/**
 * Rebuilds each of the customer's deals from its current promotion, or drops it. After a drop all are tried again,
 * since the items that it covered may complete another deal.
 */
function withOwnDeals(own: CartLine[], context: DealContext): CartLine[] {
  const deals = own.filter(isDealLine);
  const cart = deals.reduce((lines, line) => {
    const { uniqueDealID = '', type = '' } = dealOf(line) ?? {};
    const promotion = promotionOf(line, context);
    const bound = promotion && withAllowedDeal(lines, promotion, { uniqueDealID, type }, context);
    return bound ?? unbind(lines, uniqueDealID);
  }, own);
  return cart.filter(isDealLine).length < deals.length ? withOwnDeals(cart, context) : cart;
}

const withPunchCards = (cart: CartLine[], former: Former[], { site, user, deals }: DealContext) =>
  punchCardsOf(site).reduce((lines, scheme) => {
    const had = former.filter(({ line }) => sameId(rewardOf(line)?.id, scheme.id));
    const most = hasId(deals.justRemoved.rewards, scheme.id) ? had.length : undefined;
    return withRewards(lines, scheme, user, { picks: had.flatMap(({ covered }) => covered), most });
  }, cart);

/** Rebuilds the customer's deals, then adds automatic promotions, and then punch-card rewards. */
export function applyPromotions(cart: readonly CartLine[], context: DealContext): CartLine[] {
  const { own, former } = ownCart(cart, context);
  const finish = (lines: CartLine[]) => withDiscountsPriced(withPunchCards(lines, former, context), context.site.id);
  return withAutomatic(withOwnDeals(own, context), former, context, finish);
}
