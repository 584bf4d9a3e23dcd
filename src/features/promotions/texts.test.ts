import { withCart } from '@/core/fixtures/offers';
import { applied, bacon, burger, coffee, drinks, line, meal, promotion, tea } from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { Promotion, Reward } from '@/core/model/promotion';
import { badgeOf, bannersOf } from './carousel/banners';
import { missingText, rulesText } from './deal/texts';
import { filtersOf, listed, rowOf, storeWarning } from './list/listed';

const off = (more: Partial<Promotion> = {}) => promotion('off', 'dollar_discount', -5, more);

test.each<[Partial<Promotion>, string | null]>([
  [
    { days: ['Monday'], pickup: true, minimum: '20.00' },
    '*Available on Mondays for pickup orders. $20 minimum order value.',
  ],
  [{ dates: [''], days: ['Monday', 'Tuesday', 'Friday'] }, '*Available on Mondays, Tuesdays and Fridays'],
  [{ dates: ['25 December'], days: ['Monday'] }, '*Available on 25 December'],
  [{ delivery: true }, '*Available for delivery orders.'],
  [{ minimum: 0, maximum: '15.50' }, '* $0 minimum order value. $15.5 maximum order value.'],
  [{ days: [''], pickup: true, delivery: true, minimum: '', maximum: null }, null],
])('the rules of %j', (rules, text) => {
  expect(rulesText(off(rules))).toBe(text);
});

test.each<[Promotion, string]>([
  [meal, 'Drink'],
  [off({ application_level: 'product', products: [coffee.id, tea.id] }), 'Coffee or Tea'],
  [off({ application_level: 'product', categories: [drinks] }), 'Category 2'],
  [off({ order_must_contain_item: true, order_must_contain_modifiers: [String(bacon.id)] }), 'Bacon & egg'],
])('what is missing is named (%#)', (deal, names) => {
  expect(missingText(deal, withCart([line(burger)]))).toBe(`Still missing from your order: ${names}`);
});

const once = off({ single_use_per_order: true });
const gift = promotion('gift', 'promotional_product', 0);

test.each<[string, Promotion, CartLine[], Partial<ReturnType<typeof rowOf>>, string | null]>([
  ['an amount off', off(), [], { price: '-$5.00', disabled: false }, null],
  ['a percentage', promotion('ten', 'percentage_discount', 10), [], { price: '-10%' }, null],
  ['a combo without its dishes', meal, [], { price: '$18.00', disabled: false }, null],
  ['a product', gift, [], { price: 'Free' }, null],
  [
    'too many points',
    { ...gift, sites: [{ id: 1, available: true, loyalty_price: 9000 }] },
    [],
    { price: '9000 Points', disabled: true },
    null,
  ],
  [
    'a product that was taken',
    gift,
    [line(tea, { promotion_id: 'gift' })],
    { price: null, isApplied: true },
    'Applied',
  ],
  ['a deal that was applied', once, applied([], once), { isApplied: true, isInCart: true, disabled: true }, 'Applied'],
  ['a claimed one', off({ single_use: true, claimed: true }), [], { price: null, isClaimed: true }, 'Claimed'],
])('row and banner of %s', (_, shown, cart, row, badge) => {
  expect(rowOf(shown, withCart(cart))).toMatchObject(row);
  expect(badgeOf(shown, withCart(cart))).toBe(badge);
});

test('hidden promotions and those of other stores are not listed; a claimed one has a row but no banner', () => {
  const context = withCart([], {
    promotions: [
      off({ id: 'hidden', visible: false, pickup: true }),
      off({ id: 'away', sites: [{ id: 2, available: true }] }),
      off({ id: 'claimed', claimed: true, delivery: true }),
      off({ id: 'open', pickup: true }),
    ],
  });
  const ids = (promotions: Promotion[]) => promotions.map(({ id }) => id);
  expect(filtersOf(context)).toEqual(['all_promos', 'delivery', 'pickup']);
  expect(ids(listed(context, 'all_promos'))).toEqual(['claimed', 'open']);
  expect(ids(listed(context, 'pickup'))).toEqual(['open']);
  expect(ids(bannersOf(context))).toEqual(['open']);
});

test.each<[Partial<Reward>, string | null]>([
  [{ sites: [1, 2] }, null],
  [{ sites: [2] }, '*This promotion is only available at Quay'],
  [{ type: 'points', sites: [2, 3] }, '*Points are not redeemable at your selected store'],
])('a reward %j for another store says so', (reward, warning) => {
  const context = withCart([]);
  const sites = [...context.sites, { ...context.sites[0], id: 2, name: 'Quay' }];
  expect(storeWarning({ id: 1, name: '', type: 'promotion', ...reward }, { ...context, sites })).toBe(warning);
});
