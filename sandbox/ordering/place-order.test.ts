/** @jest-environment node */
import type { OrderItemRecord, OrderPayload } from '@/core/model/order';
import { ids } from '../menu';
import { Sandbox } from '../sandbox';
import { placeOrder } from './place-order';
import { largeMargherita, sampleOrder } from './sample-order';

/**
 * The scheduled cases below count from this day: 07/03/2040 is tomorrow and 05/03/2040 was
 * yesterday.
 */
const tuesdayLunch = '2040-03-06T12:30:00+11:00';

/**
 * A new sandbox for each call keeps the coins, claimed deals and orders of one case out of the
 * next. The clock must be set first, because placeOrder reads it for the time of the order.
 * Refusals are thrown straight through to the test.
 */
const order = (payload: OrderPayload, time = tuesdayLunch) => {
  const sandbox = new Sandbox('http://localhost', false);
  sandbox.clock.set(time);
  return placeOrder(sandbox, payload, sandbox.records.accounts[0]);
};

/**
 * The fields in which a case differs from the sample order.
 */
type Content = Partial<OrderPayload['order']>;

const { pizza, burgers, sides, drinks, sweets } = ids.categories;
/**
 * Starts from the sample pizza and swaps in another dish in its regular size. Since more is spread
 * last, a case can override any field. The name needn't match the menu: dishes are found by their
 * ids, and 'Dish' turns up in the refusals that the cases below expect.
 */
const item = (product_id: number, category_id: number, price: number, more: Partial<OrderItemRecord> = {}) => ({
  ...largeMargherita,
  product_id,
  category_id,
  variation_id: ids.sizes.regular,
  name: 'Dish',
  price,
  line_price: price,
  ...more,
});
/**
 * The menu numbers its options after their list, so dividing by 100 finds it: 21502 is in list
 * 215, and 20206 in 202. A quantity of -1 takes an ingredient off.
 */
const option = (id: number, price: number, quantity = 1) => ({
  id,
  modifier_list_id: Math.floor(id / 100),
  name: 'Option',
  price,
  quantity,
});
/**
 * With charge set to false, the item keeps its menu price for checkItems, while the deal decides
 * what is paid.
 */
const covered = { promotion: { id: 'pizza-pair', number: 1, charge: false } };
const inMeal = { promotion: { id: 'burger-meal', number: 1, charge: false } };
const cookie = { promotion: { id: 'coins-cookie', charge: false } };
const [cheddar, bacon, olives] = [21502, 21401, 20206];

// The totals follow from a large margherita at 27.50. A burger at 18.50 with bacon for 3.50, less
// cheddar for 1.50, makes 20.50. Two pizzas with olives are 2 * (27.50 + 3.50) = 62. Halves of
// 27.50 and 31.00 average 29.25, and 1.50 on top makes 30.75. The percentage lowers just the
// total, 27.50 - 2.75 = 24.75, whereas the line discount is already in the sub-total: 27.50 + 5 -
// 2.50 = 30. With coins and a full card, the pizza and two coffees are paid for: 27.50 + 10 =
// 37.50.
test.each<[string, Content]>([
  [
    'an added option is paid for by a removed ingredient',
    {
      items: [item(ids.cheeseburger, burgers, 18.5, { modifiers: [option(bacon, 3.5), option(cheddar, 1.5, -1)] })],
      sub_total: 20.5,
      total_price: 20.5,
    },
  ],
  [
    'an option costs more on a large pizza',
    { items: [{ ...largeMargherita, quantity: 2, modifiers: [option(olives, 3.5)] }], sub_total: 62, total_price: 62 },
  ],
  [
    'two halves cost their average, and a surcharge',
    {
      items: [
        {
          ...largeMargherita,
          product_id: undefined,
          variation_id: 0,
          price: 29.25,
          surcharges: [{ id: 901, price: 1.5 }],
          sides: [
            { ...largeMargherita, quantity: 0.5 },
            { ...largeMargherita, product_id: ids.pepperoni, price: 31, quantity: 0.5 },
          ],
        },
      ],
      sub_total: 30.75,
      total_price: 30.75,
    },
  ],
  [
    'a combo has one price',
    {
      items: [{ ...largeMargherita, quantity: 2, ...covered }],
      promotions: [{ id: 'pizza-pair', number: 1 }],
      sub_total: 52,
      total_price: 52,
    },
  ],
  [
    'a dearer choice in a combo costs extra',
    {
      items: [
        item(ids.doubleSmash, burgers, 22.5, {
          ...inMeal,
          surcharges: [{ id: 911, price: '3.00', quantity: 1, promotion: { id: 'burger-meal', number: 1 } }],
        }),
        item(ids.chips, sides, 8.5, inMeal),
        item(ids.cola, drinks, 4.5, inMeal),
      ],
      promotions: [{ id: 'burger-meal', number: 1 }],
      sub_total: 28,
      total_price: 28,
    },
  ],
  [
    'a percentage comes off the whole order',
    { promotions: [{ id: 'welcome', number: 1, price: -2.75 }], total_price: 24.75 },
  ],
  [
    'a discount comes off its own line',
    {
      items: [
        largeMargherita,
        item(ids.flatWhite, drinks, 5, { promotion: { id: 'afternoon-coffee', number: 1, charge: true } }),
      ],
      promotions: [{ id: 'afternoon-coffee', number: 1, price: -2.5 }],
      sub_total: 30,
      total_price: 30,
    },
  ],
  [
    'coins pay for a reward, and a full card for a coffee',
    {
      items: [
        largeMargherita,
        item(ids.cookie, sweets, 5.5, cookie),
        item(ids.flatWhite, drinks, 5, { quantity: 2 }),
        item(ids.flatWhite, drinks, 5, { loyalty: { id: 2 } }),
      ],
      promotion_points: 500,
      sub_total: 37.5,
      total_price: 37.5,
    },
  ],
  ['it is wanted tomorrow', { make_type: 'scheduled', make_date: '07/03/2040', make_time: '7:00am' }],
])('an order is taken when %s', (_case, content) => {
  // A refusal would throw before this, so any numeric id shows that all checks were passed.
  expect(order(sampleOrder(content))).toMatchObject({ order_id: expect.any(Number) });
});

// On the same pizza at 27.50, paying by card adds 0.33; on the holiday, 4.46 is added altogether.
test.each<[string, number, string]>([
  ['by card, with its surcharge', 27.83, tuesdayLunch],
  ['by card on a public holiday', 31.96, '2040-01-26T12:30:00+11:00'],
])('an order is paid %s', (_case, total_price, time) => {
  // The method must be one of the site's and have this same type, or checkPayment refuses it. The
  // amount repeats the total so that the two agree.
  const payment = { method_id: 2, type: 'stripe', token: 'card_visa', amount: total_price };
  expect(order({ ...sampleOrder({ total_price }), payment }, time)).toBeTruthy();
});

/**
 * The type and type_id have to change together, since placeOrder compares the kind of the one with
 * the other. checkDelivery also needs a zone of the site and an address that isn't empty.
 */
const delivery = (content: Content): OrderPayload => {
  const payload = sampleOrder({ type: 'delivery', type_id: 2, delivery_zone_id: 11, ...content });
  const delivery_details = { address: '1 Crown St', latitude: -33.88, longitude: 151.22 };
  return { ...payload, customer: { ...payload.customer, delivery_details } };
};

// Chips for 8.50 and a fee of 16.50 come to 25. A fee of 0 is less than the zone's own price and
// is refused, though 8.50 would add up without it.
test('a small delivery pays up to the minimum of its zone', () => {
  const chips = { items: [item(ids.chips, sides, 8.5)], sub_total: 8.5 };
  expect(order(delivery({ ...chips, delivery_fee: 16.5, total_price: 25 }))).toBeTruthy();
  expect(() => order(delivery({ ...chips, delivery_fee: 0, total_price: 8.5 }))).toThrow('INVALID_DELIVERY_FEE');
});

// The second column is matched as a part of the error message, which starts with the code. Where
// several refusals share a code, some cases add the beginning of the detail to tell them apart.
// The case with 9000 coins sets its total to 0 because the total is checked before the balance.
test.each<[string, string, Content]>([
  ['an unknown dish', 'INVALID_ORDER_ITEM: Dish is no longer', { items: [item(99999, pizza, 10)] }],
  ['an old price', 'INVALID_ORDER_ITEM: The price of', { items: [{ ...largeMargherita, price: 26 }] }],
  ['a sold-out dish', 'INVALID_ORDER_ITEM: Dish is sold out', { items: [item(ids.doughnut, sweets, 10.5)] }],
  [
    'breakfast at lunch',
    "INVALID_ORDER_ITEM: Breakfast isn't served",
    { items: [item(ids.eggsOnToast, ids.categories.breakfast, 15)] },
  ],
  ['a free option', 'INVALID_ORDER_ITEM', { items: [{ ...largeMargherita, modifiers: [option(olives, 0)] }] }],
  ['half a pizza', 'INVALID_ORDER_ITEM', { items: [{ ...largeMargherita, quantity: 0.5 }] }],
  ['nothing at all', 'INVALID_ORDER_ITEM', { items: [] }],
  ['a wrong total', 'INVALID_TOTAL', { total_price: 20 }],
  ['a time at night', 'INVALID_TIME', { make_type: 'scheduled', make_date: '07/03/2040', make_time: '3:00am' }],
  ['a time that has passed', 'INVALID_TIME', { make_type: 'scheduled', make_date: '05/03/2040', make_time: '1:00pm' }],
  ['more coins than there are', 'INSUFFICIENT_BALANCE', { loyalty_points: 9000, total_price: 0 }],
  ['a reward without its coins', 'INVALID_PROMOTION', { items: [item(ids.cookie, sweets, 5.5, cookie)] }],
  ['a dish that its deal leaves out', 'INVALID_PROMOTION', { items: [item(ids.tiramisu, sweets, 14, cookie)] }],
  ['a free coffee too soon', 'INVALID_PROMOTION', { items: [item(ids.flatWhite, drinks, 5, { loyalty: { id: 2 } })] }],
  ['an unknown deal', 'INVALID_PROMOTION', { promotions: [{ id: 'free-lunch', number: 1 }] }],
  ['an order type of another kind', 'INVALID_ORDER_TYPE', { type: 'delivery' }],
])('an order with %s is refused', (_case, code, content) => {
  // The call is wrapped in a function so that toThrow can catch what it throws.
  expect(() => order(sampleOrder(content))).toThrow(code);
});

// Just the clock differs from the cases that run at the default time.
test('a closed site takes no order for now', () => {
  expect(() => order(sampleOrder(), '2040-12-25T12:30:00+11:00')).toThrow('INVALID_TIME');
});
