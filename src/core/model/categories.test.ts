/*
 * Checks which categories a site shows, which rows a main category selects and how tags become
 * rows. The helpers build records that are on sale at site 12 unless a case overrides that. Ids
 * are numbers in the records but text in the queries, so the tests also cover matching ids across
 * both types.
 */
import {
  expandSubCategoriesAsCategories,
  filterCategoriesBySelectedMainCategoryId,
  filterCategoriesBySelectedStoreId,
} from './categories';
import type { Category, Product } from './menu';

const at = (...ids: (number | string)[]) => ids.map((id) => ({ id, available: true }));

const product = (id: number, change: Partial<Product> = {}): Product => ({
  id,
  name: `Product ${id}`,
  category_id: 1,
  sites: at(12),
  variations: [{ id: id * 10, name: 'Regular', sites: at(12) }],
  ...change,
});

const category = (id: number, products?: Product[], change: Partial<Category> = {}): Category => ({
  id,
  name: `Category ${id}`,
  sites: at(12),
  products,
  ...change,
});

test('a site shows the categories in which it offers something', () => {
  // The product itself is available at site 12 but its only variation isn't. That rules out the
  // plain product in category 4, while the group in category 5 needs no variation.
  const soldOut = { variations: [{ id: 1, name: 'Regular', sites: [{ id: 12, available: false }] }] };
  const menu = [
    category(1, [product(1, { sites: at(13) }), product(2)]),
    category(2),
    category(3, [product(3, { sites: at(13) })]),
    category(4, [product(4, soldOut)]),
    category(5, [product(5, { ...soldOut, type: 'group' })]),
    category(6, [product(6, { group_exclusive: true })]),
  ];
  expect(filterCategoriesBySelectedStoreId(menu, '12')).toEqual([menu[0], menu[4]]);
  // The category passes through whole, so product 1, sold only at site 13, is still in it.
  expect(filterCategoriesBySelectedStoreId(menu, '12')[0]).toBe(menu[0]);
});

test('the rows of a main category, or all before one is chosen', () => {
  // Two rows share id 1, as rows made from one category's tags do, and both must be kept.
  const menu = [category(1), category(2), category(1)];
  expect(filterCategoriesBySelectedMainCategoryId(menu, '1')).toEqual([menu[0], menu[2]]);
  expect(filterCategoriesBySelectedMainCategoryId(menu, undefined)).toEqual(menu);
});

test('subcategories become rows of their own, and the menu stays as it was', () => {
  const products = [
    product(1, { tags: ['cold'] }),
    product(2, { tags: ['hot_drinks', 'cold'] }),
    product(3, { tags: ['snack'] }),
    product(4),
  ];
  // Product 2 lands in two rows, iced stays as an empty row, and products 3 and 4 carry none of
  // these tags, so category 5 no longer shows them.
  const drinks = category(5, products, { subcategories: ['hot_drinks', 'cold', 'iced'] });
  const menu = [category(4, products), drinks, category(6, undefined, { subcategories: ['any'] })];
  const before = JSON.stringify(menu);
  const rows = expandSubCategoriesAsCategories(menu).map(({ list_id, name, subcategory, products: shown }) => ({
    list_id,
    name,
    subcategory,
    shown: shown?.map(({ id }) => id),
  }));
  expect(rows).toEqual([
    { list_id: 4, name: 'Category 4', subcategory: undefined, shown: [1, 2, 3, 4] },
    { list_id: '5_hot_drinks', name: 'Hot Drinks', subcategory: 'hot_drinks', shown: [2] },
    { list_id: '5_cold', name: 'Cold', subcategory: 'cold', shown: [1, 2] },
    { list_id: '5_iced', name: 'Iced', subcategory: 'iced', shown: [] },
    { list_id: '6_any', name: 'Any', subcategory: 'any', shown: [] },
  ]);
  expect(JSON.stringify(menu)).toBe(before);
});
