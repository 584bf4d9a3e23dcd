import {
  applied,
  bacon,
  burger,
  coffee,
  deliveredTo,
  halves,
  line,
  meal,
  menuOf,
  option,
  promotion,
  type Shop,
  sampleOrder,
  shop,
} from '@/core/fixtures/shop';
import { pickup } from '@/core/fixtures/time-context';
import type { CartLine } from '@/core/model/cart';
import type { Promotion } from '@/core/model/promotion';
import { priceOrder } from './money/bill';
import type { Spend } from './order';
import { validateOrder } from './validate-order';

const deal = (more: Partial<Promotion>) => promotion('Five', 'dollar_discount', -5, more);
const ride = promotion('Ride', 'free_delivery', 0);
const dineIn = { ...pickup, name: 'Dine in', collect_data: true, data: [{ id: 1, name: 'Table', type: 'text' }] };
const ticking = { ...dineIn, data: [{ id: 1, name: 'Cutlery', type: 'checkbox' }] };
const from20 = deliveredTo({ minimum_price: 20 });
const raising = deliveredTo({ minimum_price: 20, inflates: true });

function found(deals: Promotion[], place?: Shop, spend?: Partial<Spend>) {
  const [order, context] = [sampleOrder(spend), shop(place)];
  return validateOrder(order, context, priceOrder(applied([line(burger)], ...deals), context, order.spend))?.message;
}

test.each<[string, Promotion[], string | undefined, Shop?, Partial<Spend>?]>([
  ['details are missing', [], 'Dine in details required', { orderType: dineIn }],
  ['a tick box lacks nothing', [], undefined, { orderType: ticking }],
  ['no zone, before any deal', [deal({ minimum: 99 })], 'Delivery unavailable', { ...from20, zone: undefined }],
  ['limits that hold', [deal({ minimum: '16', minimum_scope: 'sub_total', maximum: 11 })], undefined],
  ['empty limits', [deal({ minimum: '', maximum: null, days: [''] })], undefined],
  ['the total is after the deal', [deal({ minimum: 16 })], 'Order total minimum'],
  ['the subtotal before it', [deal({ maximum: 15, maximum_scope: 'sub_total' })], 'Subtotal maximum'],
  ['the later check wins', [deal({ minimum: 99, pickup: false })], 'Pickup is not allowed for this order'],
  ['pickup only', [deal({ delivery: false })], 'Delivery is not allowed for this order', deliveredTo()],
  ['alone', [deal({ can_combine: false }), deal({ id: 2 })], 'Unable to place your order'],
  ['without credit', [deal({ can_combine_with_credit: false })], 'Unable to place your order', {}, { credit: 1 }],
  ['free delivery means nothing to a pickup', [deal({ can_combine: false }), { ...ride, days: ['Friday'] }], undefined],
  ['the fee counts towards the zone’s minimum', [], undefined, from20],
  ['points count against it', [], '$20 order minimum', from20, { points: 200 }],
  [
    'unless the site says otherwise',
    [],
    undefined,
    { ...from20, site: { delivery: { minimum_includes_discounts: false } } },
    { points: 200 },
  ],
  ['a raised fee is the minimum', [promotion('Ten', 'percentage_discount', 50)], undefined, raising],
  ['but not when it is taken off', [ride], '$20 order minimum', raising],
])('%s', (...[, deals, title, place, spend]) => {
  expect(found(deals, place, spend)?.title).toBe(title);
});

test('a subtotal minimum says that combos don’t count, where the cart has one', () => {
  const order = (cart: CartLine[]) =>
    validateOrder(sampleOrder(), shop(), priceOrder(cart, shop(), sampleOrder().spend))?.message.body;
  const from30 = deal({ minimum: 30, minimum_scope: 'sub_total' });
  expect(order(applied([line(burger)], from30))).toMatch(/subtotal value of \$30\.$/);
  expect(order(applied([line(burger), line(coffee)], meal, from30))).toMatch(
    /\$30, and combos don't count towards it\.$/,
  );
});

test('a refused deal is called by its name as it is meant', () => {
  expect(found([deal({ name: 'Burger &amp; chips', minimum: 99 })])?.body).toMatch(/^The Burger & chips promotion/);
});

test('a wrong day names the days of every deal', () => {
  const deals = [
    deal({ days: ['monday', 'Friday'], dates: [''] }),
    deal({ days: ['Monday'], dates: ['1 May', '2 May'], minimum: 99 }),
  ];
  expect(found(deals)?.body).toContain('only valid on Friday, 1 May and 2 May.\n\nRemove');
});

test('a time that was moved must be confirmed first', () => {
  const { time, spend } = sampleOrder();
  const about = (confirmed: boolean) =>
    validateOrder({ time: { ...time, adjusted: true, confirmed } }, shop(), priceOrder([], shop(), spend))?.about;
  expect([about(false), about(true)]).toEqual(['time', undefined]);
});

test('an option that sold out since it was chosen is named, and one that is left out doesn’t matter', () => {
  const sites = [{ id: 1, available: true, price: 3, in_stock: false }];
  const menu = menuOf({
    ...burger,
    modifiers: burger.modifiers?.map((set) => ({ ...set, items: [{ ...bacon, sites }] })),
  });
  const [context, order] = [shop({ menu }), sampleOrder()];
  const titleFor = (quantity: number, of = line(burger, {}, option(bacon, { quantity }))) =>
    validateOrder(order, context, priceOrder([of], context, order.spend))?.message.title;
  expect([titleFor(1), titleFor(-1), titleFor(1, halves)]).toEqual([
    'Bacon & egg is sold out',
    undefined,
    'Bacon & egg is sold out',
  ]);
});
