/*
 * Checks what cart rows say and that their totals add up to the bill's subtotal. Carts built from
 * fixtures are grouped, turned into row texts and flattened by `said` for comparison. The theme in
 * the store affects hidden options and plus signs, so it is reset before each test.
 */
import { priceOrder } from '@/core/checkout/money/bill';
import {
  applied,
  bacon,
  burger,
  coffee,
  drinks,
  halves,
  large,
  line,
  meal,
  onion,
  option,
  pizza,
  promotion,
  sampleOrder,
  shop,
} from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import { groupCart } from '@/core/model/cart-rows';
import { sumOf } from '@/core/model/money';
import { withRewards } from '@/core/promotions/punch-cards';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { rowText } from './row-text';

/**
 * The whole cart goes along with each row, because surcharges and a combo's saving depend on the
 * other lines.
 */
const rowsOf = (cart: CartLine[]) => groupCart(cart).map((row) => rowText(row, cart, 1));

/**
 * One array for each row: count and title, the price object, then the detail texts. Totals and
 * detail kinds are left out.
 */
const said = (cart: CartLine[]) =>
  rowsOf(cart).map(({ count, title, price, details }) => [
    `${count} ${title}`,
    price,
    ...details.map(({ text }) => text),
  ]);

/**
 * The burger's 16 and the option's 3 make 19, so three equal lines come to $57.00.
 */
const withBacon = line(burger, {}, option(bacon));
/**
 * Points are per unit: two of these make one row of 1000.
 */
const forPoints = line(coffee, { loyaltyPointsUsed: 500 });
/**
 * A negative quantity marks an option as left out, and its swap price goes into the row: 16 and -1
 * make $15.00.
 */
const noOnion = (swapPrice?: number) => option(onion, { quantity: -1, swapPrice });

beforeEach(() => store.dispatch(updateTheme({ config: {} })));

// Only the last row is compared, which for the two discounts is the deal's own. In a half & half
// each option counts by half, so the bacon's 3 shows as $1.50.
test.each<[string, CartLine[], unknown[]]>([
  ['equal lines', [withBacon, withBacon, withBacon], ['3 Burger', { text: '$57.00' }, '+ Bacon & Egg ($3.00)']],
  ['what is left out', [line(burger, {}, noOnion())], ['1 Burger', { text: '$16.00' }, '- Onion']],
  ['a swap', [line(burger, {}, noOnion(-1))], ['1 Burger', { text: '$15.00' }, '- Onion (-$1.00)']],
  ['a size', [line(pizza, { selectedVariation: large })], ['1 Pizza - Large', { text: '$20.00' }]],
  ['points', [forPoints, forPoints], ['2 Coffee - Small', { points: 1000 }]],
  [
    'a gift',
    [line(burger, { type: 'promotional_product', promotion_price: 0 })],
    ['1 Burger', { free: true, struck: '$16.00' }],
  ],
  ['a lower price', [line(burger, { promotion_price: '9' })], ['1 Burger', { text: '$9.00', struck: '$16.00' }]],
  [
    'halves',
    [halves],
    ['1 Half Half - Large', { text: '$21.00' }, 'Pizza', 'Burger', '+ Bacon & Egg ($1.50)', '+ Halves ($1.50)'],
  ],
  ['a percentage', applied([withBacon], promotion('ten', 'percentage_discount', 10)), ['1 Ten', { text: '-10%' }]],
  ['an amount off', applied([withBacon], promotion('five', 'dollar_discount', -5)), ['1 Five', { text: '-$5.00' }]],
])('the row of %s', (_, cart, row) => expect(said(cart).at(-1)).toEqual(row));

test("a combo's row shows what it takes off, so that the rows add up to the subtotal", () => {
  // Adds 2 to the burger's row, which becomes 16 + 3 + 2 = 21.
  const surcharges = [{ product_id: 9, name: 'big one', price: 2, targets: [burger.id] }];
  const cart = applied([withBacon, line(coffee), halves], { ...meal, surcharges });
  expect(said(cart)).toContainEqual(['1 Burger', { text: '$21.00' }, '+ Bacon & Egg ($3.00)', '+ Big One ($2.00)']);
  // The dishes keep their own prices, so the combo's row is negative and carries the $3.00 it
  // takes off.
  expect(said(cart).at(-1)).toEqual(['1 Meal', { text: '-$3.00' }]);
  expect(sumOf(rowsOf(cart), ({ total }) => total)).toBe(priceOrder(cart, shop(), sampleOrder().spend).subtotal);
});

test("a punch card's free dish costs nothing in its row, but for its options", () => {
  const card = { id: 'card', name: 'Coffee', type: 'punchcard', items: 1, categories: [drinks] };
  const order = [line(coffee, {}, option(bacon)), line(coffee)];
  // Builds the same rewarded order with the card charging for options or not. The first coffee
  // lists at 8, of which the option is 3, so its row shows either free or $3.00.
  const rewarded = (charge_for_modifiers: boolean) =>
    withRewards(order, { ...card, charge_for_modifiers }, { id: 1 }, { most: 1 });
  expect(said(rewarded(false))[0].slice(0, 2)).toEqual(['1 Coffee - Small', { free: true, struck: '$8.00' }]);
  const cart = rewarded(true);
  expect(said(cart)[0].slice(0, 2)).toEqual(['1 Coffee - Small', { text: '$3.00', struck: '$8.00' }]);
  expect(sumOf(rowsOf(cart), ({ total }) => total)).toBe(priceOrder(cart, shop(), sampleOrder().spend).subtotal);
});

test('a hidden choice still counts in the price', () => {
  store.dispatch(
    updateTheme({ config: { menu: { hidden_keywords: ['extra'] }, checkout: { hide_modifier_plus_sign: true } } }),
  );
  // 16 + 3 + 1 gives $20.00, although the option from 'Extras' isn't listed. The space before
  // 'Onion' is the one that otherwise follows the plus sign.
  const cart = [line(burger, {}, option(bacon, { option_set_name: 'Extras' }), option(onion))];
  expect(said(cart)).toEqual([['1 Burger', { text: '$20.00' }, ' Onion ($1.00)']]);
});
