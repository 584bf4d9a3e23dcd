import { type CartLine, type DealEntry, dealOf, halfHalfOf, isItemLine, productOf } from '@/core/model/cart';
import { type Id, sameId } from '@/core/model/id';
import { isVariation } from '@/core/model/menu';
import type { DealSurcharge } from '@/core/model/promotion';

/**
 * Whether a surcharge applies to a line, by size or product. A half & half has its first half's size, and both
 * products.
 */
function isTarget(line: CartLine, target: Id) {
  const dishes = (halfHalfOf(line)?.halves ?? [line]).map(productOf);
  return isVariation(dishes[0]?.selectedVariation ?? '', target) || dishes.some((dish) => sameId(dish?.id, target));
}

/** Returns a function that lists the surcharges of the cart's combos for a line. A half & half pays half of each. */
export function dealSurchargesIn(cart: readonly CartLine[]) {
  const deals = new Map<string | undefined, DealEntry>();
  for (const deal of cart.map(dealOf)) if (deal?.surcharges?.length) deals.set(deal.uniqueDealID, deal);

  return (line: CartLine): (DealSurcharge & { quantity: number })[] => {
    if (!isItemLine(line)) return [];
    const [{ uniqueDealID, combo_element_index: element }] = line;
    return (deals.get(uniqueDealID)?.surcharges ?? [])
      .filter(({ combo_element_index: only }) => sameId(only ?? element, element))
      .filter(({ targets }) => targets?.some((target) => isTarget(line, target)))
      .map((surcharge) => ({ ...surcharge, quantity: halfHalfOf(line) ? 0.5 : 1 }));
  };
}
