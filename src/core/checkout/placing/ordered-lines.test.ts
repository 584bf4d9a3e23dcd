import { burger, coffee, line, promotion, shop } from '@/core/fixtures/shop';
import { converted, promoted } from '@/core/promotions/promotional-product';
import { isSameOrder } from '@/core/state/pending-orders';
import { fingerprintOf } from './ordered-lines';

const chosen = promotion('chosen', 'promotional_product', 0);
const automatic = promotion('automatic', 'promotional_product', 0, { automatic: true });
const context = shop({ promotions: [chosen, automatic] });
const [aBurger, aCoffee] = [line(burger), line(coffee)];

test.each([
  ['a reward that is gone', [aBurger, promoted(aCoffee, chosen, 1)], [aBurger], true],
  ['a reward that is new', [aBurger], [aBurger, promoted(aCoffee, chosen, 1)], false],
  ["an automatic promotion's product", [aBurger], [aBurger, promoted(aCoffee, automatic, 1)], true],
  ["the customer's own dish, though a promotion covers it", [aBurger, converted(aCoffee, chosen, 1)], [aBurger], false],
  ['the same dish at its own price', [converted(aCoffee, automatic, 1)], [aCoffee], true],
])('what makes another order: %s', (_case, before, after, isSame) =>
  expect(isSameOrder(fingerprintOf(before, context), fingerprintOf(after, context))).toBe(isSame),
);

test('an order that was stored before an update of the app is found again, with its charge', () => {
  const text = String.raw`["1,1",["[\"11,100,\",[],null]"]]`;
  const paid = { idempotency_key: 'a', payment: { type: 'eway', amount: 16, token: 7 } };
  const atReader = { idempotency_key: 'b', payment: { type: 'stripe', amount: 5 }, origin: 'kiosk' };
  const asked = { of: 'reader', code: 'secret', intentId: 'pi_1' };
  const since = Date.now();
  const stored = JSON.stringify([
    { text, rewards: [], request: paid, taken: true, since },
    { text: 'coffee', request: atReader, asked, owed: true, since },
  ]);
  jest.isolateModules(() => {
    const read = (key: string) => (key === 'keptOrders' ? stored : undefined);
    jest.doMock('@/platform/storage', () => ({ deviceStorage: { read } }));
    const { earlierTryFor, owedOrders, readerIntentOf } = require('@/core/state/pending-orders');
    const found = earlierTryFor(fingerprintOf([aBurger], context));
    expect(found).toEqual({ type: 'eway', amount: 16, charged: true, isOtherOrder: false });
    expect(owedOrders().map(readerIntentOf)).toEqual(['pi_1']);
  });
});
