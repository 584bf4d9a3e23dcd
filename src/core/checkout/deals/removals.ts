import type { Removals } from '@/core/checkout/order';
import type { OrderContext } from '@/core/checkout/order-context';
import { isOrderable } from '@/core/checkout/orderable-lines';
import { type CartLine, dealOf, rewardOf } from '@/core/model/cart';
import { type Id, sameId } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import { isAutomatic, type Promotion, termsAt } from '@/core/model/promotion';
import { eligibilityRules } from '@/core/promotions/eligibility-rules';
import { isConverted, isProductOf } from '@/core/promotions/promotional-product';
import { punchCardsOf } from '@/core/promotions/punch-cards';

const idsOf = (records: { id: Id }[]) => records.map(({ id }) => id);

/**
 * Finds the automatic promotions and rewards that the customer has removed since the cart was last settled, by
 * comparing the two carts. What can't be ordered any more, or isn't offered by this store, was removed by the app.
 */
export function removalsIn(
  cart: readonly CartLine[],
  { lastSettled, keptOut }: Removals,
  context: OrderContext,
): Removals {
  const hasFewer = (isOne: (line: CartLine) => boolean) =>
    cart.filter(isOne).length < lastSettled.filter((line) => isOne(line) && isOrderable(line, context)).length;

  const here = { ...context, orderItems: cart, selectedStore: context.site.id };
  const removed = context.promotions
    .filter((promotion) => isAutomatic(promotion) && !eligibilityRules['not-here'](promotion, here))
    .filter((promotion) => hasFewer((line) => sameId(dealOf(line)?.id, promotion.id) || isProductOf(promotion)(line)));
  const lostPaidProduct = (promotion: Promotion) =>
    readAmount(termsAt(promotion, context.site.id)?.price) > 0 &&
    hasFewer((line) => isProductOf(promotion)(line) && !isConverted(line));
  const rewards = punchCardsOf(context.site).filter(({ id }) => hasFewer((line) => sameId(rewardOf(line)?.id, id)));

  return {
    lastSettled: cart,
    justRemoved: { promotions: idsOf(removed), rewards: idsOf(rewards) },
    keptOut: [...keptOut, ...idsOf(removed.filter(lostPaidProduct))],
  };
}
