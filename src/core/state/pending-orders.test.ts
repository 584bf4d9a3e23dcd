import type { OrderPayload } from '@/core/model/order';
import { deviceStorage } from '@/platform/storage';
import { savePending } from './pending-orders';

test('on a full device the menu makes way for an order that may have been paid', () => {
  const { setItem } = Storage.prototype;
  deviceStorage.write('state.menu', '[]');
  jest.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    if (deviceStorage.read('state.menu')) throw new Error('There is no room');
    setItem.call(this, key, text);
  });
  savePending({ text: 'pizza', request: { idempotency_key: 'a', payment: {} } as OrderPayload });
  expect(deviceStorage.read('keptOrders')).toContain('pizza');
});
