import {
  applied,
  bacon,
  burger,
  coffee,
  halves,
  large,
  line,
  meal,
  onion,
  option,
  promotion,
  tea,
} from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { Company } from '@/core/model/company';
import type { ActiveOrder } from '@/core/model/order';
import { promoted } from '@/core/promotions/promotional-product';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { itemRows, orderTotals } from './order-rows';

const inWords = (order: CartLine[]) =>
  itemRows({ order, site_id: '1' }).map(({ count, title, price, points, options }) =>
    [`${count} ${title} ${points || price}`, ...options.map(({ text }) => text)].join(' '),
  );

const withBacon = line(burger, {}, option(bacon));
const offer = promoted(withBacon, promotion('offer', 'promotional_product', 10, { charge_for_modifiers: true }), 1);
const regular = { ...tea, name: 'iced TEA', variations: tea.variations?.map((each) => ({ ...each, name: 'REGULAR' })) };

test.each<[string, CartLine[], string[]]>([
  [
    'equal lines, edited or not',
    [withBacon, line(regular), line(burger, { orderItemEdited: true }, option(bacon))],
    ['2 Burger - Small $38.00 + Bacon & egg ($3.00)', '1 Iced Tea $4.00'],
  ],
  [
    'removed and swapped ingredients',
    [line(burger, {}, option(onion, { quantity: -1 }), option(bacon, { quantity: -1, swapPrice: -1.5 }))],
    ['1 Burger - Small $14.50 - Onion - Bacon & egg (-$1.50)'],
  ],
  ['promotional products with paid options', [offer, offer], ['2 Burger - Small $26.00 + Bacon & egg ($3.00)']],
  [
    'a half & half with its surcharge',
    [halves, halves],
    ['2 Half Half - Large $42.00 Pizza Burger + Bacon & egg ($1.50)'],
  ],
  ['products for points', Array(2).fill(line(coffee, { loyaltyPointsUsed: 300 })), ['2 Coffee - Small 600']],
  [
    'a combo that asks more for one of its dishes',
    applied([line(burger), line(coffee, { selectedVariation: large })], {
      ...meal,
      surcharges: [{ product_id: 9, price: 2, targets: [burger.id] }],
    }),
    ['1 Burger - Small $2.00', '1 Coffee - Large $0.00', '1 Meal $18.00'],
  ],
  [
    'an amount off, and a percentage that the totals show',
    applied(
      [line(burger)],
      promotion('five off', 'dollar_discount', -5),
      promotion('tenth', 'percentage_discount', 10),
    ),
    ['1 Burger - Small $16.00', '1 Five Off -$5.00'],
  ],
  [
    'a percentage off one dish',
    applied(
      [line(burger)],
      promotion('half', 'percentage_discount', 50, {
        application_level: 'product',
        combo_elements: meal.combo_elements?.slice(0, 1),
      }),
    ),
    ['1 Burger - Small $16.00', '1 Half -$8.00'],
  ],
])('%s', (_case, order, rows) => expect(inWords(order)).toEqual(rows));

test('a hidden option is not listed, but paid', () => {
  store.dispatch(updateTheme({ config: { menu: { hidden_keywords: ['extra'] } } }));
  expect(inWords([line(burger, {}, option(bacon, { option_set_name: 'Extras' }))])).toEqual([
    '1 Burger - Small $19.00',
  ]);
});

const delivered: Partial<ActiveOrder> = { orderType: { id: 2, type: 'delivery' }, discountAmount: 3 };

test.each<[Company['credit_application_phase'], Partial<ActiveOrder>, string]>([
  [undefined, { discountAmount: 3, rounding: 0 }, 'Credit -$3.00, '],
  ['before_delivery_fee', { ...delivered, deliveryFee: 0 }, 'Credit -$3.00, Delivery fee Free, '],
  [
    'after_delivery_fee',
    { ...delivered, deliveryFee: '5.50', percentageDiscounts: 1.6, rounding: -0.02 },
    'Delivery fee $5.50, Promotional discount -$1.60, Credit -$3.00, Rounding -$0.02, ',
  ],
])('totals with credit %s', (credit_application_phase, figures, between) => {
  const order = { subtotalPrice: 16, totalOrderPrice: 20, ...figures } as ActiveOrder;
  const rows = orderTotals(order, { credit_application_phase }).map(({ label, amount }) => `${label} ${amount}`);
  expect(rows.join(', ')).toBe(`Subtotal $16.00, ${between}Total $20.00`);
});
