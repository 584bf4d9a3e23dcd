/** @jest-environment node */
import type { Category } from '@/core/model/menu';
import { categoryRouteProps } from './message-route';

/**
 * The site's id is a number, while the tests select the store as the text "7".
 */
const site = (available: boolean) => [{ id: 7, available }];
const burger = { id: 31, category_id: 2, name: 'Burger', sites: site(true) };
const soldAway = { id: 32, category_id: 2, name: 'Bowl', sites: site(false) };
const pizza = { id: 11, category_id: 1, name: 'Pizza', sites: site(true) };
const menu: Category[] = [
  { id: 1, name: 'Pizzas', products: [pizza], sites: [] },
  { id: 2, name: 'Burgers', products: [burger, soldAway], sites: [] },
  { id: 3, name: 'Soon', sites: [] },
];
/**
 * Menu and store are handed in directly, so no state has to be prepared.
 */
const open = (props: Parameters<typeof categoryRouteProps>[0]) =>
  categoryRouteProps(props, { menu, selectedStore: '7' });

// A category named by its own key keeps that key as it came, here the text "2"; one found through
// a product takes the menu's id, the number 2. Product 31 leads to Burgers although the message
// also names category 1, and product 32 does so although the site doesn't sell it.
test.each([
  ['a category, in JSON', '{"payload_department_key":"2"}', { categoryID: '2', categoryTitle: 'Burgers' }],
  ['a category, as a record', { payload_department_key: '2' }, { categoryID: '2', payload_product_key: null }],
  ['a product before a category', { payload_department_key: 1, payload_product_key: '31' }, { categoryID: 2 }],
  ['a product that this site lacks', { payload_product_key: 32 }, { products: [burger], payload_product_key: 32 }],
  ['a category without products', { payload_department_key: 3 }, { products: [], allProducts: [] }],
])('%s opens its category', (_case, props, expected) => {
  expect(open(props)).toMatchObject(expected);
});

test('only what the site sells is listed', () => {
  expect(open({ payload_department_key: 2 })).toMatchObject({ products: [burger], allProducts: [burger, soldAway] });
});

// An unknown product doesn't fall back on the category beside it, though category 2 exists. Broken
// JSON and a JSON null both count as a message without targets.
test.each([
  ['a product that no category has', { payload_department_key: 2, payload_product_key: 99 }],
  ['an unknown category', { payload_department_key: 99 }],
  ['empty keys', { payload_department_key: '', payload_product_key: '' }],
  ['no targets', undefined],
  ['a text that is no JSON', '{oops'],
  ['a JSON null', 'null'],
])('%s opens nothing', (_case, props) => {
  expect(open(props)).toBeNull();
});
