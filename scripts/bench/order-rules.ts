import { priceOrder } from '@/core/checkout/money/bill';
import { settle } from '@/core/checkout/settle';
import { Clock } from '../../sandbox/clock';
import { randomOrder, type Size } from '../../sandbox/ordering/random-order';
import { createRecords } from '../../sandbox/records';

const clock = new Clock();
const records = createRecords({ url: '', picture: (name) => name, clock }, false);

/** Each call takes the next of ten orders, so that no lucky one is measured. */
function inTurn(size: Size) {
  const orders = Array.from({ length: 10 }, (_, seed) => randomOrder({ records, clock }, seed, size));
  let turn = 0;
  return () => orders[turn++ % orders.length];
}

function pricing(lines: number) {
  const next = inTurn({ lines, automatic: 0, chosen: 5 });
  return () => {
    const { cart, context, order } = next();
    priceOrder(cart, context, order.spend);
  };
}

export const price200 = pricing(200);
export const price800 = pricing(800);

const nextToSettle = inTurn({ lines: 30, automatic: 20, chosen: 0 });

export function settle30() {
  const { cart, context, order } = nextToSettle();
  settle(order, context, cart);
}
