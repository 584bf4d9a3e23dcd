import type { OptionItem, OptionSet, Product, Variation } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import { type Dish, dishAt, kindOf, setsUnder } from './dish';
import { firstOptions } from './first-options';
import { changeCount, choose, type Options, pick } from './options';

// For tests: dishes in a few words, and taps on them by name.

export const site = { id: 1, ingredient_swapping: true, accept_product_notes: true } as Site;

export const at = (price = 0, more = {}) => [{ id: 1, available: true, price, ...more }];

const ids = new Map<string, number>();
export const idOf = (name: string) => ids.get(name) ?? (ids.set(name, ids.size + 1).get(name) as number);

export const item = (name: string, price = 0, more: Partial<OptionItem> = {}): OptionItem => ({
  id: idOf(name),
  name,
  sites: at(price),
  ...more,
});

export const usual = { on_by_default: true };

export const set = (
  name: string,
  selection_type: string,
  [min_selected_modifiers, max_selected_modifiers]: [number, number],
  items: OptionItem[],
  more: Partial<OptionSet> = {},
): OptionSet => ({
  id: idOf(name),
  name,
  selection_type,
  min_selected_modifiers,
  max_selected_modifiers,
  items,
  sites: at(),
  ...more,
});

export const size = (name: string, price: number): Variation => ({ id: idOf(name), name, sites: at(price) });

export const product = (name: string, modifiers: OptionSet[], more: Partial<Product> = {}): Product => ({
  id: idOf(name),
  name,
  category_id: 1,
  sites: at(),
  variations: [size('Small', 10), size('Large', 14)],
  modifiers,
  ...more,
});

const opens = { modifiers: [idOf('Cup')] };
const large = { price_overrides: [{ target: idOf('Large'), price: 3 }] };

/** One set of every kind. */
export const burger = product('Burger', [
  set('Bun', 'SINGLE', [1, 1], [item('Rye', 2, opens), item('White', 0.8, { ...usual, ...opens }), item('Wrap', 1)], {
    swap_modifiers: true,
  }),
  set('Salad', 'MULTIPLE', [0, 2], [item('Lettuce', 0.5, usual), item('Tomato', 0.5), item('Beetroot', 1)], {
    swap_modifiers: true,
  }),
  set(
    'Extras',
    'MULTIPLE',
    [0, 2],
    [item('Egg', 1, usual), item('Bacon', 0, { sites: at(2, large) }), item('Ham', 1.5)],
  ),
  set('Inside', 'QUANTITY', [0, 0], [item('Cheese', 0.6, { quantity: 2, max_selected: 3 })], { ingredient_list: true }),
  set('Dips', 'quantity', [-1, -1], [item('Aioli', 1)]),
  set('Drinks', 'quantity', [0, 2], [item('Cola', 3, opens), item('Water', 2)]),
  set('Cup', 'SINGLE', [1, 1], [item('Kids'), item('Jumbo', 1.5)], { parent_items: [1] }),
]);

/** "Ham" taps an option, "-Cheese" takes one away, "Cola>Jumbo" goes on in the sets that Cola opens. */
export function tapped(dish: Dish, taps: string[], from: Options = firstOptions(dish)): Options {
  const tapIn = (sets: Dish['sets'], options: Options, [tap, ...next]: string[]): Options => {
    const name = tap.replace('-', '');
    const set = sets.find(({ items }) => items.some((each) => each.name === name));
    const option = set?.items.find((each) => each.name === name);
    if (!set || !option) throw new Error(`${name} isn't offered`);
    const kind = kindOf(set);
    if (kind === 'quantity') return changeCount(options, set, option, tap === name ? 1 : -1);
    const after = kind === 'deal' ? pick(options, set, option, pickName()) : choose(options, set, option);
    const parent = after.findLast((entry) => entry.name === name && entry.quantity > 0);
    return parent && next.length > 0 ? tapIn(setsUnder(dish, parent), after, next) : after;
  };
  return taps.reduce((options, tap) => tapIn(dish.sets, options, tap.split('>')), from);
}

let picks = 0;
const pickName = () => `pick ${++picks}`;

export const burgerDish = dishAt(burger, site.id);

/** "White* -Lettuce Ham": a star marks what is included, a minus a removal. */
export const told = (options: readonly Pick<Options[number], 'name' | 'quantity' | 'includedModifier'>[]) =>
  options.map((each) => `${each.quantity < 0 ? '-' : ''}${each.name}${each.includedModifier ? '*' : ''}`).join(' ');
