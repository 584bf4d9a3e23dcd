import { priceOrder } from '@/core/checkout/money/bill';
import type { Order } from '@/core/checkout/order';
import { activeOrder } from '@/core/checkout/placing/active-order';
import {
  applied,
  bacon,
  burger,
  coffee,
  deliveredTo,
  halves,
  large,
  line,
  meal,
  onion,
  option,
  pizza,
  promotion,
  type Shop,
  sampleOrder,
  shop,
  tea,
} from '@/core/fixtures/shop';
import { delivery, sampleTime } from '@/core/fixtures/time-context';
import type { CartLine, HalfHalfEntry } from '@/core/model/cart';
import type { OrderItemRecord } from '@/core/model/order';
import { promoted } from '@/core/promotions/promotional-product';
import { orderRequest } from '.';

/** As the backend receives it. */
function sent(cart: CartLine[], place?: Shop, order: Order = sampleOrder()) {
  const context = shop(place);
  return JSON.parse(JSON.stringify(orderRequest(order, context, priceOrder(cart, context, order.spend))));
}

const ride = promotion('ride', 'free_delivery', 0);

test('equal lines are one item, with their options', () => {
  const options = [option(bacon), option(onion, { quantity: -1, swapPrice: -1 })];
  const plain = line(pizza, { selectedVariation: large }, ...options);
  const edited = line(pizza, { selectedVariation: large, orderItemEdited: true }, ...options);
  const { order, payment } = sent([plain, line(burger, { notes: 'Rare' }), edited]);
  expect(order).toMatchObject({ item_count: 2, sub_total: 60, items: [{}, { name: 'Burger', notes: 'Rare' }] });
  expect(order.items[0]).toEqual({
    product_id: pizza.id,
    variation_id: large,
    category_id: pizza.category_id,
    name: 'Pizza - Large',
    price: 20,
    quantity: 2,
    notes: '',
    surcharges: [],
    modifiers: [
      { id: bacon.id, modifier_list_id: 5, name: 'Bacon & egg', price: 3, quantity: 1, modifiers: [] },
      { id: onion.id, modifier_list_id: 5, name: 'Onion', price: 1, quantity: -1, modifiers: [] },
    ],
    line_price: 44,
  });
  expect(payment).toEqual({ method_id: 2, type: 'stripe', amount: 60 });
});

test('each of two equal picks sends its own choices', () => {
  const under = (parent_index: string) => ({ parent_option_set_id: 5, parent_id: onion.id, parent_index });
  const picks = ['a', 'b'].map((parent_index) => option(onion, { parent_index }));
  const [item] = sent([line(burger, {}, ...picks, option(bacon, under('a')), option(onion, under('b')))]).order.items;
  expect(item).toMatchObject({
    modifiers: [{ modifiers: [{ id: bacon.id }] }, { modifiers: [{ id: onion.id }] }],
    line_price: 22,
  });
});

test('deals are numbered as they are met, and all that they cover names them', () => {
  const dearMeal = { ...meal, surcharges: [{ product_id: 8, price: '2', targets: [pizza.id] }] };
  const off = promotion('off', 'percentage_discount', 50, { application_level: 'product', products: [tea.id] });
  const gift = promoted(line(burger), promotion('gift', 'promotional_product', 2), 1);
  const ten = promotion('ten', 'percentage_discount', 10);
  const { order } = sent(applied([gift, halves, line(coffee), line(tea)], ten, ride, off, dearMeal));
  const discount = { id: 'off', number: 2, price: -2, name: 'off', type: 'percentage_discount', charge: true };
  expect(order.promotions).toEqual([
    { id: 'gift' },
    { id: 'meal', number: 1 },
    discount,
    { id: 'ten', number: 3, price: -2.6 },
  ]);
  const inMeal = { id: 'meal', number: 1, charge: false };
  expect(order.items).toMatchObject([
    { price: 16, line_price: 2, promotion: { id: 'gift', charge: true } },
    {
      variation_id: 0,
      price: 19.5,
      surcharges: [{ id: 8, price: '2', quantity: 0.5, promotion: { id: 'meal', number: 1 } }],
      sides: [
        { name: 'Pizza - Large', quantity: 0.5, promotion: inMeal, line_price: 10 },
        { modifiers: [{ quantity: 0.5, price: 3 }], line_price: 9.5 },
      ],
    },
    { promotion: inMeal },
    { promotion: discount },
  ]);
});

test("a half's note reaches the kitchen under the half's name", () => {
  const [main] = halves as [HalfHalfEntry];
  const [first, second] = [line(pizza, { selectedVariation: large, notes: 'No nuts, allergic' }), line(burger)];
  const noted = (...sides: CartLine[]): CartLine => [{ ...main, halves: sides }];
  const { items } = sent([noted(first, line(burger, { notes: 'Rare' })), noted(first, second), halves]).order;
  expect(items.map(({ notes }: OrderItemRecord) => notes)).toEqual([
    'Pizza: No nuts, allergic; Burger: Rare',
    'Pizza: No nuts, allergic',
    undefined,
  ]);
});

test('a scheduled delivery', () => {
  const typeData = [
    { id: 'door', name: '', valid: true, type: 'contactless_delivery_checkbox', value: true },
    { id: 'floor', name: '', valid: true, type: 'text', value: '3' },
  ];
  const place = { ...deliveredTo({ price: 4.5 }), orderType: { ...delivery, collect_data: true }, typeData };
  const { time, ...order } = sampleOrder();
  const later: Order = { ...order, time: { ...time, type: 'custom', at: sampleTime('03-04 18:30') } };
  expect(sent([line(burger)], { ...place, user: false }, later)).toMatchObject({
    customer: { id: null, delivery_details: { address: '1 Quay Street', latitude: 1, contactless: true } },
    order: {
      type: 'delivery',
      make_type: 'scheduled',
      make_date: '04/03/2026',
      make_time: '6:30pm',
      type_data: [{ id: 'floor', value: '3' }],
      delivery_zone_id: 7,
      delivery_fee: '4.50',
    },
  });
  expect(sent(applied([line(burger)], ride), place).order).toMatchObject({
    delivery_fee: 0,
    promotions: [{ id: 'ride' }],
  });
});

test('the order’s note stays behind where the store takes none', () => {
  const order = { ...sampleOrder(), notes: 'Ring the bell' };
  const notes = (accept_order_notes: boolean) =>
    sent([line(burger)], { site: { accept_order_notes } }, order).order.notes;
  expect([notes(true), notes(false)]).toEqual(['Ring the bell', '']);
});

test('a kiosk’s order is paid at its reader, unless it is free', () => {
  const order = {
    ...sampleOrder({ type: 'cash' }),
    kiosk: { nameForOrder: 'Mia van Tran', emailForReceipt: 'mia@shop.test' },
  };
  const kiosk = { kiosk: true, kioskId: 4 };
  expect(sent([line(burger)], kiosk, order)).toMatchObject({
    customer: { first_name: 'Mia', last_name: 'van Tran', email: 'mia@shop.test' },
    payment: { method_id: 2, type: 'stripe', amount: 16 },
    origin: 'kiosk',
    kiosk_id: 4,
  });
  const free = [line(burger, { charge: false })];
  expect(sent(free, kiosk, order).payment).toEqual({ method_id: 'free', type: 'free', amount: 0 });
});

test('a line without a price at the site is never sent', () => {
  expect(() => sent([line(burger)], { site: { id: 2 } })).toThrow('Burger has no price');
});

test('the order is followed with the figures that were sent', () => {
  const [order, context] = [sampleOrder({ type: 'cash', points: 103, credit: 2 }), shop(deliveredTo())];
  const bill = priceOrder(applied([line(burger)], ride), context, order.spend);
  expect(activeOrder(order, context, bill, { order_id: 9 })).toMatchObject({
    portal_id: 9,
    order: [line(burger)],
    subtotalPrice: 16,
    discountAmount: 3.03,
    deliveryFee: 0,
    rounding: -0.02,
    totalOrderPrice: 12.95,
    paymentMethod: 'cash',
  });
});
