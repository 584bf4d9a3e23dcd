import {
  applied,
  atSite,
  bacon,
  burger,
  coffee,
  drinks,
  halves,
  line,
  meal,
  menuOf,
  option,
  promotion,
  type Shop,
  shop,
} from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { Product } from '@/core/model/menu';
import { converted, promoted } from '@/core/promotions/promotional-product';
import { orderableLines } from './orderable-lines';

const changed = (change: Partial<Product>): Shop => ({ menu: menuOf({ ...burger, ...change }) });
const onSmall = (price: number) => [{ ...atSite(3)[0], price_overrides: [{ target: 100, price }] }];
const notForPickup = [{ id: 1, available: true, order_types: { 1: false } }];
const gift = promotion('gift', 'promotional_product', 0, { single_use: true });
const free = promoted(line(burger), gift, 1);

test.each<[string, CartLine, boolean, Shop?]>([
  ['a dish as the menu has it', line(burger, {}, option(bacon)), true],
  ['moved to another category', line(burger), true, changed({ category_id: drinks })],
  ['off the menu', line(burger), false, { menu: [] }],
  ['sold out', line(burger), false, changed({ sites: [{ id: 1, available: true, in_stock: false }] })],
  ['at another price', line(burger), false, changed({ variations: [{ id: 100, name: '', sites: atSite(17) }] })],
  ['at the same as text', line(burger), true, changed({ variations: [{ id: 100, name: '', sites: atSite('16.00') }] })],
  ['with an option at another price', line(burger, {}, option(bacon, { sites: atSite(2) })), false],
  ['with an option that this size makes dearer now', line(burger, {}, option(bacon, { sites: onSmall(2) })), false],
  ['with an option that is gone', line(burger, {}, option(bacon)), false, changed({ modifiers: [] })],
  ['not for this order type', line(burger, { sites: notForPickup }), false],
  ['nor its category', line(burger), false, { menu: menuOf(burger).map((each) => ({ ...each, sites: notForPickup })) }],
  ['halves, which the menu doesn’t know', halves, true, { menu: [] }],
  [
    'halves, one of which has sold out',
    halves,
    false,
    changed({ sites: [{ id: 1, available: true, in_stock: false }] }),
  ],
  ['halves at the price of another site', [{ ...halves[0], price: 19.49 }] as CartLine, false],
  ['a promotional product', free, true, { promotions: [gift] }],
  ['whose promotion is gone', free, false],
  ['for single use, of a guest', free, false, { promotions: [gift], user: false }],
  ['for all of the customer’s points', line(burger, { loyaltyPointsUsed: 5000 }), true],
  ['for more', line(burger, { loyaltyPointsUsed: 5001 }), false],
])('%s', (...[, item, stays, place]) => {
  expect(orderableLines([item], shop(place))).toEqual({ cart: stays ? [item] : [], removed: !stays });
});

test('the customer’s own items outlive their promotions', () => {
  const own = [line(burger), line(coffee), line(coffee, { notes: 'Hot' })];
  const cart = applied([own[0], own[1], converted(own[2], gift, 1)], meal);
  expect(orderableLines(cart, shop())).toEqual({ cart: own, removed: false });
});
