import { deliveredTo, type Shop, shop } from '@/core/fixtures/shop';
import { delivery } from '@/core/fixtures/time-context';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { initialOrderTime, type OrderTime } from '@/core/time/order-time';
import { isCheckoutDisabled } from './button-disabled';

const inHours = (hours: number) => shop().now?.clone().add(hours, 'hours');
const quoted = (estimate_id?: string) => ({
  ...deliveredTo(),
  orderType: { ...delivery, integration: { type: 'uber', estimate_id } },
});

test.each<[string, boolean, Shop, number, Partial<OrderTime>?]>([
  ['a lunch', false, {}, 199.99],
  ['a closed store', true, {}, 20, { asapOffline: true }],
  ['a later time there', false, {}, 20, { asapOffline: true, at: inHours(20) }],
  ['a delivery to nowhere', true, { orderType: delivery }, 20],
  ['no driver', true, quoted(), 20],
  ['a driver', false, quoted('e1'), 20],
  ['a feast for now', true, {}, 200],
  ['a feast in four hours', false, { day: inHours(4) }, 200],
  ['a feast at a kiosk', false, { kiosk: true }, 200],
])('%s blocks the order: %s', (...[, blocks, setting, subtotal, time]) => {
  store.dispatch(updateTheme({ config: { catering: { restrict_purchase_amount: true, subtotal_threshold: 200 } } }));
  expect(isCheckoutDisabled({ ...initialOrderTime, ...time }, shop(setting), { subtotal })).toBe(blocks);
});
