import { linePrice } from '@/core/cart/cart-total';
import { type CartLine, type DealEntry, dealOf, halfHalfOf, isItemLine, productOf } from '@/core/model/cart';
import { type Id, sameId } from '@/core/model/id';
import { isVariation } from '@/core/model/menu';
import { exact, readAmount, sumOf } from '@/core/model/money';
import { type DealSurcharge, type Promotion, termsAt } from '@/core/model/promotion';
import { stamped } from './deal-binding';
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

/**
 * What a combo costs with the dishes that the cart has for it so far: its price, what it asks on top for some of them, and
 * whatever of them it doesn't cover, such as extra toppings.
 */
export function comboPrice(combo: Promotion, cart: readonly CartLine[], siteId: Id | null, picks?: Picks) {
  const places = fill(combo, cart, picks);
  const lines = stamped(cart, { promotion: combo, uniqueDealID: '' }, places);
  const onTop = places.map((place, element) => {
    if (!place) return 0;
    const surcharges = surchargesFor(combo.surcharges, cart[place.line], element);
    // An option that fills an element belongs to a dish that is no part of the combo.
    const uncovered = place.entry === 0 ? linePrice(lines[place.line], siteId, 'checkout') : 0;
    return uncovered + sumOf(surcharges, ({ price, quantity }) => readAmount(price) * quantity);
  });
  return exact(readAmount(termsAt(combo, siteId)?.price) + sumOf(onTop, (amount) => amount));
}
