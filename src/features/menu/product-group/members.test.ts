import type { Category, Product, Variation } from '@/core/model/menu';
import { groupRows } from './members';

const sites = [{ id: 3, available: true, price: 5 }];
const variation = (id: Variation['id'], more: object = {}) => ({ id, name: '', sites, ...more });
const product = (id: number, more: Partial<Product> = {}): Product => ({
  id,
  name: '',
  category_id: 1,
  sites,
  variations: [variation(id * 10)],
  ...more,
});
const category = (id: number, products: Product[], available = true): Category => ({
  id,
  name: '',
  products,
  sites: [{ id: 3, available }],
});
const group = product(1, { type: 'group', products: ['8', '3', '2', '4', '5', '6', '7'], variations: [] });
const menu = [
  category(1, [
    product(2, { group_exclusive: true }),
    product(3, { variations: [variation('8,9'), variation(30)] }),
    product(4, { sites: [{ id: 3, available: false }] }),
    product(5, { variations: [variation(50, { sites: [] })] }),
  ]),
  category(2, [product(6)], false),
  category(3, [product(7, { type: 'group', variations: [] }), product(8)]),
];

test.each([
  ['what the site offers, in the order of the menu', {}, [2, 3, 7, 8]],
  ['only what an upsell offers too', { upsellProducts: [product(8), product(4)] }, [8]],
  ['without some products, or their only variation', { excludes: ['2', 80] }, [3, 7]],
  ['only with the variations that are asked for', { includes: [9] }, [3, 7]],
])('%s', (_, offer, ids) => {
  expect(groupRows(group, { products: [], ...offer }, menu, '3').map(({ id }) => id)).toEqual(ids);
});

test('an offer brings its own records', () => {
  const own = { ...product(8), name: 'Its own' };
  expect(groupRows(group, { products: [own] }, menu, '3')).toContain(own);
});
