import { unbind, unbindAll } from '@/core/cart/stamps';
import { type CartLine, dealOf, isDealLine, isItemLine, isRewardLine, rewardOf } from '@/core/model/cart';
import { hasId, sameId } from '@/core/model/id';
import { heldBy, withDiscountsPriced } from '@/core/promotions/deal-binding';
import { isConverted, promotedBy, unconverted } from '@/core/promotions/promotional-product';
import { punchCardsOf, withRewards } from '@/core/promotions/punch-cards';
import { withAllowedDeal } from './allowed-deal';
import { isAutomatic, isForOtherKind, runsNow, shutsOutAutomatic, withAutomatic } from './automatic';
import type { DealContext, Former } from './deal-context';
import { promotionOf } from './promotions-in-cart';

/**
 * The cart as the customer made it, and what was taken off it. An automatic promotion of the other order kind stays
 * where it stands: the order's rules tell the customer of it.
 */
function ownCart(cart: readonly CartLine[], context: DealContext): { own: CartLine[]; former: Former[] } {
  const isShutOut = shutsOutAutomatic(cart, context);
  const comesByItself = (line: CartLine) => {
    if (!isDealLine(line) && promotedBy(line) === undefined) return isRewardLine(line);
    const promotion = promotionOf(line, context);
    if (!isAutomatic(promotion)) return isConverted(line);
    return isShutOut || !isForOtherKind(promotion, context) || !runsNow(promotion, context);
  };

  const unbound = unbindAll(cart, comesByItself).map((line) =>
    isConverted(line) && comesByItself(line) ? unconverted(line) : line,
  );
  const items = unbound.filter(isItemLine).reverse();
  // Every item is still there, so each position of the cart can be followed.
  const freed = cart.map((line) => (isItemLine(line) && items.pop()) || line);
  const coveredBy = (line: CartLine, at: number) =>
    isConverted(line) ? [at] : isItemLine(line) ? [] : heldBy(cart, line[0].uniqueDealID ?? '');
  return {
    own: unbound.filter((line) => !comesByItself(line)),
    former: cart.flatMap((line, at) =>
      comesByItself(line) ? { line, covered: coveredBy(line, at).map((each) => freed[each]) } : [],
    ),
  };
}

/** The customer's deals, each made anew from its promotion; one that drops out may free what another lacks. */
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

/** The cart with its deals judged anew, and with all that comes by itself: promotions, then punch cards. */
export function applyPromotions(cart: readonly CartLine[], context: DealContext): CartLine[] {
  const { own, former } = ownCart(cart, context);
  const finish = (lines: CartLine[]) => withDiscountsPriced(withPunchCards(lines, former, context), context.site.id);
  return withAutomatic(withOwnDeals(own, context), former, context, finish);
}
