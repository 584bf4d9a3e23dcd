import type { Category, MenuRow, Product } from '@/core/model/menu';
import {
  saveMenu,
  setCategoryRestrictions,
  setSelectedStore,
  updateCustomerOrderOptions,
  updateTheme,
} from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { chosenMainCategory, mainCategoriesOf, menuRowsOf, rowsToShow } from './rows';

const at = (id: number, more: object = {}) => ({ id, available: true, ...more });
const dish = (id: number, more: Partial<Product> = {}): Product => ({
  id,
  name: `Dish ${id}`,
  category_id: 1,
  sites: [at(3)],
  variations: [{ id: id * 10, name: '', sites: [at(3)] }],
  ...more,
});
const category = (id: number, more: Partial<Category> = {}): Category => ({
  id,
  name: `Category ${id}`,
  sites: [at(3)],
  products: [dish(id * 100)],
  ...more,
});

const outsideHours = (id: number, restrictionRule: string) =>
  setCategoryRestrictions({
    restrictionRules: { [id]: { restricted: true, restrictionRule, restrictedMessage: '' } },
    categoryRestrictions: [],
  });

const inText = (rows: MenuRow[]) =>
  rows.map(({ list_id, products }) => `${list_id}: ${products?.map(({ id }) => id).join(' ')}`);

beforeEach(() => {
  store.dispatch(setSelectedStore('3'));
  store.dispatch(setCategoryRestrictions({ restrictionRules: {}, categoryRestrictions: [] }));
  store.dispatch(
    updateCustomerOrderOptions({ ...initialState.customerOrderOptions, orderType: { id: 7, type: 'pickup' } }),
  );
});

test.each<[string, Category[], string[]]>([
  ['keeps the order of the menu', [category(2), category(1)], ['2: 200', '1: 100']],
  ['leaves out what the site lacks', [category(1, { sites: [at(4)] }), category(2)], ['2: 200']],
  ['leaves out a category the site switched off', [category(1, { sites: [at(3, { available: false })] })], []],
  ['leaves out a category without products', [category(1, { products: undefined })], []],
  [
    'needs a product with a variation, a group or more',
    [
      category(1, { products: [dish(1, { variations: [] })] }),
      category(2, { products: [dish(2, { variations: undefined, type: 'group' })] }),
      category(3, { products: [dish(3, { group_exclusive: true })] }),
    ],
    ['2: 2'],
  ],
  [
    'makes a row of each tag',
    [
      category(1, {
        subcategories: ['hot_drinks', 'cold', 'none'],
        products: [dish(1, { tags: ['cold', 'hot_drinks'] }), dish(2, { tags: ['cold'] })],
      }),
    ],
    ['1_hot_drinks: 1', '1_cold: 1 2'],
  ],
  [
    'keeps what is sold for the order type',
    [
      category(1, { sites: [at(3, { order_types: { 7: false } })] }),
      category(2, { sites: [at(3, { order_types: { 8: true } })] }),
      category(3, {
        products: [
          dish(1, { sites: [at(3, { order_types: { 7: true } })] }),
          dish(2, { sites: [at(3, { order_types: { 8: true } })] }),
          dish(3),
        ],
      }),
      category(4, { products: [dish(4, { sites: [at(3, { order_types: {} })] })] }),
    ],
    ['3: 1 3'],
  ],
])('the list %s', (_case, menu, expected) => {
  store.dispatch(saveMenu(menu));
  expect(inText(menuRowsOf(store.getState()))).toEqual(expected);
  expect(store.getState().menu).toEqual(menu);
});

test.each([
  ['hide', [2]],
  ['show', [1, 2]],
])('outside its hours the rule "%s" leaves the main categories %j', (rule, ids) => {
  store.dispatch(saveMenu([category(1), category(2)]));
  store.dispatch(outsideHours(1, rule));
  expect(mainCategoriesOf(store.getState()).map(({ id }) => id)).toEqual(ids);
});

test('a main category with nothing for the order type has no tab', () => {
  const catering = category(1, { products: [dish(1, { sites: [at(3, { order_types: { 8: true } })] })] });
  store.dispatch(saveMenu([catering, category(2)]));
  expect(mainCategoriesOf(store.getState()).map(({ id }) => id)).toEqual([2]);
});

test('the list stays the same object until something of the menu changes', () => {
  store.dispatch(saveMenu([category(1)]));
  const before = menuRowsOf(store.getState());
  store.dispatch(updateTheme({ config: {} }));
  store.dispatch(updateCustomerOrderOptions({ ...store.getState().customerOrderOptions, orderNotes: 'No onion' }));
  expect(menuRowsOf(store.getState())).toBe(before);
});

test('a chosen main category holds while the menu has it', () => {
  const categories = [category(1), category(2)];
  expect(chosenMainCategory(categories, null)?.id).toBe(1);
  expect(chosenMainCategory(categories, 2)?.id).toBe(2);
  expect(chosenMainCategory([categories[0]], 2)?.id).toBe(1);
});

test('only with their tabs do main categories part the list', () => {
  store.dispatch(saveMenu([category(1), category(2)]));
  const rows = menuRowsOf(store.getState());
  store.dispatch(updateTheme({ config: {} }));
  expect(rowsToShow(rows, category(2))).toBe(rows);
  store.dispatch(updateTheme({ config: { menu: { enable_subcategory_tabs: true } } }));
  expect(inText(rowsToShow(rows, category(2)))).toEqual(['2: 200']);
});
