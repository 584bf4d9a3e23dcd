import type { CartModifierEntry } from '@/core/model/cart';
import { isSoldOutAt, type OptionItem } from '@/core/model/menu';
import { type Dish, defaultOf, isNested, kindOf, type ShownSet } from './dish';

// What is chosen in a dish's sets, and what each tap makes of it. No list is changed in place.

export type Options = CartModifierEntry[];

const same = (a: unknown, b: unknown) => (a ?? null) === (b ?? null);

/** Whether an entry was made in this set: under the same option and, there, for the same pick. */
export const isIn = (set: ShownSet) => (entry: CartModifierEntry) =>
  entry.option_set_id === set.id &&
  same(entry.parent_option_set_id, set.parent_option_set_id) &&
  same(entry.parent_id, set.parent_id) &&
  (!isNested(set) || same(entry.parent_index, set.parent_index));

/** Whether an entry was made in the sets that this option opened. */
export const isUnder = (option: CartModifierEntry) => (entry: CartModifierEntry) =>
  !isNested(option) &&
  entry.parent_option_set_id === option.option_set_id &&
  entry.parent_id === option.id &&
  same(entry.parent_index, option.parent_index);

/** Something that the dish comes with, and that the customer doesn't want. */
export const isRemoval = (entry: CartModifierEntry) => entry.quantity < 0;

/** One unit of an option in a set. */
export const entryOf = (
  set: ShownSet,
  item: OptionItem,
  marks: Partial<CartModifierEntry> = {},
): CartModifierEntry => ({
  ...item,
  option_set_id: set.id,
  ...(isNested(set) && {
    parent_option_set_id: set.parent_option_set_id,
    parent_id: set.parent_id,
    parent_index: set.parent_index,
  }),
  is_modifier: true,
  quantity: 1,
  ...marks,
});

/** A chosen option; the default of a swap set is part of the dish. */
export const chosenEntry = (set: ShownSet, item: OptionItem, marks?: Partial<CartModifierEntry>) =>
  entryOf(set, item, { ...marks, ...(set.swap_modifiers && item.on_by_default && { includedModifier: true }) });

/** The entries that count towards a set's limits: an ingredient taken away does, a default given up doesn't. */
export function answersIn(options: Options, set: ShownSet): Options {
  const entries = options.filter(isIn(set));
  return kindOf(set) === 'quantity' ? entries : entries.filter((entry) => !isRemoval(entry));
}

export const isFull = (options: Options, set: ShownSet) =>
  set.max_selected_modifiers > 0 && answersIn(options, set).length === set.max_selected_modifiers;

/** Whether a set has fewer answers than it asks for. One without a maximum asks for none. */
export const needsChoice = (options: Options) => (set: ShownSet) =>
  set.max_selected_modifiers >= 1 &&
  set.items.length > 0 &&
  answersIn(options, set).length < set.min_selected_modifiers;

export const chosenAs = (options: Options, set: ShownSet, item: OptionItem) =>
  answersIn(options, set).findLast(({ id }) => id === item.id);

/** Without this option and what was chosen under it. */
export function without(options: Options, option: CartModifierEntry): Options {
  const rest = options.filter((entry) => entry !== option);
  // Picks of a past order may have no names: the choices under them then go with the last one.
  const hasTwin = rest.some(
    (entry) =>
      !isNested(entry) &&
      !isRemoval(entry) &&
      entry.option_set_id === option.option_set_id &&
      entry.id === option.id &&
      same(entry.parent_index, option.parent_index),
  );
  return hasTwin ? rest : rest.filter((entry) => !isUnder(option)(entry));
}

const removalIn = (set: ShownSet) => (entry: CartModifierEntry) => isIn(set)(entry) && isRemoval(entry);

function chooseOne(options: Options, set: ShownSet, item: OptionItem): Options {
  if (chosenAs(options, set, item)) return options;
  const chosen = [...answersIn(options, set).reduce(without, options), chosenEntry(set, item)];
  const included = set.swap_modifiers && defaultOf(set);
  if (!included) return chosen;
  if (item.on_by_default) return chosen.filter((entry) => !removalIn(set)(entry));
  return chosen.some(removalIn(set)) ? chosen : [...chosen, entryOf(set, included, { quantity: -1 })];
}

function toggle(options: Options, set: ShownSet, item: OptionItem): Options {
  // An included option is in no line, so only a removal tells the kitchen to leave it out.
  const takeOut = (from: Options, entry: CartModifierEntry) => {
    const included = entry.includedModifier && set.items.find(({ id }) => id === entry.id);
    return [...without(from, entry), ...(included ? [entryOf(set, included, { quantity: -1 })] : [])];
  };
  const chosen = chosenAs(options, set, item);
  if (chosen) return takeOut(options, chosen);

  const replaces = set.max_selected_modifiers === 1;
  if (!replaces && isFull(options, set)) return options;
  const rest = replaces ? answersIn(options, set).reduce(takeOut, options) : options;
  return [...rest.filter((entry) => !(removalIn(set)(entry) && entry.id === item.id)), chosenEntry(set, item)];
}

/** A tap on an option of a single or multiple choice set. One that changes nothing answers the same list. */
export const choose = (options: Options, set: ShownSet, item: OptionItem): Options =>
  (kindOf(set) === 'single' ? chooseOne : toggle)(options, set, item);

/** One more pick of a deal's option; `name` ties the choices under it to this very pick. */
export const pick = (options: Options, set: ShownSet, item: OptionItem, name: string): Options =>
  isFull(options, set) ? options : [...options, entryOf(set, item, { parent_index: name })];

/**
 * Takes back an option whose own choices were not made. The default of a swap set returns, unless it is sold out: the
 * customer then chooses another.
 */
export function withdraw({ siteId }: Dish, options: Options, set: ShownSet, option: CartModifierEntry): Options {
  const rest = without(options, option);
  const included = set.swap_modifiers && kindOf(set) === 'single' && defaultOf(set);
  if (included)
    return isSoldOutAt(included, siteId)
      ? rest.filter((entry) => !removalIn(set)(entry))
      : chooseOne(rest, set, included);
  // The customer asked for what the dish comes with anyway, and nothing tells that they don't want it.
  return option.includedModifier ? [...rest, option] : rest;
}

/** How an option of a quantity set stands. */
export function countOf(options: Options, set: ShownSet, item: OptionItem) {
  const entries = options.filter((entry) => entry.id === item.id && isIn(set)(entry));
  const change = entries.reduce((sum, { quantity }) => sum + quantity, 0);
  const { quantity, max_selected = 0 } = item;
  return {
    entries,
    /** Against what the dish comes with. */
    change,
    count: set.ingredient_list ? (quantity ?? 0) + change : entries.length,
    itemLimitReached: quantity !== undefined && max_selected > 0 && quantity + change === max_selected,
    totalLimitReached: isFull(options, set),
  };
}

/** One unit more or less of a counted option or an ingredient, within the limits. */
export function changeCount(options: Options, set: ShownSet, item: OptionItem, by: 1 | -1): Options {
  const { entries, change, count, itemLimitReached, totalLimitReached } = countOf(options, set, item);
  const isRefused =
    by > 0 ? itemLimitReached || totalLimitReached : count === 0 || (totalLimitReached && entries.length === 0);
  if (isRefused) return options;
  const undoes = change * by < 0;
  return undoes
    ? options.filter((entry) => entry !== entries.at(-1))
    : [...options, entryOf(set, item, { quantity: by })];
}
