import { type CartEntry, type CartLine, type DealStamps, isItemLine, productOf } from '@/core/model/cart';
import { hasId, type Id } from '@/core/model/id';
import { isVariation } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import { type ComboElement, discountsOneLine, type Promotion } from '@/core/model/promotion';

/** The cart lines that the customer chose for a deal's elements, by the element's index. */
export type Picks = Record<number, CartLine | undefined>;

/** The position of an entry: the index of its line in the cart, and its own within the line. */
export type Place = { line: number; entry: number };

/** The items that a deal must cover. A discount on one line has a single element, and its item is still charged. */
export function elementsOf(promotion: Promotion): ComboElement[] {
  if (!discountsOneLine(promotion)) return promotion.combo_elements ?? [];
  const { name, categories, products, modifiers, includes, excludes } = promotion;
  return [{ name, category_id: categories, product_id: products, modifiers, includes, excludes, charge: true }];
}

/** The fields of a product or an option that elements are matched by. */
type Choice = { id?: Id; category_id?: Id; option_set_id?: Id; selectedVariation?: Id; is_modifier?: boolean };

const allows = (ids: Id[] | null | undefined, id: Id | undefined) => !ids?.length || hasId(ids, id);

export function passes({ category_id, product_id, modifiers, includes, excludes }: ComboElement, choice: Choice) {
  const isChosen = (id: Id) => isVariation(choice.selectedVariation ?? '', id);
  return (
    allows(product_id, choice.id) &&
    allows(modifiers, choice.id) &&
    allows(category_id, choice.is_modifier ? choice.option_set_id : choice.category_id) &&
    !hasId(excludes, choice.id) &&
    (choice.is_modifier || ((includes ?? []).every(isChosen) && !excludes?.some(isChosen)))
  );
}

/** Whether an entry fits an element. A half & half does when exactly two entries of its halves do. */
const fits = (element: ComboElement, entry: CartEntry) =>
  'halves' in entry
    ? entry.halves.flat().filter((each) => passes(element, each as Choice)).length === 2
    : passes(element, entry);

/** Whether deals and punch cards may cover a line: not if it was bought with points or at a promotional price. */
export function canBeCovered(line: CartLine) {
  const product = productOf(line);
  return isItemLine(line) && readAmount(product?.loyaltyPointsUsed) <= 0 && (product?.promotion_price ?? null) === null;
}

export const isCovered = (entry: CartEntry) => (entry as DealStamps).hasMatch === true;

/**
 * Finds an entry of the cart for each element of a deal, or undefined where none fits. The line picked for an element
 * comes first; otherwise it is the first fitting entry that no other deal covers.
 */
export function fill(promotion: Promotion, cart: readonly CartLine[], picks: Picks = {}): (Place | undefined)[] {
  const taken: Place[] = [];
  const take = (element: ComboElement, only?: CartLine) => {
    for (let line = 0; line < cart.length; line += 1) {
      if ((only && cart[line] !== only) || !canBeCovered(cart[line])) continue;
      const isFree = (entry: number) => !taken.some((place) => place.line === line && place.entry === entry);
      const entry = cart[line].findIndex((each, at) => !isCovered(each) && fits(element, each) && isFree(at));
      if (entry < 0) continue;
      taken.push({ line, entry });
      return { line, entry };
    }
    return undefined;
  };
  const elements = elementsOf(promotion);
  const picked = elements.map((element, at) => picks[at] && take(element, picks[at]));
  return elements.map((element, at) => picked[at] ?? take(element));
}
