import type { MenuSiteEntry } from '@/core/model/menu';
import { setTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { type DisplayedRecord, lowestPrice, menuDisplayPrice, type PricePlace } from './display-price';

const at = (price: number | string | undefined, available = true): MenuSiteEntry[] => [{ id: 4, available, price }];
const variation = (id: number | string, sites: MenuSiteEntry[], on_by_default = false) => ({
  id,
  name: '',
  sites,
  on_by_default,
});
const set = (min: number, price: number, more: object = {}) => ({
  id: 1,
  name: '',
  min_selected_modifiers: min,
  max_selected_modifiers: 0,
  selection_type: 'SINGLE',
  sites: [],
  items: [{ id: 1, name: '', on_by_default: true, sites: at(price) }],
  ...more,
});

const pizza: DisplayedRecord = {
  sites: at(3),
  variations: [variation(1, at(20, false), true), variation(2, at('12')), variation('3,4', at(15), true)],
};
const crust = set(1, 0.5);
const sized = { variations: [variation(1, at('0.00'))], modifiers: [set(0, 1), set(1, 8)] };
const group: DisplayedRecord = { sites: at(9), variations: [] };

type Case = [name: string, product: DisplayedRecord, place: PricePlace, price: number | null, choice?: object];

beforeEach(() => store.dispatch(setTheme({})));

test.each<Case>([
  ['the default variation on offer', pizza, 'category-block', 15],
  ['the first one on offer', { variations: pizza.variations?.slice(0, 2) }, 'category-block', 12],
  ['no variation on offer', { variations: [variation(1, at(20, false))], sites: at(3) }, 'category-block', null],
  ['a required choice beside the dish’s own price', { ...pizza, modifiers: [crust] }, 'category-block', 15],
  ['a size that is a required choice', sized, 'category-block', 8],
  ['a record without variations', group, 'category-block', 9],
  ['a record without a price', { sites: at(undefined) }, 'category-block', null],
  ['a record of another site', { sites: [{ id: 5, available: true, price: 1 }] }, 'category-block', null],

  ['a row of a group ignores what is on offer', pizza, 'group-row', 20],

  ['a promotion on its own variations', pizza, 'product-items', 15, { includes: [4, 2], excludes: [] }],
  ['a promotion without some variations', pizza, 'product-items', 12, { excludes: [1, 3] }],
  ['a promotion without any variation', pizza, 'product-items', 3, { excludes: [1, 2, 3] }],

  ['an option of the cart', { sites: at(1.5), modifiers: [7] }, 'upsell-condition', 1.5],
])('%s', (...[, product, place, price, choice]) => {
  expect(menuDisplayPrice(product, '4', place, choice)).toBe(price);
});

const least = (prices: number[], more: object = {}) => ({
  ...set(1, 0),
  max_selected_modifiers: 1,
  sites: at(undefined),
  items: prices.map((price, id) => ({ id, name: '', sites: at(price) })),
  ...more,
});

/** Three dips, the first kind for 0.5 and the second for 2. */
const counted = (limits: [object, object]) => {
  const dips = least([0.5, 2], { selection_type: 'quantity', min_selected_modifiers: 3, max_selected_modifiers: 6 });
  return { ...dips, items: dips.items.map((dip, at) => ({ ...dip, ...limits[at] })) };
};

test.each<[string, Parameters<typeof lowestPrice>[0], number | null]>([
  ['the cheapest variation on offer', pizza, 12],
  ['with the cheapest answer to what is asked', { ...pizza, modifiers: [least([3, 0.5, 2])] }, 12.5],
  ['without what can be left out', { ...pizza, modifiers: [least([3], { min_selected_modifiers: 0 })] }, 12],
  ['without what the dish includes', { ...pizza, included_ingredients: 1, modifiers: [least([3])] }, 12],
  ['with the cheapest answer several times', { ...pizza, modifiers: [counted([{}, {}])] }, 13.5],
  [
    'with each answer up to its own limit',
    { ...pizza, modifiers: [counted([{ quantity: 0, max_selected: 2 }, {}])] },
    15,
  ],
  ['of a size that is a required choice', { ...sized, modifiers: [least([10, 8, 14])] }, 8],
  ['of a dish without variations', group, 9],
  ['of a dish that can’t be had', { variations: [variation(1, at(20, false))], sites: at(3) }, null],
])('the lowest price: %s', (_name, product, price) => expect(lowestPrice(product, '4')).toBe(price));

test('prices with the options chosen from the start', () => {
  store.dispatch(setTheme({ config: { category: { product_price_plus_modifiers: true } } }));
  const extras = [set(1, 2), set(0, 0), set(0, 5, { ingredient_list: true })];
  expect(menuDisplayPrice({ ...pizza, modifiers: extras }, '4', 'category-block')).toBe(17);
  expect(menuDisplayPrice(group, '4', 'category-block')).toBeNull();
});

test('a brand that shows no prices where products are chosen', () => {
  store.dispatch(setTheme({ config: { hide_product_item_price: true } }));
  expect(menuDisplayPrice(pizza, '4', 'product-items')).toBeNull();
  expect(menuDisplayPrice(pizza, '4', 'category-block')).toBe(15);
});
