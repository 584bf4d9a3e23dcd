import type { CartLine } from '@/core/model/cart';
import type { Category, MenuSiteEntry } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import { cartAtSite } from './cart-at-site';
import { cartEntryPrice } from './entry-price';

const perth = { id: 4, name: 'Perth' } as Site;
const sydney = { id: 1, available: true, price: 10 };
const at = (terms: Partial<MenuSiteEntry> = {}) => [sydney, { id: '4', available: true, price: 12, ...terms }];

const menu = (sites: { category?: MenuSiteEntry[]; product?: MenuSiteEntry[]; option?: MenuSiteEntry[] } = {}) =>
  [
    {
      id: 1,
      sites: sites.category ?? at(),
      products: [
        {
          id: 2,
          sites: sites.product ?? at(),
          modifiers: [{ id: 3, items: [{ id: 4, sites: sites.option ?? at() }] }],
        },
      ],
    },
  ] as Category[];

const line = (...entries: object[]) => entries as CartLine;
const pizza = { id: 2, category_id: 1, quantity: 1, sites: at() };
const olives = { id: 4, option_set_id: 3, is_modifier: true, quantity: 1, sites: at() };

test.each<[string, Category[], boolean]>([
  ['all of it is sold', menu(), true],
  [
    'it is sold out at the site that is listed first',
    menu({ product: [{ ...sydney, in_stock: false }, at()[1]] }),
    true,
  ],
  ['its category is off', menu({ category: at({ available: false }) }), false],
  ['the site never had it', menu({ product: [sydney] }), false],
  ['it is sold out', menu({ product: at({ in_stock: false }) }), false],
  ['its option is sold out', menu({ option: at({ in_stock: false }) }), false],
  ['the menu lacks it', [], false],
])('a dish where %s', (_case, categories, stays) => {
  const cart = [line(pizza, olives)];
  expect(cartAtSite(cart, perth, categories)).toEqual(stays ? cart : []);
});

test('a dish stays without an option that is sold out', () => {
  const cart = [line(pizza, { ...olives, quantity: -1 })];
  expect(cartAtSite(cart, perth, menu({ option: at({ in_stock: false }) }))).toEqual(cart);
});

test("a dish costs the site's own price, and takes its old one along only where it knows no other", () => {
  const sized = (sites: MenuSiteEntry[]) =>
    line({ ...pizza, sites, selectedVariation: 7, variations: [{ id: 7, sites }] });
  const cart = cartAtSite([sized(at()), sized([sydney])], perth, menu());
  expect(cart.map(([main]) => cartEntryPrice(main, '4', 'checkout'))).toEqual([12, 10]);
});

test('a reward stays, and a half & half while its price holds', () => {
  const reward = line({ id: 9, isLoyalty: true, uniqueDealID: 'card' });
  const paidByCard = line({ ...pizza, charge: false, uniqueDealID: 'card' });
  const halves = (price: number) => line({ halfHalf: true, price, halves: [[pizza], [pizza]] });
  expect(cartAtSite([paidByCard, reward, halves(12), halves(10)], perth, menu())).toEqual([
    paidByCard,
    reward,
    halves(12),
  ]);
});

test.each([
  ['offers stays', at(), true],
  ["doesn't offer goes, and its dish is charged again", [sydney], false],
])('a deal that the site %s', (_case, sites, stays) => {
  const covered = line({ ...pizza, charge: false, hasMatch: true, promotion_id: 8, uniqueDealID: 'deal' });
  const cart = [covered, line({ id: 8, type: 'combo', deal: true, uniqueDealID: 'deal', sites })];
  expect(cartAtSite(cart, perth, menu())).toEqual(stays ? cart : [line(pizza)]);
});
