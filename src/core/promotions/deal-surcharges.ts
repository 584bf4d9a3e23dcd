import { type CartLine, type DealEntry, dealOf, halfHalfOf, isItemLine, productOf } from '@/core/model/cart';
import { type Id, sameId } from '@/core/model/id';
import { isVariation } from '@/core/model/menu';
import { readAmount, sumOf } from '@/core/model/money';
import { type DealSurcharge, type Promotion, termsAt } from '@/core/model/promotion';
import { fill, type Picks } from './deal-match';

/**
 * Whether a surcharge applies to a line, by size or product. A half & half has its first half's size, and both
 * products.
 */
function isTarget(line: CartLine, target: Id) {
  const dishes = (halfHalfOf(line)?.halves ?? [line]).map(productOf);
  return isVariation(dishes[0]?.selectedVariation ?? '', target) || dishes.some((dish) => sameId(dish?.id, target));
}

/** What a combo asks on top for a line that fills one of its elements. A half & half pays half of each surcharge. */
const surchargesFor = (surcharges: DealSurcharge[] | undefined, line: CartLine, element: number | undefined) =>
  (surcharges ?? [])
    .filter(({ combo_element_index: only }) => sameId(only ?? element, element))
    .filter(({ targets }) => targets?.some((target) => isTarget(line, target)))
    .map((surcharge) => ({ ...surcharge, quantity: halfHalfOf(line) ? 0.5 : 1 }));

/** Returns a function that lists the surcharges of the cart's combos for a line. */
export function dealSurchargesIn(cart: readonly CartLine[]) {
  const deals = new Map<string | undefined, DealEntry>();
  for (const deal of cart.map(dealOf)) if (deal?.surcharges?.length) deals.set(deal.uniqueDealID, deal);

  return (line: CartLine): (DealSurcharge & { quantity: number })[] => {
    if (!isItemLine(line)) return [];
    const [{ uniqueDealID, combo_element_index: element }] = line;
    return surchargesFor(deals.get(uniqueDealID)?.surcharges, line, element);
  };
}

/** What a combo costs with the dishes that the cart has for it so far. */
export function comboPrice(combo: Promotion, cart: readonly CartLine[], siteId: Id | null, picks?: Picks) {
  const surcharges = fill(combo, cart, picks).flatMap((place, element) =>
    place ? surchargesFor(combo.surcharges, cart[place.line], element) : [],
  );
  return (
    readAmount(termsAt(combo, siteId)?.price) + sumOf(surcharges, ({ price, quantity }) => readAmount(price) * quantity)
  );
}
