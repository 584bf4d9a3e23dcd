import type { CartLine } from '@/core/model/cart';
import { initialState } from '@/core/state/app-state';
import { countItems } from './cart-count-bubble';

const line = (main: object) => [main] as unknown as CartLine;

test.each([
  ['nothing', [], 0],
  ['two units and a deal', [line({ id: 1 }), line({ id: 1 }), line({ id: 5, deal: true })], 2],
  ['free delivery', [line({ type: 'free_delivery' })], 0],
])('a cart with %s', (_, orderItems, count) => {
  expect(countItems({ ...initialState, orderItems })).toBe(count);
});
