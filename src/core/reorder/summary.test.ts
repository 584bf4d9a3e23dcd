import { pastOrder } from '@/core/fixtures/past';
import {
  applied,
  atSite,
  bacon,
  burger,
  coffee,
  halves,
  inWords,
  line,
  meal,
  menuOf,
  onion,
  option,
  pizza,
  promotion,
  type Shop,
  shop,
  tea,
} from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { OrderHistoryEntry } from '@/core/model/order';
import { withDeal } from '@/core/promotions/apply-deal';
import { changes } from './messages';
import { orderTitle, outcomeText } from './order-texts';
import { receiptItem, receiptTotals } from './receipt';
import { summaryOf } from './summary';

const past = (cart: CartLine[]) => pastOrder(cart, shop());

/** What is struck through stands in brackets. */
function told(cart: CartLine[], today: Shop) {
  const { groups, warnings } = summaryOf(past(cart), shop(today));
  const rows = groups
    .flat()
    .map(({ label, was, amount, isGone }) =>
      isGone ? `[${label} ${amount}]` : `${label} ${was ? `[${was}] ` : ''}${amount}`,
    );
  return [...rows, ...warnings];
}

const dearer = { ...burger, variations: [{ id: 100, name: 'Small', sites: atSite(17) }] };
const loaded = line(burger, {}, option(bacon), option(onion, { quantity: -1 }));
const [changed, gone, ended] = [changes.prices, changes.products, changes.deals].map((text) => `* ${text}`);
const tenth = promotion('tenth', 'percentage_discount', 10);

const mixed = [line(pizza), line(burger), line(coffee)];
const evening = { time_restriction_rule: 'hide', time_restrictions: { daily: [{ start: '17:00', end: '22:00' }] } };
const inTheEvening = { ...tenth, sites: [{ ...tenth.sites[0], ...evening }] };

test.each<[string, CartLine[], Shop, string[]]>([
  [
    'a new price',
    [loaded, loaded],
    { menu: menuOf(dearer) },
    ['2 x Burger [$32.00] $34.00', '+ 1 x Bacon & egg $3.00', '- Onion $0.00', changed],
  ],
  [
    'a product that is gone',
    [loaded, line(tea)],
    { menu: menuOf(tea) },
    ['[Burger $16.00]', '[+ Bacon & egg $3.00]', '[- Onion $0.00]', 'Tea $4.00', gone],
  ],
  [
    'an option that is gone',
    [line(burger, {}, option(bacon))],
    { menu: menuOf({ ...burger, modifiers: [] }) },
    ['Burger $16.00', '[+ Bacon & egg $3.00]', gone],
  ],
  [
    'deals that still run',
    applied([line(burger), line(tea)], meal, tenth),
    { menu: menuOf(dearer, tea), promotions: [meal, tenth] },
    ['Burger $0.00', 'Tea $0.00', 'meal $18.00', 'tenth -10%', changed],
  ],
  [
    'a deal on the items that it covered, which need not be the first',
    withDeal(mixed, meal, 1, { 0: mixed[1] }) ?? [],
    { promotions: [meal] },
    ['Pizza - Small $12.00', 'Burger $0.00', 'Coffee - Small $0.00', 'meal $18.00'],
  ],
  [
    'a deal outside its hours',
    applied([line(burger)], tenth),
    { promotions: [inTheEvening] },
    ['Burger $16.00', ended],
  ],
  ['notes', [line(burger, { notes: 'No nuts' })], {}, ['Burger $16.00', `* ${changes.notes}`]],
  ['a deal that has ended', applied([line(burger), line(tea)], meal), {}, ['Burger $16.00', 'Tea $4.00', ended]],
  [
    'halves',
    [halves],
    { menu: menuOf(pizza, dearer), site: { half_half: { enabled: true, category_id: 1, name: '' } } },
    ['Half Half - Large - - -', 'Pizza - Large $10.00', 'Burger [$8.00] $8.50', '+ Bacon & egg $1.50', changed],
  ],
])('the summary tells of %s', (_, cart, today, rows) => expect(told(cart, today)).toEqual(rows));

test('its items go after those of the cart, with their deal', () => {
  const today = shop({ promotions: [meal] });
  const { cart } = summaryOf(past(applied([line(burger), line(coffee)], meal)), { ...today, orderItems: [halves] });
  expect(inWords(cart)).toMatch(/^Half Half - Large.* Burger.* Coffee:meal meal$/);
});

test('a receipt shows what was left out without a price, and points in place of money', () => {
  const [item] = past([loaded, loaded]).order.items;
  const { options, price } = receiptItem(item, []);
  expect([options.map(({ text }) => text), price]).toEqual([['+ Bacon & egg ($3.00)', '- Onion'], '$38.00']);
  expect(receiptItem({ ...item, promotion: { id: 1, loyalty_price: 4 } }, [])).toMatchObject({
    points: 8,
    price: undefined,
  });
  expect(receiptItem({ ...item, loyalty: { id: 1 } }, []).price).toBe('$6.00');
  const shared = receiptItem(past([halves, halves]).order.items[0], []);
  const parts = shared.options.map(({ text }) => text);
  expect([shared.price, ...parts]).toEqual(['$42.00', 'Pizza - Large', 'Burger', '+ Bacon & egg ($1.50)']);
});

test("a receipt's rows add up to the subtotal of a combo", () => {
  const entry = past(applied([line(burger), line(coffee)], meal));
  for (const { promotion } of entry.order.items) Object.assign(promotion ?? {}, { loyalty_price: 0 });
  const prices = entry.order.items.map((item) => receiptItem(item, []).price);
  const [promotions, subtotal] = receiptTotals(entry);
  expect([...prices, ...promotions, ...subtotal].join(' ')).toBe('$16.00 $5.00 Promotions -$3.00 Subtotal $18.00');
});

test('a delivery that was partly paid back', () => {
  const entry: OrderHistoryEntry = {
    ...past([loaded]),
    customer: { delivery_details: { address: '1 Australia Lane, Australia', short_address: '' } },
    payment: { status: 'partially_refunded', amount_refunded: '250' },
    order: { type: 'delivery', sub_total: '19', credit: '5', delivery_fee: '0.00', total_price: 14, items: [] },
  };
  expect([orderTitle(entry), outcomeText(entry)]).toEqual([
    'Delivery to 1 Australia Lane',
    '$14.00 - Completed - Partially Refunded',
  ]);
  expect(receiptTotals(entry).join(' ')).toBe(
    'Subtotal,$19.00 Credit,-$5.00 Delivery fee,Free Total,$14.00 Refunded,-$2.50',
  );
  const withPoints = { ...entry, order: { ...entry.order, total_price: '10.17' } };
  expect(receiptTotals(withPoints).join(' ')).toContain('Free Other charges and discounts,-$3.83 Total,$10.17');
});
