import { pickup, sampleTime, sampleTimeContext } from '@/core/fixtures/time-context';
import { initialOrderTime, type OrderTime } from '@/core/time/order-time';
import { orderTimeText } from './time-text';

const timezone = 'America/Los_Angeles';

test.each([
  ['11:45', 'Pickup this morning at 11:45am'],
  ['12:00', 'Pickup this afternoon at 12:00pm'],
  ['16:00', 'Pickup tonight at 4:00pm'],
  ['03-03 00:15', 'Tomorrow, March 3rd, 12:15am'],
  ['03-05 18:30', 'Thursday, March 5th, 6:30pm'],
])("an order for %s is told by the site's own day", (at, text) => {
  const time: OrderTime = { ...initialOrderTime, type: 'custom', at: sampleTime(at, timezone) };
  const context = sampleTimeContext('09:00', { timezone });
  expect(orderTimeText(time, context, [])).toBe(text);
  expect(orderTimeText({ ...time, closed: 'Closed' }, context, [])).toBe('Closed');
  expect(context.now?.date()).toBe(2);
});

test.each([
  [true, 900, 'Pickup in about 15 mins'],
  [true, 60, 'Pickup in about 1 min'],
  [true, undefined, 'ASAP'],
  [false, 900, 'ASAP'],
])('an order for now (estimate shown: %s, make time %s) reads "%s"', (show_make_time, make_time, text) => {
  const context = { ...sampleTimeContext('12:00', { make_time }), orderType: { ...pickup, show_make_time } };
  expect(orderTimeText(initialOrderTime, context, [])).toBe(text);
});
