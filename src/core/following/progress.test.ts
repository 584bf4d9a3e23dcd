import type { OrderStatusValue } from '@/core/model/order';
import type { OrderType } from '@/core/model/order-type';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import type { Driver } from './driver';
import { completionStates, progressOf } from './progress';
import { renderETAText } from './ready-time';

const pickup: OrderType = { id: 1, type: 'pickup' };
const delivery: OrderType = { id: 2, type: 'other', based_on: 'delivery' };
const driverCoords = { latitude: 1, longitude: 2 };

test.each<[OrderType, OrderStatusValue, Driver | undefined, string]>([
  [pickup, 'READY', {}, 'ready: Your order is ready for collection'],
  [{ id: 3, type: 'other' }, 'READY', undefined, 'awaiting: Confirming your order'],
  [{ id: 3, type: 'other' }, 'DECLINED', undefined, 'rejected: Your order has been rejected'],
  [delivery, 'DELIVERING', undefined, 'delivering: Your order is on its way.'],
  [delivery, 'READY', undefined, 'tracking: Waiting on driver'],
  [delivery, 'READY', { deliveryStatus: 'nearby' }, "preparing: We're preparing your order"],
  [delivery, 'READY', { deliveryStatus: 'pending', driverCoords }, "preparing: We're preparing your order"],
  [delivery, 'READY', { deliveryStatus: 'nearby', driverCoords }, 'tracking: Your order is on its way.'],
  [delivery, 'READY', { deliveryStatus: 'completed' }, 'arrived: Your order has arrived.'],
  [delivery, 'DECLINED', { deliveryStatus: 'completed' }, 'rejected: Your order has been rejected.'],
])('%j, %s, driver %j', (orderType, status, driver, expected) => {
  const { state, text } = progressOf({ orderType, status }, driver);
  expect(`${state}: ${text}`).toBe(expected);
});

test("the brand's banner texts hold for a pickup's own statuses, even empty ones", () => {
  store.dispatch(
    updateTheme({ config: { order_status: { banner_text: { pickup: { pending: 'Sent', accepted: '' } } } } }),
  );
  const banner = (orderType: OrderType, status?: OrderStatusValue) => progressOf({ orderType, status }).bannerText;
  expect([banner(pickup, 'PENDING'), banner(pickup, 'ACCEPTED'), banner(pickup)]).toEqual(['Sent', '', 'Pending']);
  expect(banner(delivery, 'ACCEPTED')).toBe('Accepted');
});

test('the steps depend on the kind of order and on the till', () => {
  expect(completionStates(delivery).join(' ')).toBe('awaiting accepted preparing tracking delivering completed');
  expect(completionStates(pickup, { pos_platform: 'kounta' }).join(' ')).toBe('awaiting preparing ready completed');
});

test.each<['asap' | 'custom', string | null, string, string | undefined]>([
  ['custom', 'Saturday, Mar 9th - 9:05am', '2024-03-08T20:00:00Z', '9:05 am'],
  ['custom', 'Sunday, Mar 10th - 9:05am', '2024-03-08T20:00:00Z', 'Sun 10th, 9:05 am'],
  ['custom', 'Saturday, Jan 2nd - 17:30pm', '2026-12-30T01:00:00Z', 'Sat 2nd, 5:30 pm'],
  ['custom', 'Tuesday, Feb 29th - 05:30pm', '2027-12-30T01:00:00Z', 'Tue 29th, 5:30 pm'],
  ['asap', 'Sunday, Mar 10th - 12:10am', '2024-03-09T12:55:00Z', '12:10 am'],
  ['asap', 'soon', '2024-03-09T12:55:00Z', undefined],
  ['asap', null, '2024-03-09T12:55:00Z', undefined],
])('ready time: %s, "%s", placed at %s', (orderTimeType, readyAt, serverTime, expected) => {
  const ready = renderETAText({ orderTimeType, readyAt, serverTime, timezone: 'Australia/Sydney' });
  expect(ready && `${ready.time} ${ready.type}`).toBe(expected);
});
