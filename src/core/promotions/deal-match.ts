import { weakMapMemoize } from 'reselect';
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

/** How many elements can have a place of their own, given the places that fit each. */
function placeable(fitting: readonly Place[][]): number {
  const holders = new Map<Place, number>();
  // Whoever holds a place makes room if another one fits. Each place is asked for once, so a big combo takes no time.
  const findPlace = (element: number, asked: Set<Place>): boolean =>
    fitting[element].some((place) => {
      if (asked.has(place)) return false;
      asked.add(place);
      const holder = holders.get(place);
      if (holder !== undefined && !findPlace(holder, asked)) return false;
      holders.set(place, element);
      return true;
    });
  return fitting.filter((_, element) => findPlace(element, new Set())).length;
}

/** A place for as many elements as can have one: each takes the first that doesn't rob the elements after it. */
function assign([own, ...others]: readonly Place[][]): (Place | undefined)[] {
  if (!own) return [];
  const without = (taken: Place) => others.map((places) => places.filter((place) => place !== taken));
  const most = placeable([own, ...others]);
  // A further dish comes before a further option of the same dish.
  const firstOfLines = own.filter(({ line }, at) => line !== own[at - 1]?.line);
  const place = [...firstOfLines, ...own].find((each) => placeable(without(each)) + 1 === most);
  return [place, ...assign(place ? without(place) : others)];
}

/**
 * Which entries of a line fit which elements of a deal, by their positions. Checkout asks this of the same lines over
 * and over, and no line or promotion is ever changed in place.
 */
const fitsIn = weakMapMemoize((promotion: Promotion, line: CartLine): { element: number; entry: number }[] => {
  if (!canBeCovered(line)) return [];
  const elements = elementsOf(promotion);
  return line.flatMap((each: CartEntry, entry) =>
    isCovered(each) ? [] : elements.flatMap((wanted, element) => (fits(wanted, each) ? { element, entry } : [])),
  );
});

/**
 * Finds an entry of the cart for each element of a deal, or undefined where none fits. The line picked for an element
 * comes first; otherwise it is the first fitting entry that no other deal covers and no other element needs.
 */
export function fill(promotion: Promotion, cart: readonly CartLine[], picks: Picks = {}): (Place | undefined)[] {
  const fitting = elementsOf(promotion).map((): Place[] => []);
  cart.forEach((entries, line) => {
    const places = entries.map((_, entry) => ({ line, entry }));
    for (const { element, entry } of fitsIn(promotion, entries)) fitting[element].push(places[entry]);
  });
  const picked = assign(fitting.map((places, at) => places.filter(({ line }) => cart[line] === picks[at])));
  const left = fitting.map((places, at) => (picked[at] ? [] : places.filter((place) => !picked.includes(place))));
  return assign(left).map((place, at) => picked[at] ?? place);
}
