import { type Dish, defaultOf, kindOf, type ShownSet, setsUnder } from '@/core/customise/dish';
import { isHiddenSet } from '@/core/customise/hidden-sets';
import { answersIn, entryOf, needsChoice, type Options } from '@/core/customise/options';
import { plainText } from '@/core/model/character-references';
import type { OptionItem } from '@/core/model/menu';
import { configured, isExactlyTrue } from '@/core/theme';

export const visibleSets = (sets: readonly ShownSet[]) => sets.filter((set) => !isHiddenSet(set));

/**
 * Whether an option opens a set that must be answered and that the theme hides. A default may be had without an answer,
 * as it is when the sheet opens.
 */
export const needsHiddenSet = (dish: Dish, set: ShownSet, item: OptionItem) =>
  !item.on_by_default &&
  Boolean(item.modifiers?.length) &&
  setsUnder(dish, entryOf(set, item)).filter(needsChoice([])).some(isHiddenSet);

/** What an edited line holds leads its set; where the brand wants it, the default leads them all. */
export function inShownOrder(set: ShownSet, held: Options = []): ShownSet {
  const own = held.filter(({ option_set_id }) => option_set_id === set.id);
  const first = isExactlyTrue('product,sort_by_default') && defaultOf(set);
  const rank = (item: OptionItem) => (item === first ? own.length + 1 : own.filter(({ id }) => id === item.id).length);
  return own.length > 0 || first ? { ...set, items: [...set.items].sort((a, b) => rank(b) - rank(a)) } : set;
}

/** In a run of sets that each ask for one answer, only the first unanswered one stands open. */
export const waitsForPrevious = (sets: readonly ShownSet[], position: number, options: Options) =>
  position > 0 &&
  [sets[position - 1], sets[position]].every(
    (set) => set.min_selected_modifiers === 1 && answersIn(options, set).length === 0,
  );

export const scrollsSideways = (set: ShownSet) =>
  kindOf(set) === 'deal' ||
  (kindOf(set) !== 'quantity' &&
    ['product,scrollable_toggles', `product,scrollable_toggles_${set.id}`].some(isExactlyTrue));

/** How many rows the sets have: each its header, then its options. */
export const rowCount = (sets: readonly ShownSet[]) => sets.reduce((sum, { items }) => sum + 1 + items.length, 0);

/** How many options of each set are drawn where there is time for so many rows; null for a set that must wait. */
export function drawnOptions(sets: readonly ShownSet[], rows: number, isClosed: (position: number) => boolean) {
  let left = rows;
  return sets.map((set, position) => {
    if (left <= 0) return null;
    const own = Math.min(left - 1, set.items.length);
    // A closed set and a strip take little height.
    left -= 1 + (isClosed(position) ? 0 : scrollsSideways(set) ? Math.min(own, 3) : own);
    return own;
  });
}

/** What a set asks for, and how far that is answered. */
export function selectionText(set: ShownSet, count: number) {
  // -1 stands for no limit, save in a set that takes one answer.
  const hasNoLimit = set.max_selected_modifiers === -1 && kindOf(set) !== 'single';
  const least = hasNoLimit ? 0 : Math.max(0, set.min_selected_modifiers);
  const most = hasNoLimit ? 0 : set.max_selected_modifiers;
  const counted = (question: string, of: number) => (count === 0 ? question : `${count} of ${of} selected`);
  if (least === 0 && most > 0) return counted(`Choose up to ${most}`, most);
  if (least > 0 && most > 1) return least === most ? counted(`Choose ${least}`, least) : `Choose ${least} to ${most}`;
  if (least !== 0 || most !== 0) return count === 0 ? 'Choose 1' : '1 of 1 selected';
  if (count > 0) return `${count} selected`;
  return configured('product,modifier_choose_as_many_as_you_like_text', true) === true
    ? 'Choose as many as you like'
    : '';
}

/** "+ Cola", or "No Ice": something chosen under an option. */
export const choiceText = ({ name, quantity }: Options[number]) => `${quantity < 0 ? 'No' : '+'} ${plainText(name)}`;
