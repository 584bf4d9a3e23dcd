import type { Dish, ShownSet } from '@/core/customise/dish';
import { kindOf, setsUnder } from '@/core/customise/dish';
import { halfHalfEntry, halfHalfRange } from '@/core/customise/half-half';
import { lineOf, termsOf } from '@/core/customise/line';
import { chosenEntry, entryOf, type Options } from '@/core/customise/options';
import type { CartLine } from '@/core/model/cart';
import { findById } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import type { OrderItemRecord } from '@/core/model/order';
import type { Site } from '@/core/model/site';
import type { DishMatch, ItemMatch, OptionMatch } from './menu-match';

const times = <T>(count: number, make: (at: number) => T) => Array.from({ length: count }, (_, at) => make(at));

/** How many units of an option were chosen, below 0 for removed ones. A half's record holds half of them. */
export const unitsOf = ({ record }: OptionMatch, isHalf: boolean) =>
  Math.round(readAmount(record.quantity) * (isHalf ? 2 : 1));

/** An entry for each unit of the options, with what was chosen under it. */
function entriesOf(options: readonly OptionMatch[], sets: readonly ShownSet[], dish: Dish, isHalf: boolean): Options {
  return options.flatMap((option, at) => {
    const { offer, nested } = option;
    const set = offer && (findById(sets, offer.set.id) ?? offer.set);
    if (!set) return [];
    const option_set_name = set.name;
    const units = unitsOf(option, isHalf);
    return times(Math.abs(units), (unit) => {
      if (units < 0) return entryOf(set, offer.item, { option_set_name, quantity: -1 });
      // Two equal pizzas of a feast are told apart by name, each with its own dough.
      const pick = kindOf(set) === 'deal' && { parent_index: `${at}-${unit}` };
      const entry = chosenEntry(set, offer.item, { option_set_name, ...pick });
      return [entry, ...entriesOf(nested, setsUnder(dish, entry), dish, isHalf)];
    }).flat();
  });
}

function dishLine(match: DishMatch, site: Site, { half = false, notes }: { half?: boolean; notes?: string | null }) {
  const { dish, variation } = match;
  if (!dish || !variation) return undefined;
  const options = entriesOf(match.options, dish.nested, dish, half);
  const terms = { ...termsOf({}, site), half };
  return lineOf(dish, { variation, options, notes }, terms, { imageUri: dish.product.image || null });
}

function halvesLine(halves: DishMatch[], site: Site): CartLine | undefined {
  const [first, second] = halves.map((half) => dishLine(half, site, { half: true }));
  const { products = [], subcategories } = halves.at(-1)?.category ?? {};
  return first && second && [halfHalfEntry(halfHalfRange(products, site, { subcategories }), [first, second])];
}

/** Cart lines at today's prices, one for each unit; none if the site lacks the product or its variation. */
export const linesOf = (match: ItemMatch, site: Site, notes?: string | null): CartLine[] =>
  times(Math.max(1, readAmount(match.record.quantity)), () =>
    match.halves ? halvesLine(match.halves, site) : dishLine(match, site, { notes }),
  ).filter((line) => line !== undefined);

/** A cart line, and the item of the past order that it was made from. */
export type RebuiltLine = { line: CartLine; record: OrderItemRecord };

export const rebuiltLines = (items: readonly ItemMatch[], site: Site): RebuiltLine[] =>
  items
    .filter(({ isValid }) => isValid)
    .flatMap((match) => linesOf(match, site).map((line) => ({ line, record: match.record })));
