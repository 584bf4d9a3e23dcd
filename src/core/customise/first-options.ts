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

function toPreselect(set: ShownSet): OptionItem[] {
  if (set.selection_type === 'MULTIPLE') return set.items.filter((item) => item.on_by_default);
  const startsChosen =
    set.selection_type === 'SINGLE' && [set.min_selected_modifiers, set.max_selected_modifiers].every(isOneOrOpen);
  const first = defaultOf(set) ?? set.items[0];
  return startsChosen && first ? [first] : [];
}

/** What a set has chosen before anyone taps. In the place of what is sold out the customer chooses. */
const preselected = ({ siteId }: Dish, set: ShownSet) => toPreselect(set).filter((item) => !isSoldOutAt(item, siteId));

const withChosen = (options: Options, set: ShownSet, items: readonly OptionItem[]): Options => [
  ...options,
  ...items.map((item) => chosenEntry(set, item, { option_set_name: set.name })),
];

export const firstOptions = (dish: Dish): Options =>
  dish.sets.reduce<Options>((options, set) => withChosen(options, set, preselected(dish, set)), []);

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

/** The option that a dish comes with, unless the customer has another one in its place. */
function withIncluded(dish: Dish, options: Options, set: ShownSet, included: OptionItem): Options {
  if (answersIn(options, set).length > 0) return options;
  const isGivenUp = options.some(isIn(set));
  // What took its place has left the menu.
  if (isGivenUp) return isSoldOutAt(included, dish.siteId) ? options : choose(options, set, included);
  const isChosen = preselected(dish, set).length > 0 || needsChoice(options)(set);
  return isChosen ? withChosen(options, set, [included]) : options;
}

/** Those of several options that a dish comes with and that the customer hasn't taken out. */
function withSeveralIncluded(dish: Dish, options: Options, set: ShownSet): Options {
  const own = options.filter(isIn(set));
  const missing = preselected(dish, set).filter((item) => !own.some(({ id }) => id === item.id));
  if (own.length === 0 && needsChoice(options)(set)) return withChosen(options, set, missing);
  if (!set.swap_modifiers || !defaultOf(set)) return options;
  const most = set.max_selected_modifiers;
  const room = most > 0 ? Math.max(0, most - answersIn(options, set).length) : missing.length;
  return withChosen(options, set, missing.slice(0, room));
}

/**
 * A line doesn't hold what its dish comes with, so that returns. What was only preselected doesn't, unless the set must
 * have an answer.
 */
function withUnwritten(dish: Dish, options: Options, set: ShownSet): Options {
  const included = set.swap_modifiers && defaultOf(set);
  if (included && kindOf(set) === 'single') return withIncluded(dish, options, set, included);
  if (set.selection_type === 'MULTIPLE') return withSeveralIncluded(dish, options, set);
  const isUnanswered = !options.some(isIn(set)) && needsChoice(options)(set);
  return isUnanswered ? withChosen(options, set, preselected(dish, set)) : options;
}

/** The options with which a line of the cart opens again. Left as they are, they make the same line. */
export const reopenedOptions = (dish: Dish, line: CartLine): Options =>
  dish.sets.reduce((options, set) => withUnwritten(dish, options, set), stillOffered(dish, line));
