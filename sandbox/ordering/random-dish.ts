/*
 * Builds random cart lines from a menu, either one dish or two halves on a base. Both ways open
 * the dish at the site, start from its first options, let answered tap through each set, and hand
 * the result to lineOf. answered calls itself for the sets that a tapped option opens. Sold-out
 * items are left out before each pick, and the caller's dice makes the choices.
 */
import { type Dish, dishAt, kindOf, type ShownSet, setsUnder } from '@/core/customise/dish';
import { firstOptions } from '@/core/customise/first-options';
import { halfHalfEntry, halfHalfRange, productsOn } from '@/core/customise/half-half';
import { lineOf, termsOf } from '@/core/customise/line';
import { answersIn, changeCount, choose, isFull, needsChoice, type Options, pick } from '@/core/customise/options';
import type { CartLine } from '@/core/model/cart';
import { findById } from '@/core/model/id';
import { type Category, isAvailableAt, isGroup, isSoldOutAt, type Product, siteEntry } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import type { dice } from './dice';

type Dice = ReturnType<typeof dice>;

/** Answers a set as a customer may, with whatever its options open. */
function answered(dish: Dish, given: Options, set: ShownSet, dice: Dice): Options {
  const kind = kindOf(set);
  const items = set.items.filter((item) => !isSoldOutAt(item, dish.siteId));
  let options = given;
  // Up to three taps, and more while the set still needs a choice: with 0 rolled and a quantity
  // set that needs two, it runs at 0 and at -1. The check on items stops it when all are sold out.
  for (let taps = dice.below(4); (taps > 0 || needsChoice(options)(set)) && items.length > 0; taps -= 1) {
    const item = dice.oneOf(items);
    const before = options;
    // A count goes down only when the set needs nothing more, and then one time in three, so a
    // needed answer is always approached.
    if (kind === 'quantity')
      options = changeCount(options, set, item, needsChoice(options)(set) || !dice.oneIn(3) ? 1 : -1);
    else if (kind === 'deal') options = pick(options, set, item, String(dice.below(1e9)));
    else options = choose(options, set, item);
    // Finds an entry that this tap made, by identity; it relies on options being replaced rather
    // than changed in place.
    const opener = options.find((entry) => !before.includes(entry) && entry.quantity > 0);
    if (opener) {
      options = setsUnder(dish, opener).reduce((under, nested) => answered(dish, under, nested, dice), options);
    }
    // A full set ends the taps, but in a 'single' one a further tap can still change the answer.
    if (isFull(options, set) && answersIn(options, set).length > 0 && kind !== 'single') break;
  }
  return options;
}

/** A dish of the menu, with anything that its sheet would let a customer choose. */
export function randomDish(menu: readonly Category[], site: Site, dice: Dice): CartLine {
  // Leaves out products that the site limits to certain order types, as the line is made without
  // knowing the order's type.
  const products = menu
    .flatMap(({ products }) => products ?? [])
    .filter((product) => !isGroup(product) && isAvailableAt(product, site.id) && !isSoldOutAt(product, site.id))
    .filter((product) => !siteEntry(product, site.id)?.order_types);
  const dish = dishAt(dice.oneOf(products), site.id);
  const variation = dice.oneOf(dish.variations.filter((each) => !isSoldOutAt(each, site.id)));
  const options = dish.sets.reduce((chosen, set) => answered(dish, chosen, set, dice), firstOptions(dish));
  return lineOf(dish, { variation, options, notes: dice.oneIn(5) ? 'No salt' : '' }, termsOf({}, site));
}

/** Two pizzas on one base. */
export function randomHalves(menu: readonly Category[], site: Site, dice: Dice): CartLine {
  const { products = [], subcategories } = findById(menu, site.half_half?.category_id) ?? {};
  const range = halfHalfRange(products, site, { subcategories });
  // Picked once, outside half, so that both halves share it.
  const base = dice.oneOf(range.bases);
  const half = () => {
    const inStock = productsOn(range, base).filter((product: Product) => !isSoldOutAt(product, site.id));
    const dish = dishAt(dice.oneOf(inStock), site.id);
    // Each product has its own variations, so the size that fits the base is found by name.
    const variation = dish.variations.find(({ name }) => name === base.name);
    const options = dish.sets.reduce((chosen, set) => answered(dish, chosen, set, dice), firstOptions(dish));
    return lineOf(dish, { variation, options }, { ...termsOf({}, site), half: true });
  };
  return [halfHalfEntry(range, [half(), half()])];
}
