/** @jest-environment node */
import { brokenRules } from '@/core/checkout/deals/rules';
import { priceOrder } from '@/core/checkout/money/bill';
import { orderableLines } from '@/core/checkout/orderable-lines';
import { type OrderRequest, orderRequest } from '@/core/checkout/request';
import { settle } from '@/core/checkout/settle';
import { type CartLine, productOf } from '@/core/model/cart';
import { draftOf, isMessage } from '@/core/reorder/draft';
import { reorderRequest } from '@/core/reorder/purchase';
import { initialState } from '@/core/state/app-state';
import type { Order } from '../records/order';
import { Sandbox } from '../sandbox';
import { placeOrder } from './place-order';
import { randomOrder } from './random-order';

const sandbox = new Sandbox('http://localhost', false);
sandbox.clock.set('2031-03-04T12:30:00+11:00');

const dishes = (cart: CartLine[]) =>
  cart
    .flatMap((line) => (productOf(line) ? `${productOf(line)?.id}/${productOf(line)?.selectedVariation}` : []))
    .sort();

function check(seed: number) {
  const size = { lines: 1 + (seed % 7), automatic: seed % 9, chosen: seed % 4 };
  const { order, context, items, cart: first } = randomOrder(sandbox, seed, size);
  const cartOnMenu = orderableLines(first, context).cart;
  const { cart, bill, ...rested } = settle(order, context, cartOnMenu);

  const again = settle(rested, context, cart);
  expect(again.cart).toBe(cart);
  expect(again.spend).toBe(rested.spend);
  expect(orderableLines(cart, context).removed).toBe(false);
  expect(priceOrder([...cart].reverse(), context, rested.spend).total).toBe(bill.total);
  expect(brokenRules(context, bill).filter(({ promotion }) => promotion.automatic)).toEqual([]);

  const withoutPromotions = { ...context, promotions: [], user: false as const };
  const own = orderableLines(cart, withoutPromotions).cart;
  expect(dishes(own)).toEqual(dishes(orderableLines(items, context).cart));
  if (own.length === 0) return;

  const records = { ...sandbox.records, promotions: context.promotions, orders: [] as Order[] };
  const send = (request: OrderRequest, idempotency_key: string) => {
    const payment = { ...request.payment, token: 'card_visa' };
    const account = JSON.parse(JSON.stringify(records.accounts[0]));
    const received = JSON.parse(JSON.stringify({ ...request, payment, idempotency_key }));
    placeOrder(Object.assign(Object.create(sandbox), { records }), received, account);
  };
  send(orderRequest(order, context, bill), 'first');

  const { company, user, menu, promotions, site } = context;
  const state = { ...initialState, company, user, menu, promotions, sites: [site] };
  const { entry } = records.orders[0];
  const draft = draftOf(entry, [], state, sandbox.clock.seconds());
  if (isMessage(draft)) expect(entry.order.items.filter((item) => !item.promotional_product)).toEqual([]);
  else send(reorderRequest(draft), 'again');
}

test('random orders come to rest, keep the customer’s items, and are taken at their total, also a second time', () => {
  const failures = Array.from({ length: 400 }, (_, seed) => seed).flatMap((seed) => {
    try {
      check(seed);
      return [];
    } catch (error) {
      return `${seed}: ${String(error).slice(0, 200)}`;
    }
  });
  expect(failures).toEqual([]);
});
