/** @jest-environment node */
import { brokenRules } from '@/core/checkout/deals/rules';
import { priceOrder } from '@/core/checkout/money/bill';
import { orderableLines } from '@/core/checkout/orderable-lines';
import { orderRequest } from '@/core/checkout/request';
import { settle } from '@/core/checkout/settle';
import { type CartLine, productOf } from '@/core/model/cart';
import type { Order } from '../records/order';
import { Sandbox } from '../sandbox';
import { placeOrder } from './place-order';
import { randomOrder } from './random-order';

const sandbox = new Sandbox('http://localhost', false);
sandbox.clock.set('2031-03-04T12:30:00+11:00');

/**
 * Sorted, so two carts compare equal whatever the order of their lines. Lines without a product
 * drop out.
 */
const dishes = (cart: CartLine[]) =>
  cart
    .flatMap((line) => (productOf(line) ? `${productOf(line)?.id}/${productOf(line)?.selectedVariation}` : []))
    .sort();

function check(seed: number) {
  // Seed 10 gives four lines, one automatic promotion and two chosen ones.
  const size = { lines: 1 + (seed % 7), automatic: seed % 9, chosen: seed % 4 };
  const { order, context, items, cart: first } = randomOrder(sandbox, seed, size);
  const cartOnMenu = orderableLines(first, context).cart;
  const { cart, bill, ...rested } = settle(order, context, cartOnMenu);

  // Starts from what the first settling gave. Getting the same cart and spend objects back shows
  // that nothing more would change, however often checkout settles.
  const again = settle(rested, context, cart);
  expect(again.cart).toBe(cart);
  expect(again.spend).toBe(rested.spend);
  expect(orderableLines(cart, context).removed).toBe(false);
  // The total mustn't depend on the order of the lines. The cart is copied first, because reverse
  // works in place.
  expect(priceOrder([...cart].reverse(), context, rested.spend).total).toBe(bill.total);
  expect(brokenRules(context, bill).filter(({ promotion }) => promotion.automatic)).toEqual([]);

  // Without promotions or a user, what can still be ordered is her own; it has to match the items
  // as they were before any deal was applied.
  const withoutPromotions = { ...context, promotions: [], user: false as const };
  const own = orderableLines(cart, withoutPromotions).cart;
  expect(dishes(own)).toEqual(dishes(orderableLines(items, context).cart));
  // With no dish of her own there is no order to place.
  if (own.length === 0) return;

  const records = { ...sandbox.records, promotions: context.promotions, orders: [] as Order[] };
  const request = orderRequest(order, context, bill);
  const sent = { ...request, payment: { ...request.payment, token: 'card_visa' }, idempotency_key: 'first' };
  const account = JSON.parse(JSON.stringify(records.accounts[0]));
  // placeOrder throws if it refuses, which fails the seed. It works on its own records and on
  // copies, so the shared sandbox stays as it was for the next seed.
  placeOrder(Object.assign(Object.create(sandbox), { records }), JSON.parse(JSON.stringify(sent)), account);
}

test('random orders come to rest, keep the customer’s items, and are taken at their total', () => {
  // Each seed's error is caught, so one failure doesn't hide those of later seeds.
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
