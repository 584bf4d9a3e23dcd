import { priceOrder } from '@/core/checkout/money/bill';
import type { Spend } from '@/core/checkout/order';
import { activeOrder } from '@/core/checkout/placing/active-order';
import {
  applied,
  burger,
  coffee,
  costing,
  deliveredTo,
  line,
  meal,
  promotion,
  type Shop,
  sampleOrder,
  shop,
} from '@/core/fixtures/shop';
import { orderTotals } from '@/core/following/order-rows';
import { sumOf } from '@/core/model/money';
import type { Promotion } from '@/core/model/promotion';
import { totalRows } from './total-rows';

const fee = { name: 'Fee', amount: 1, amount_type: 'fixed', dates: [], payment_methods: [] };
const allCredit = {
  apply_all_credit: true,
  credit_enabled: true,
  credit_application_phase: 'before_delivery_fee',
} as const;
const freeDelivery = promotion('free', 'free_delivery', 0, { can_combine_with_credit: false });

test.each<[string, Shop, Partial<Spend>, Promotion[], string]>([
  ['cash', {}, { type: 'cash' }, [], 'Rounding -$0.02'],
  ['a percentage off', {}, {}, [promotion('ten', 'percentage_discount', 10)], 'Discounts -$1.00'],
  ['surcharges of one name', { site: { surcharges: [1, 2].map((id) => ({ ...fee, id })) } }, {}, [], 'Fee $2.00'],
  ['a delivery', deliveredTo(), {}, [], 'Delivery fee $5.00'],
  ['a free one', deliveredTo(), {}, [freeDelivery], 'Delivery fee Free, {"forbidsCredit":true}'],
  [
    'points',
    {
      user: { id: 1, loyalty_points: 500 },
      company: { loyalty_enabled: true },
      site: { loyalty: [{ id: 1, type: 'points' }] },
    },
    { points: 250 },
    [],
    'Loyalty Points -$2.50',
  ],
  ['credit to spend', { user: { id: 1, credit: 4 } }, {}, [], 'Credits Apply Credits'],
  [
    'credit that is taken by itself',
    { ...deliveredTo(), user: { id: 1, credit: 4 }, company: allCredit },
    {},
    [],
    'Credit -$4.00, Delivery fee $5.00',
  ],
])('the totals with %s', (_, setting, spend, deals, rows) => {
  const context = shop({ user: false, ...setting });
  const bill = priceOrder(applied([costing(10.02)], ...deals), context, sampleOrder(spend).spend);
  const said = totalRows(context, bill).map((row) =>
    'label' in row ? `${row.label} ${row.value}` : JSON.stringify(row.freeDelivery),
  );
  expect(said.join(', ')).toBe(`Subtotal $10.02, ${rows}`);
});

const feast = promotion('feast', 'combo', 18, {
  combo_elements: meal.combo_elements,
  surcharges: [{ product_id: 9, price: '3.00', targets: [100], combo_element_index: 0 }],
});

test.each([undefined, 'before_delivery_fee', 'after_delivery_fee'] as const)(
  'at checkout and once it is placed, the rows add up to the total: credit %s',
  (credit_application_phase) => {
    const company = { ...allCredit, credit_application_phase };
    const context = shop({ ...deliveredTo(), user: { id: 1, credit: 4 }, company });
    const order = sampleOrder();
    const bill = priceOrder(applied([line(burger), line(coffee)], feast), context, order.spend);
    const placed = activeOrder(order, context, bill, { order_id: 1 });
    const amounts = [
      totalRows(context, bill).map((row) => ('value' in row ? row.value : '0')),
      orderTotals(placed, context.company).flatMap(({ amount, kind }) => (kind === 'total' ? [] : amount)),
    ];
    const sums = amounts.map((texts) => sumOf(texts, (text) => Number(text.replace('$', ''))));
    expect([bill.dealSurcharges, bill.total, ...sums]).toEqual([3, 22, 22, 22]);
  },
);
