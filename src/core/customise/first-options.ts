import { defaultVariation } from '@/core/cart/display-price';
import type { CartLine, CartModifierEntry } from '@/core/model/cart';
import { isSoldOutAt, type OptionItem } from '@/core/model/menu';
import { type Dish, defaultOf, isNested, kindOf, type ShownSet, setsUnder } from './dish';
import { answersIn, choose, chosenEntry, entryOf, isIn, isRemoval, needsChoice, type Options } from './options';

// What is chosen when a sheet opens.

/** The usual size, or the first one in stock. */
export function firstVariation({ variations, siteId }: Dish) {
  const inStock = variations.filter((variation) => !isSoldOutAt(variation, siteId));
  return defaultVariation(inStock.length > 0 ? inStock : variations);
}

const isOneOrOpen = (limit: number) => limit === 1 || limit === -1;

function usualOptions(set: ShownSet): OptionItem[] {
  if (set.selection_type === 'MULTIPLE') return set.items.filter((item) => item.on_by_default);
  const startsChosen =
    set.selection_type === 'SINGLE' && [set.min_selected_modifiers, set.max_selected_modifiers].every(isOneOrOpen);
  const first = defaultOf(set) ?? set.items[0];
  return startsChosen && first ? [first] : [];
}

/** What a set has chosen before anyone taps. In the place of what is sold out the customer chooses. */
const defaultsOf = ({ siteId }: Dish, set: ShownSet) => usualOptions(set).filter((item) => !isSoldOutAt(item, siteId));

const defaultEntry = (set: ShownSet, item: OptionItem) => chosenEntry(set, item, { option_set_name: set.name });

export const firstOptions = (dish: Dish): Options =>
  dish.sets.flatMap((set) => defaultsOf(dish, set).map((item) => defaultEntry(set, item)));

/** An entry of a line as the menu has its option now, without what prices and deals have left on it. */
function renewed(entry: CartModifierEntry, sets: readonly ShownSet[]): CartModifierEntry[] {
  const set = sets.find((each) => isIn(each)(entry));
  const item = set?.items.find(({ id }) => id === entry.id);
  if (!set || !item) return [];
  const { option_set_name, parent_index, quantity, includedModifier } = entry;
  return [
    entryOf(set, item, {
      ...(option_set_name !== undefined && { option_set_name }),
      ...(parent_index && { parent_index }),
      quantity,
      ...(includedModifier && { includedModifier }),
    }),
  ];
}

/** The line's options that are still on offer, and whose parents are. */
function stillOffered(dish: Dish, [, ...entries]: CartLine): Options {
  const parents = entries.flatMap((entry) => (isNested(entry) || isRemoval(entry) ? [] : renewed(entry, dish.sets)));
  const sets = [...dish.sets, ...parents.flatMap((option) => setsUnder(dish, option))];
  return entries.flatMap((entry) => renewed(entry, sets));
}

/** A line holds no included defaults, so they return; no other default does, unless the set can't do without. */
function withDefaults(dish: Dish, options: Options, set: ShownSet): Options {
  const defaults = defaultsOf(dish, set);
  const own = options.filter(isIn(set));
  const included = set.swap_modifiers && defaultOf(set);
  const add = (to: Options, item: OptionItem) => [...to, defaultEntry(set, item)];

  if (included && kindOf(set) === 'single') {
    if (answersIn(options, set).length > 0) return options;
    // What took the default's place has left the menu.
    if (own.length > 0) return isSoldOutAt(included, dish.siteId) ? options : choose(options, set, included);
    return defaults.length > 0 || needsChoice(options)(set) ? add(options, included) : options;
  }
  if (set.selection_type !== 'MULTIPLE') {
    return own.length === 0 && needsChoice(options)(set) ? defaults.reduce(add, options) : options;
  }
  const missing = defaults.filter((item) => !own.some(({ id }) => id === item.id));
  if (set.min_selected_modifiers > 0 && own.length === 0) return missing.reduce(add, options);
  if (!included) return options;
  const most = set.max_selected_modifiers;
  const room = most > 0 ? Math.max(0, most - answersIn(options, set).length) : missing.length;
  return missing.slice(0, room).reduce(add, options);
}

/** The options with which a line of the cart opens again. Left as they are, they make the same line. */
export const reopenedOptions = (dish: Dish, line: CartLine): Options =>
  dish.sets.reduce((options, set) => withDefaults(dish, options, set), stillOffered(dish, line));
