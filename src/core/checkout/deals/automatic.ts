import { weakMapMemoize } from 'reselect';
import { type CartLine, dealOf, promotionIdOf } from '@/core/model/cart';
import { hasId, sameId } from '@/core/model/id';
import { orderKind } from '@/core/model/order-type';
import { isAutomatic, isOn, type Promotion } from '@/core/model/promotion';
import { rewardTimeValid, runsOn } from '@/core/promotions/promotion-terms';
import { type Use, withAllowedDeal } from './allowed-deal';
import { earnsProduct, withAutomaticProduct } from './automatic-product';
import { billFor, type DealContext, type Former, reachesMinimum } from './deal-context';
import { hasLonePromotion } from './promotions-in-cart';
import { type BrokenRule, brokenRules } from './rules';

export const isProduct = ({ type }: Promotion) => type === 'promotional_product';

export const runsNow = (promotion: Promotion, { now, site }: DealContext) =>
  now !== null && runsOn(promotion, now) && rewardTimeValid(promotion, site.id, now);

/** Whether a promotion is for pickup only and this is a delivery, or the other way round. */
export const isForOtherKind = ({ pickup, delivery }: Promotion, { orderType }: DealContext) =>
  isOn(pickup) !== isOn(delivery) && orderKind(orderType) !== (isOn(pickup) ? 'pickup' : 'delivery');

/**
 * Adds an automatic deal. Uses that it had are kept; a new one gets a fixed id, so that settling again changes nothing.
 */
function withAutomaticDeal(own: CartLine[], promotion: Promotion, former: Former[], context: DealContext) {
  const uses = former.flatMap(({ line, covered }): Use[] => {
    const deal = dealOf(line);
    return deal ? [{ uniqueDealID: deal.uniqueDealID, type: deal.type, picks: covered }] : [];
  });
  if (uses.length === 0 && !hasId(context.deals.justRemoved.promotions, promotion.id)) {
    uses.push({ uniqueDealID: `automatic-${promotion.id}`, type: promotion.type });
  }
  const cart = uses.reduce((lines, use) => withAllowedDeal(lines, promotion, use, context) ?? lines, own);
  return cart !== own && reachesMinimum(promotion, cart, context) ? cart : own;
}

/** A promotion that was added, and the cart right after that. */
type Step = { promotion: Promotion; cart: CartLine[] };

/**
 * The cart with every automatic promotion that the order can be placed with: products first, then deals, each in the
 * order of their list. `finish` adds what comes after them, such as punch cards.
 *
 * The search backtracks: all promotions are added one after another. If the resulting cart breaks a rule, the promotion
 * at fault is dropped for good, and those after it are added again without it. A combo with which the order would cost
 * more is left out: its dishes can be cheaper, or earn free delivery.
 */
export function withAutomatic(
  own: CartLine[],
  former: Former[],
  context: DealContext,
  finish: (cart: CartLine[]) => CartLine[],
): CartLine[] {
  const running = context.promotions.filter(
    (each) => isAutomatic(each) && runsNow(each, context) && !isForOtherKind(each, context),
  );
  let offers = [...running.filter(isProduct), ...running.filter((each) => !isProduct(each))];
  const isEmpty = own.length === 0 && former.length === 0;
  if (isEmpty || offers.length === 0 || hasLonePromotion(own, context)) return finish(own);

  const brokenIn = (cart: CartLine[]) => brokenRules(context, billFor(cart, context));
  const brokenAnyway = brokenIn(finish(own));
  const isNew = ({ promotion, rule }: BrokenRule) =>
    !brokenAnyway.some((known) => known.rule === rule && sameId(known.promotion.id, promotion.id));

  /**
   * The step to undo, if the finished cart breaks a rule: the last one whose own promotion fails or, where one of the
   * customer's promotions fails, the first one after which it did.
   */
  const stepAtFault = (steps: Step[], cart: CartLine[]) => {
    const broken = brokenIn(cart).filter(isNew);
    const fails = ({ promotion }: Step) =>
      broken.some((each) => sameId(each.promotion.id, promotion.id)) ||
      (isProduct(promotion) && !earnsProduct(promotion, cart, context));
    const failing = steps.findLast(fails);
    return failing ?? (broken.length > 0 ? steps.find((step) => brokenIn(finish(step.cart)).some(isNew)) : undefined);
  };

  /** Searches that differ in one combo begin alike, so what a promotion makes of a cart is worked out once. */
  const withOffer = weakMapMemoize((cart: CartLine[], promotion: Promotion) => {
    const had = former.filter(({ line }) => sameId(promotionIdOf(line), promotion.id));
    return (isProduct(promotion) ? withAutomaticProduct : withAutomaticDeal)(cart, promotion, had, context);
  });

  const search = (among: Promotion[]) => {
    const left = [...among];
    let steps: Step[] = [];
    for (let from = 0; ; ) {
      for (const promotion of left.slice(from)) {
        const before = steps.at(-1)?.cart ?? own;
        const cart = withOffer(before, promotion);
        if (cart !== before) steps.push({ promotion, cart });
      }
      const added = steps.at(-1)?.cart ?? own;
      const cart = finish(added);
      const wrong = stepAtFault(steps, cart);
      // A free item of a punch card isn't a saving: it uses up the card.
      if (!wrong) return { cart, steps, due: billFor(added, context).due };
      // Backtrack: the steps before it stay, and the next round goes on with the offers after it.
      steps = steps.slice(0, steps.indexOf(wrong));
      from = left.indexOf(wrong.promotion);
      left.splice(from, 1);
    }
  };

  let found = search(offers);
  for (const { promotion: combo } of found.steps.filter(({ promotion }) => promotion.type === 'combo')) {
    const others = offers.filter((each) => each !== combo);
    const without = search(others);
    if (without.due < found.due) [found, offers] = [without, others];
  }
  return found.cart;
}
