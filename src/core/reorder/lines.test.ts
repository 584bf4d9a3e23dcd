/*
 * Checks that records of past orders turn back into the cart lines they came from, and that
 * `matchItem` rejects what can't be ordered any more. Most tests make a round trip: `chosen`
 * builds a line, `recordOf` turns it into an order record, and matching and `linesOf` or
 * `rebuiltLines` bring it back. The long table at the end changes one thing in the record, menu or
 * site and looks at `isValid` alone. All of it shares one `context`, which doubles as the
 * `Search`.
 */
import { getItemsTotal } from '@/core/cart/cart-total';
import { dishAt } from '@/core/customise/dish';
import { halfHalfEntry } from '@/core/customise/half-half';
import { lineOf, termsOf } from '@/core/customise/line';
import { at, burger, idOf, item, product, set, site, tapped, told, usual } from '@/core/fixtures/dish';
import { pastOrder } from '@/core/fixtures/past';
import { shop } from '@/core/fixtures/shop';
import { type CartLine, halfHalfOf } from '@/core/model/cart';
import type { Category, OptionSet, Product } from '@/core/model/menu';
import type { OrderItemRecord, OrderModifierRecord } from '@/core/model/order';
import type { HalfHalfSettings } from '@/core/model/site';
import { linesOf, rebuiltLines } from './lines';
import { matchItem, type Search } from './menu-match';

/**
 * Cow is the default that another milk replaces. A plain latte therefore leaves no milk in its
 * record, and `needsRecord` must not demand one although the minimum is 1.
 */
const milk = (...others: string[]) =>
  set('Milk', 'SINGLE', [1, 1], [item('Cow', 0, usual), ...others.map((name) => item(name, 1))], {
    swap_modifiers: true,
  });
const latte = product('Latte', [milk('Oat')]);
/**
 * The minimum of 1 has no default to fall back on, so a record without any filling counts as
 * unanswered. Two ingredients are included, so Corn and two Tofu go one beyond that.
 */
const bowl = product('Bowl', [set('Fillings', 'quantity', [1, 5], [item('Corn', 2), item('Tofu', 3)])], {
  included_ingredients: 2,
});
/**
 * `category_id` has to equal the id of the one category in `menuOf`, or no half would fit.
 */
const half_half = { enabled: true, category_id: 1, name: 'Halves', surcharge: { id: 9, name: 'Halves', price: 1.5 } };

const menuOf = (...products: Product[]): Category[] => [{ id: 1, name: 'All', sites: at(), products }];
const context = shop({ site: { ...site, half_half }, menu: menuOf(burger, latte, bowl) });

/**
 * Takes the second size, so that a match on the wrong variation shows up. In `taps` a leading "-"
 * removes an option and ">" picks one under another.
 */
function chosen(dish: Product, taps: string[] = [], half = false): CartLine {
  const offered = dishAt(dish, 1);
  const choice = { variation: offered.variations[1], options: tapped(offered, taps), notes: 'Hot' };
  return lineOf(offered, choice, { ...termsOf({}, site), half });
}

const halves = (first: CartLine, second: CartLine): CartLine => [
  halfHalfEntry({ site: context.site, products: [], subcategories: null }, [first, second]),
];
/**
 * A half's record holds half the units: one Ham is stored as 0.5, and `unitsOf` doubles it back to
 * 1.
 */
const twoHalves = halves(chosen(burger, ['Ham', '-Cheese'], true), chosen(bowl, ['Corn', 'Corn'], true));

/**
 * Equal lines end up in one record with a higher quantity, so the first item is enough.
 */
const recordOf = (...cart: CartLine[]) => pastOrder(cart, context).order.items[0];
const optionsOf = ([, ...options]: CartLine) => told(options);
const inWords = (line: CartLine) => halfHalfOf(line)?.halves.map(optionsOf) ?? optionsOf(line);

test.each([
  ['a plain latte, whose included milk left no record', chosen(latte)],
  ['another milk', chosen(latte, ['Oat'])],
  ['an option twice', chosen(burger, ['Aioli', 'Aioli'])],
  ['an option that costs more on this size', chosen(burger, ['Bacon'])],
  ['a removal that pays for an extra', chosen(burger, ['Ham', '-Cheese'])],
  ['ingredients that the dish includes', chosen(bowl, ['Corn', 'Tofu', 'Tofu'])],
  ['choices under an option', chosen(burger, ['Cola>Jumbo', 'Cola>Kids'])],
  ['halves, each priced by itself', twoHalves],
])('%s comes back, a line for each unit, at the price that it had', (_, line) => {
  // The record of three equal lines has quantity 3, and `linesOf` makes a line for each unit.
  const rebuilt = rebuiltLines([matchItem(recordOf(line, line, line), context)], context.site);
  const lines = rebuilt.map((each) => each.line);
  expect(lines.map(inWords)).toEqual(Array(3).fill(inWords(line)));
  // Compares sums with a tolerance, because fractions of prices may not add up exactly.
  expect(getItemsTotal(lines, 1)).toBeCloseTo(3 * getItemsTotal([line], 1));
});

test('a record of two units of an option is two entries, charged once each', () => {
  const record = recordOf(chosen(burger, ['Egg', 'Aioli']));
  // The quantity of 2 must become two separate entries. The price on the record must have no
  // effect, since `entriesOf` prices from the set and item on today's menu.
  const modifiers = record.modifiers.map((option) => ({ ...option, quantity: 2, price: 2 }));
  const lines = linesOf(matchItem({ ...record, modifiers }, context), context.site);
  expect([inWords(lines[0]), getItemsTotal(lines, 1)]).toEqual(['Aioli Aioli', 16]);
});

const cola = recordOf(chosen(burger, ['Cola>Jumbo']));
/** The backend may tell of a choice under an option by its name alone. */
const byName = {
  ...cola,
  modifiers: cola.modifiers.map((option) => ({
    ...option,
    modifiers: option.modifiers?.map(({ id, modifier_list_id, ...named }) => named as OrderModifierRecord),
  })),
};

// Without an id, `isOf` falls back to comparing plain names, within the sets that Cola opens.
// `parent_id` shows that the choice is tied to its option again.
test('a choice under an option is found by its name', () => {
  const [line] = linesOf(matchItem(byName, context), context.site);
  expect(line).toContainEqual(expect.objectContaining({ id: idOf('Jumbo'), parent_id: idOf('Cola') }));
});

// Both sets list the same Aioli, but Dips isn't available at the site, so the entry has to carry
// the id of Sauces.
test('an option comes from the first set that offers it', () => {
  const dips = (name: string, available: boolean) =>
    set(name, 'quantity', [0, 0], [item('Aioli', 1)], { sites: at(0, { available }) });
  const menu = menuOf({ ...burger, modifiers: [dips('Dips', false), dips('Sauces', true)] });
  const [[, ...options]] = linesOf(matchItem(recordOf(chosen(burger, ['Aioli'])), { ...context, menu }), context.site);
  expect(options).toMatchObject([{ name: 'Aioli', option_set_id: idOf('Sauces') }]);
});

/**
 * Copies the set and marks the named item as out of stock, so the shared fixtures stay as they
 * are.
 */
const soldOut = (from: OptionSet, name: string): OptionSet => ({
  ...from,
  items: from.items.map((each) => (each.name === name ? { ...each, sites: at(0, { in_stock: false }) } : each)),
});
const withoutJumbo = burger.modifiers?.map((each) => soldOut(each, 'Jumbo'));
const off = at(0, { available: false });
/**
 * A menu with this one dish, changed as given. It replaces the context's whole menu.
 */
const only = (dish: Product, change: Partial<Product>) => ({ menu: menuOf({ ...dish, ...change }) });
const halving = (change: Partial<HalfHalfSettings>) => ({
  site: { ...context.site, half_half: { ...half_half, ...change } },
});
const [oat, filled, halved] = [chosen(latte, ['Oat']), chosen(bowl, ['Corn']), twoHalves].map((line) => recordOf(line));
/**
 * The size id is text here and a number in the menu, so ids must match across both types.
 */
const onSize112 = { ...halved, sides: halved.sides?.map((side) => ({ ...side, variation_id: '112' })) };
const variations = [{ id: 112, name: 'Huge', sites: at(20) }];
/**
 * Both products need size 112, since each half looks up its own variation.
 */
const size112 = { menu: menuOf({ ...burger, variations }, { ...bowl, variations }) };
/**
 * No product has the id 999, so this record can be found through `original_id` alone.
 */
const renumbered = { ...oat, product_id: 999, original_id: latte.id };

// A lost option makes an item invalid just where its set still exists and needs an answer. With
// all of the burger's sets gone, the lost Ham is simply left out and the burger stays valid,
// whereas a lost milk or a drink's size under a meal does not pass. The empty `modifiers` list
// matters as well: a record with no list at all isn't checked for unanswered sets. Excluding size
// 12 must not hit size 112, though the one id contains the other.
test.each<[string, OrderItemRecord, Partial<Search>, boolean]>([
  ['a product that is off', oat, only(latte, { sites: off }), false],
  ['a size that is gone', oat, only(latte, { variations: latte.variations?.slice(0, 1) }), false],
  ['a category that is off', oat, { menu: [{ ...context.menu[0], sites: off }] }, false],
  ['a category that isn’t served now', oat, { served: () => false }, false],
  ['a promotional product', { ...oat, promotional_product: true }, {}, false],
  ['a milk that is gone', oat, only(latte, { modifiers: [milk()] }), false],
  ['a milk that is sold out', oat, only(latte, { modifiers: [soldOut(milk('Oat'), 'Oat')] }), false],
  ['a milk that was left out and is sold out', oat, only(latte, { modifiers: [soldOut(milk('Oat'), 'Cow')] }), true],
  ['a choice under an option that is sold out', cola, only(burger, { modifiers: withoutJumbo }), false],
  ['a product that is sold out', oat, only(latte, { sites: at(0, { in_stock: false }) }), false],
  ['an extra that is gone', recordOf(chosen(burger, ['Ham'])), only(burger, { modifiers: [] }), true],
  ['a required set without an answer', { ...filled, modifiers: [] }, {}, false],
  ['a former id', renumbered, {}, false],
  ['a former id, where that counts', renumbered, { byOriginalId: true }, true],
  ['halves where there are none', halved, halving({ enabled: false }), false],
  ['halves of another category', halved, halving({ category_id: 2 }), false],
  ['halves without the tag', halved, halving({ subcategories: ['Classic'] }), false],
  ['halves on an excluded size', halved, halving({ exclude_variations: [idOf('Large')] }), false],
  [
    'halves on a size whose id holds an excluded one',
    onSize112,
    { ...size112, ...halving({ exclude_variations: [12] }) },
    true,
  ],
  ['a half that is gone', halved, { menu: menuOf(burger) }, false],
])('%s', (_, record, search, isValid) => {
  // Keys from the case replace those of the context, so a case without a `menu` or `site` runs
  // against the usual one.
  expect(matchItem(record, { ...context, ...search }).isValid).toBe(isValid);
});
