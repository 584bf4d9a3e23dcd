import type { MenuRow, Product } from '@/core/model/menu';
import type { HalfHalfSettings, Site } from '@/core/model/site';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { blockLook } from './block-look';
import { type BlockRow, blockRows } from './block-rows';
import type { MenuPlace } from './product-tiles';

const sites = [{ id: 3, available: true, price: 10 }];
const product = (id: number, more: Partial<Product> = {}): Product => ({
  id,
  name: `${id}`,
  category_id: 7,
  sites,
  variations: [{ id: 1, name: '', sites }],
  ...more,
});
const category: MenuRow = {
  id: 7,
  list_id: 7,
  name: 'Pizza',
  sites,
  products: [1, 2, 3, 4, 5, 6].map((id) => product(id)),
};
const halfHalf: HalfHalfSettings = { enabled: true, category_id: 7, name: 'Half &amp; half', subcategories: [] };

const place = (half_half?: HalfHalfSettings, more: Partial<MenuPlace> = {}): MenuPlace => ({
  menu: [category],
  site: { id: 3, half_half } as Site,
  siteId: '3',
  orderType: 1,
  isKiosk: false,
  ...more,
});

/** The ids of the tiles, row by row. */
const tiles = (rows: BlockRow[]) =>
  rows.flatMap(({ content }) => ('tiles' in content ? [content.tiles().map(({ id }) => id)] : []));
const half = 'half_half_prod';

const theme = (config: object) => store.dispatch(updateTheme({ config: { category: config } }));
beforeEach(() => theme({}));

test.each([
  [
    'two beside each other',
    {},
    undefined,
    [
      [1, 2],
      [3, 4],
      [5, 6],
    ],
  ],
  ['as many as the brand wants', { columns: 4, columns_7: 5 }, undefined, [[1, 2, 3, 4, 5], [6]]],
  ['as many as elsewhere, never none', { columns: 5, columns_7: -1 }, undefined, [[1, 2, 3, 4, 5], [6]]],
  ['all in one row', { horizontal_products_7: true }, undefined, [[1, 2, 3, 4, 5, 6]]],
  ['half & half first', {}, halfHalf, [[half, 1], [2, 3], [4, 5], [6]]],
  ['half & half last', { half_half_position: 'bottom' }, halfHalf, [[1, 2], [3, 4], [5, 6], [half]]],
  [
    'the limit counts half & half before the products',
    { product_limit: 4 },
    halfHalf,
    [
      [half, 1],
      [2, 3],
    ],
  ],
  ['but not behind them', { product_limit: 4, half_half_position: 'bottom' }, halfHalf, [[1, 2], [3, 4], [half]]],
  [
    'half & half of another category',
    {},
    { ...halfHalf, category_id: 8 },
    [
      [1, 2],
      [3, 4],
      [5, 6],
    ],
  ],
  [
    'half & half of another part',
    {},
    { ...halfHalf, subcategories: ['vegan'] },
    [
      [1, 2],
      [3, 4],
      [5, 6],
    ],
  ],
])('%s', (_, config, item, expected) => {
  theme(config);
  expect(tiles(blockRows(category, undefined, place(item), 390))).toEqual(expected);
});

test('only what the site sells by itself is shown', () => {
  const products = [
    product(1, { group_exclusive: true }),
    product(2, { variations: [{ id: 1, name: '', sites: [] }] }),
    product(3, { variations: [], type: 'group' }),
    product(4, { sites: [{ id: 3, available: false }] }),
  ];
  expect(tiles(blockRows({ ...category, products }, undefined, place(), 390))).toEqual([[3]]);
});

test('a limit leads to the whole list', () => {
  theme({ product_limit: 4 });
  const [{ block }] = blockRows(category, undefined, place(), 390);
  expect(block).toMatchObject({ hasMore: true, products: { length: 6 } });
  theme({ product_limit: 6 });
  expect(blockRows(category, undefined, place(), 390)[0].block.hasMore).toBe(false);
});

test('bowls to build fill the width of a kiosk', () => {
  const bowls = { ...category, slug: 'build-your-own-bowl' };
  const rows = blockRows(bowls, undefined, place(undefined, { isKiosk: true }), 1080);
  expect(tiles(rows)).toHaveLength(6);
  const { content } = rows[1];
  expect('tiles' in content && content.tiles()[0].price).toBeNull();
});

test('a group without a price of its own shows the lowest of its members', () => {
  const drinks: Product = product(9, {
    type: 'group',
    products: ['1', '2'],
    variations: [],
    sites: [{ id: 3, available: true }],
  });
  const cheaper = product(2, { variations: [{ id: 1, name: '', sites: [{ id: 3, available: true, price: '4.5' }] }] });
  const menu = [{ ...category, products: [product(1), cheaper, drinks] }];
  const rows = blockRows({ ...category, products: [drinks] }, undefined, place(undefined, { menu }), 390);
  const { content } = rows[1];
  expect('tiles' in content && content.tiles()[0].price).toBe('From $4.50');
});

test('the widths of the tiles', () => {
  theme({ product_outer_margin: 5 });
  const { layout } = blockRows(category, undefined, place(), 390)[0].block;
  expect(layout).toMatchObject({ productBox: { width: 167 }, halfHalfBox: { width: 172 }, step: 182 });
});

test("a category has the theme's styles for its id, and the others share one look", () => {
  store.dispatch(updateTheme({ elements: { menu: { category: { header: { title_text_7: ['{fontSize: 40}'] } } } } }));
  const [own, second, third] = [7, 8, 17].map((id) =>
    blockLook(blockRows({ ...category, id }, undefined, place(), 390)[0].block.lookId),
  );
  expect([own.title.fontSize, second.title.fontSize]).toEqual([40, 24]);
  expect(second).toBe(third);
});
