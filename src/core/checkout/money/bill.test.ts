import type { Spend } from '@/core/checkout/order';
import {
  applied,
  bacon,
  burger,
  coffee,
  costing,
  deliveredTo,
  halves,
  large,
  line,
  meal,
  option,
  pizza,
  promotion,
  type Shop,
  sampleOrder,
  shop,
} from '@/core/fixtures/shop';
import { sampleTime } from '@/core/fixtures/time-context';
import type { CartLine } from '@/core/model/cart';
import type { SiteSurcharge } from '@/core/model/site';
import { type Bill, priceOrder } from './bill';
import { mostCredit, mostPoints } from './spending-limits';

const surcharge = (amount: number, more: Partial<SiteSurcharge> = {}): SiteSurcharge => ({
  id: amount,
  name: 'Surcharge',
  amount,
  amount_type: 'percent',
  dates: [],
  payment_methods: [],
  ...more,
});
const onCards = { site: { surcharges: [surcharge(2, { payment_methods: ['2'] })] } };
const onChristmas = { site: { surcharges: [surcharge(15, { dates: ['25 december'] })] } };
const tenPercent = promotion('ten', 'percentage_discount', 10);
const dearMeal = {
  ...meal,
  surcharges: [
    { product_id: 1, price: '2', targets: [pizza.id, large] },
    { product_id: 2, price: 0.5, targets: [large], combo_element_index: 1 },
  ],
};
const raising = deliveredTo({ inflates: true, minimum_price: '30' });
const allCredit = { company: { apply_all_credit: true } };
const allCreditOnCards = { ...onCards, ...allCredit };
const flatFee = { site: { surcharges: [surcharge(1, { amount_type: 'fixed' })] }, ...allCredit };
const cash = { type: 'cash' } as const;

type Case = [name: string, cart: CartLine[], figures: Partial<Bill>, shop?: Shop, spend?: Partial<Spend>];

test.each<Case>([
  ['options and halves', [line(burger, {}, option(bacon)), halves], { subtotal: 40, total: 40 }],
  ['a promotional price', [line(burger, { promotion_price: '5' })], { total: 5 }],
  ['an amount off above the items', applied([costing(3)], promotion('five', 'dollar_discount', -5)), { total: 0 }],
  [
    'a combo: its surcharge once a line, for its element only',
    applied([line(pizza, { selectedVariation: large }), line(coffee)], dearMeal),
    { subtotal: 20, subtotalWithoutPromotions: 2, dealSurcharges: 2 },
  ],
  [
    'covered halves pay their options, their own surcharge and half of the deal’s',
    applied([halves, line(coffee)], dearMeal),
    { subtotal: 22, dealSurcharges: 1 },
  ],

  ['a percentage rounds halves up', applied([costing(101.25)], tenPercent), { percentageDiscounts: 10.13 }],
  [
    'and to even with Square',
    applied([costing(101.25)], tenPercent),
    { percentageDiscounts: 10.12, total: 91.13 },
    { company: { payment_provider: { type: 'square' } } },
  ],
  ['a percentage keeps its limit', applied([costing(80)], { ...tenPercent, amount_limit: 5 }), { total: 75 }],
  ['a percentage counts the fee', applied([costing(15)], tenPercent), { total: 18 }, deliveredTo()],

  ['no fee outside every zone', [costing(20)], { delivery: null, total: 20 }, { ...deliveredTo(), zone: undefined }],
  ['none for pickup', [costing(20)], { delivery: null, total: 20 }, { zone: deliveredTo().zone }],
  [
    'none with free delivery',
    applied([costing(20)], promotion('free', 'free_delivery', 0)),
    { delivery: { fee: 0, isFree: true }, total: 20 },
    raising,
  ],
  ['a fee rises to the minimum', [costing(20)], { total: 30 }, raising],
  ['and never falls', [costing(27)], { total: 32 }, raising],
  ['points and credit don’t raise it', [costing(20)], { total: 22 }, raising, { points: 500, credit: 3 }],

  ['a card surcharge', [costing(10)], { total: 10.2 }, onCards],
  ['not on cash', [costing(10)], { total: 10, surcharges: [] }, onCards, cash],
  ['a kiosk is a card', [costing(10.02)], { total: 10.22, rounding: 0 }, { ...onCards, kiosk: true }, cash],
  ['a surcharge of another date', [costing(10)], { total: 10 }, onChristmas],
  ['of the order’s date', [costing(10)], { total: 11.5 }, { ...onChristmas, day: sampleTime('12-25 12:00') }],
  ['while the date is unknown', [costing(10)], { total: 10 }, { ...onChristmas, day: null }],
  [
    'nothing is paid by card that credit covers',
    [costing(10)],
    { credit: 10, total: 0, surcharges: [] },
    allCreditOnCards,
  ],
  ['and the card takes the rest with its surcharge', [costing(60)], { credit: 50, total: 11.2 }, allCreditOnCards],
  ['a free dish takes no credit', [line(burger, { charge: false })], { credit: 0, total: 0 }, flatFee],
  ['surcharges go once the goods are paid', [costing(10)], { paymentType: 'free' }, onCards, { points: 1000 }],

  ['cash rounds down', [costing(10.97)], { total: 10.95, rounding: -0.02 }, {}, cash],
  ['cash rounds cents, not their halves', [costing(10.975)], { total: 11 }, {}, cash],

  ['points are cut, not rounded', [costing(0.29)], { points: 28, total: 0.01 }, {}, { points: 500 }],
  ['points first, then credit', [costing(10)], { points: 800, credit: 2, total: 0 }, {}, { points: 800, credit: 9 }],
  ['credit after the fee pays it', [costing(10)], { credit: 15, total: 0 }, deliveredTo(), { credit: 40 }],
  [
    'credit of any other phase doesn’t',
    [costing(10)],
    { credit: 10, total: 5 },
    { ...deliveredTo(), company: { credit_application_phase: undefined } },
    { credit: 40 },
  ],
  ['all credit is taken by itself', [costing(60)], { credit: 50, total: 10 }, allCredit, { credit: 1 }],
  [
    'unless a deal forbids it',
    applied([costing(60)], { ...tenPercent, can_combine_with_credit: false }),
    { credit: 0, total: 54 },
    allCredit,
  ],
])('%s', (...[, cart, figures, place, spend]) => {
  expect(priceOrder(cart, shop(place), sampleOrder(spend).spend)).toMatchObject(figures);
});

test('no more points or credit are offered than cover the order, and not the surcharge of a card', () => {
  const context = shop(onCards);
  const bill = priceOrder([costing(10)], context, sampleOrder().spend);
  expect([bill.total, mostPoints(bill, context.user), mostCredit(bill, context.user)]).toEqual([10.2, 1000, 10]);
});

test('surcharges are listed by priority, those without one first', () => {
  const surcharges = [surcharge(1, { priority: 2 }), surcharge(2, { priority: -1 }), surcharge(3), surcharge(0)];
  const bill = priceOrder([costing(100)], shop({ site: { surcharges } }), sampleOrder().spend);
  expect(bill.surcharges.map(({ total }) => total)).toEqual([3, 2, 1]);
});

test.each([
  [4.56, 0, 456, 4.56],
  [12.34, 0, 980, 7.05],
  [12.34, 1200, 0, 7.05],
])('for %d to pay and %d points in the cart: at most %d points or %d credit', (price, inCart, points, credit) => {
  const user = { id: 1, loyalty_points: '987', credit: '7.09' };
  const cart = [costing(price), line(coffee, { loyaltyPointsUsed: inCart, charge: false })];
  const bill = priceOrder(cart, shop({ user }), sampleOrder().spend);
  expect([mostPoints(bill, user), mostCredit(bill, user)]).toEqual([points, credit]);
});
