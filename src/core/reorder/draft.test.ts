import { pastOrder } from '@/core/fixtures/past';
import {
  applied,
  bacon,
  burger,
  coffee,
  drinks,
  inWords,
  line,
  meal,
  menuOf,
  option,
  promotion,
  type Shop,
  shop,
  tea,
} from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { Customer } from '@/core/model/customer';
import type { LoyaltyScheme } from '@/core/model/loyalty';
import type { SavedCard } from '@/core/model/payment';
import type { Promotion } from '@/core/model/promotion';
import type { Site, SiteSurcharge } from '@/core/model/site';
import { noMethod } from '@/core/payments/messages';
import { initialState } from '@/core/state/app-state';
import { draftOf, isMessage } from './draft';
import { needsDetails, noCard, noPickup, noProducts, siteGone } from './messages';
import { reorderRequest } from './purchase';

const cards = [{ id: 'old', default: true }, { id: 'new', default: true }, { id: 'spare' }] as SavedCard[];
const mia: Customer = { id: 1, verified_number: '0491570156', credit: '50', cards };

/** Orders a cart, and has it again while another site is the selected one. */
function again(cart: CartLine[], today: Shop = {}) {
  const order_types = [{ id: 1, type: 'pickup' }];
  const { site, now, user, company, menu, promotions } = shop({
    user: mia,
    ...today,
    site: { order_types, ...today.site },
  });
  const state = { ...initialState, user, company, menu, promotions, sites: [site], selectedStore: '2' };
  return draftOf(pastOrder(cart, shop()), [], state, now?.unix() ?? 0);
}

function drafted(...args: Parameters<typeof again>) {
  const draft = again(...args);
  if (isMessage(draft)) throw new Error(draft.body);
  return draft;
}

const lunch = [line(burger), line(coffee), line(coffee)];
const paidBy = (...types: string[]) => ({ payment_methods: types.map((type, id) => ({ id, type })) }) as Partial<Site>;
const table = { id: 1, name: 'Table', type: 'text' };
const evenings = [{ site_id: 1, rule: 'hide', message: '', times: { daily: [{ start: '17:00', end: '22:00' }] } }];

test.each<[Shop, object]>([
  [{ site: { id: 3 } }, siteGone],
  [{ site: { order_types: [{ id: 4, type: 'other', based_on: 'pickup' }] } }, noPickup],
  [
    {
      site: {
        order_types: [
          { id: 3, type: 'pickup', collect_data: true, data: [table] },
          { id: 1, type: 'pickup' },
        ],
      },
    },
    needsDetails,
  ],
  [{ menu: shop().menu.map((category) => ({ ...category, time_restrictions: evenings })) }, noProducts],
  [{ user: { ...mia, cards: cards.slice(2) } }, noCard],
  [{ site: paidBy('eway', 'cash') }, noMethod],
])('a reorder is stopped (%#)', (today, message) => expect(again(lunch, today)).toBe(message));

const tenth = promotion('tenth', 'percentage_discount', 10);
const coffeeOff = promotion('coffee', 'percentage_discount', 20, {
  application_level: 'product',
  categories: [drinks],
});
const inTheEvening = [{ ...tenth.sites[0], time_restriction_rule: 'hide', time_restrictions: evenings[0].times }];

test.each<[string, Promotion, Partial<Promotion>, number]>([
  ['a percentage comes off', tenth, {}, 23.4],
  ['its limit doesn’t count', tenth, { amount_limit: 1 }, 23.4],
  ['a combo covers one unit of two', meal, {}, 23],
  ['a discount on coffee leaves the burger alone', coffeeOff, {}, 25],
  ['not on another day', tenth, { days: ['friday'] }, 26],
  ['not outside its hours', tenth, { sites: inTheEvening }, 26],
  ['not for delivery only', tenth, { pickup: false }, 26],
  ['not below its minimum', tenth, { minimum: 30 }, 26],
  ['not once it is used up', tenth, { single_use: true, claimed: true }, 26],
  ['a promotional product is no deal', tenth, { type: 'promotional_product' }, 26],
])('past deals: %s', (_, deal, change, total) => {
  expect(drafted(applied(lunch, deal), { promotions: [{ ...deal, ...change }] }).bill.total).toBe(total);
});

test.each([
  [7, 'Burger Coffee Coffee', 26],
  [8, 'Burger Coffee:2 Coffee Card', 21],
  [30, 'Burger Coffee:2 Coffee Card', 21],
])('with %d punches of 9, one coffee at most is free', (count, words, total) => {
  const loyalty = [{ id: 2, name: 'Card', type: 'punchcard', items: 9, categories: [drinks] }] as LoyaltyScheme[];
  const { bill } = drafted(lunch, { site: { loyalty }, user: { ...mia, punchcard: [{ id: 2, count }] } });
  expect([inWords(bill.cart), bill.total]).toEqual([words, total]);
});

test('nothing is taken off an option that a punch card makes free', () => {
  const baconOff = promotion('bacon', 'dollar_discount', -2, { application_level: 'product', modifiers: [bacon.id] });
  const cart = applied([line(burger), line(coffee, {}, option(bacon))], baconOff);
  const loyalty = [{ id: 2, name: 'Card', type: 'punchcard', items: 9, categories: [drinks] }] as LoyaltyScheme[];
  const user = { ...mia, punchcard: [{ id: 2, count: 9 }] };
  expect(drafted(cart, { promotions: [baconOff], site: { loyalty }, user }).bill.total).toBe(16);
});

test('the question names what the new order lacks', () => {
  const menu = menuOf({ ...burger, modifiers: [] }, tea);
  const { warnings } = drafted([line(burger, {}, option(bacon)), line(coffee), line(coffee), line(tea)], { menu });
  expect(warnings).toEqual(['No longer available: Bacon & egg (Burger), Coffee - Small']);
});

const surcharge = (name: string, more: Partial<SiteSurcharge>) =>
  ({ id: name, name, amount: '10', amount_type: 'percent', dates: [], payment_methods: [], ...more }) as SiteSurcharge;
const surcharges = [
  surcharge('Holiday', { dates: ['2 March'] }),
  surcharge('First method', { payment_methods: ['0'] }),
];

test.each([
  [['stripe', 'square'], 'square', 26],
  [['eway', 'tyro', 'stripe'], 'stripe', 26],
  [['tyro', 'eway'], 'tyro', 28.6],
])('of %j, %s is paid, with its own surcharge alone and no credit', (types, type, amount) => {
  const draft = drafted(lunch, { site: { ...paidBy(...types), surcharges }, company: { apply_all_credit: true } });
  expect(reorderRequest(draft).payment).toEqual({ method_id: types.indexOf(type), type, amount });
  expect(draft.card.id).toBe('new');
});

test('an order that costs nothing needs no provider', () => {
  const all = promotion('all', 'percentage_discount', 100);
  const draft = drafted(applied(lunch, all), { promotions: [all], site: paidBy('cash') });
  expect(reorderRequest(draft).payment).toEqual({ method_id: 'free', type: 'free', amount: 0 });
});

test('the request has its subtotal after the discount, and neither notes nor nested options', () => {
  const withBacon = line(burger, { notes: 'Rare' }, option(bacon));
  const request = reorderRequest(drafted(applied([withBacon, withBacon], tenth), { promotions: [tenth] }));
  expect(Object.keys(request)).toEqual(['site_id', 'customer', 'order', 'payment']);
  expect(request.order).toEqual({
    notes: '',
    type: 'pickup',
    reorder: true,
    make_type: 'asap',
    sub_total: 34.2,
    total_price: 34.2,
    loyalty_points: 0,
    credits: 0,
    promotion_points: 0,
    item_count: 1,
    items: [expect.not.objectContaining({ notes: expect.anything() })],
    promotions: [{ id: 'tenth', number: 1, price: -3.8 }],
  });
  expect(request.order.items[0].modifiers).toEqual([expect.not.objectContaining({ modifiers: [] })]);
});
