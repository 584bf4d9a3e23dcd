import { at, burger, idOf, product, site, size, tapped } from '@/core/fixtures/dish';
import type { CartLine } from '@/core/model/cart';
import type { Category } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import { dishAt } from './dish';
import { firstBase, halfHalfEntry, halfHalfRange, halvesOn, modifiersText, productsOn } from './half-half';
import { lineOf } from './line';

const smallOnly = product('Plain', [], {
  tags: ['Vegan'],
  variations: [size('Small', 8), { ...size('Large', 9), sites: at(9, { available: false }) }],
});
const notSoldHere = product('Giant', [], { sites: at(0, { available: false }), variations: [size('Family', 20)] });
const soldOut = product('Salami', [], { sites: at(0, { in_stock: false }) });
const others = [product('Group', [], { type: 'group' }), product('Hidden', [], { group_exclusive: true })];
const products = [notSoldHere, soldOut, burger, smallOnly, ...others];
const menu = [{ products }] as Category[];
const siteWith = (half_half: object) => ({ ...site, half_half }) as Site;
const names = (records: { name: string }[]) => records.map(({ name }) => name).join(' ');

const half = (of: typeof burger, taps: string[], size = 0) => {
  const dish = dishAt(of, 1);
  const choice = { variation: dish.variations[size], options: tapped(dish, taps) };
  return lineOf(dish, choice, { half: true, swapping: true });
};

test.each([
  [{}, {}, 'Small Large', 'Burger Plain'],
  [{ exclude_variations: [String(idOf('Small'))] }, {}, 'Large', 'Burger'],
  [{ subcategories: ['Vegan', 'Hot'] }, { subcategories: ['Other'] }, 'Small', 'Plain'],
  [{}, { includes: [idOf('Large'), idOf('Small')] }, 'Large Small', 'Burger'],
  [{}, { excludes: [idOf('Burger')] }, 'Small', 'Plain'],
])('a site with %j and an offer of %j has the bases %s', (settings, offer, bases, onFirst) => {
  const range = halfHalfRange(products, siteWith(settings), offer);
  expect([names(range.bases), names(productsOn(range, firstBase(range, [])))]).toEqual([bases, onFirst]);
});

test('a new base prices the halves anew, and drops those that can’t be had on it', () => {
  const range = halfHalfRange(products, siteWith({ surcharge: { id: 9, name: 'Halves', price: 1 } }));
  const [small, large] = range.bases;
  const swapped = half(burger, ['Egg', 'Bacon', 'Wrap', '-Cheese'], 1);
  expect(halvesOn(range, large, [half(smallOnly, []), half(soldOut, []), swapped], menu)).toEqual([swapped]);

  const halves = halvesOn(range, small, [swapped, half(smallOnly, [])], menu) as [CartLine, CartLine];
  expect(halfHalfEntry(range, halves)).toMatchObject({
    name: 'Half Half - Small',
    price: expect.closeTo((10 + 2 + 1 - 0.8 - 0.6 + 8) / 2),
    subtotalPrice: 9,
    surcharges: [{ id: 9, name: 'Halves', price: 1 }],
  });
});

test('a line opens as it is while any product has the base of its first half, sold out or not', () => {
  const largeOnly = product('Calzone', [], { variations: [size('Large', 12)] });
  const opened = (...offered: (typeof burger)[]) => {
    const halves = [half(soldOut, []), half(smallOnly, [])];
    const range = halfHalfRange(offered, siteWith({}), {}, halves);
    const base = firstBase(range, halves);
    return [base?.name, ...halvesOn(range, base, halves, menu).map(([{ name }]) => name)].join(' ');
  };
  expect([opened(largeOnly, soldOut), opened(largeOnly)]).toEqual(['Small Salami Plain', 'Large']);
});

test('the first dish gives the sizes though it isn’t sold here itself', () => {
  const gone = { ...burger, sites: at(0, { available: false }) };
  const largeOnly = product('Calzone', [], { variations: [size('Large', 12)] });
  const others = product('Ham', [], { variations: burger.variations });
  expect(names(halfHalfRange([gone, largeOnly, others], siteWith({})).bases)).toBe('Small Large');
});

test('a new half & half begins on a base that is in stock', () => {
  const [small, large] = burger.variations ?? [];
  const gone = { ...small, sites: at(10, { in_stock: false }) };
  const range = halfHalfRange([{ ...burger, variations: [gone, large] }], siteWith({}));
  expect(firstBase(range, [])?.name).toBe('Large');
});

test('a half tells its options in a few words', () => {
  expect(modifiersText(half(burger, ['Egg', 'Aioli', '-Cheese', 'Aioli']))).toBe('+2 Aioli, No Cheese');
});
