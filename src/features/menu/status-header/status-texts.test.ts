import type { DeliveryDetails } from '@/core/model/address';
import type { OrderType } from '@/core/model/order-type';
import type { Site, TimeBlock } from '@/core/model/site';
import { isSiteOpenNow } from './open-now';
import { makeTimeText, twoLines } from './status-texts';

const block = (start: string, end: string): TimeBlock[] => [{ start, end }];
const site = {
  id: 1,
  name: 'Newtown',
  timezone: 'Australia/Sydney',
  queue_time: 0,
  status: {
    pickup: { asap: false, timed: true, make_time: 900 },
    delivery: { asap: true, timed: false, make_time: 2400 },
  },
  hours: {
    normal: {
      monday: { pickup: block('09:00', '17:00'), delivery: block('22:00', '02:00') },
      tuesday: { closed: true, pickup: block('09:00', '17:00') },
      wednesday: { pickup: block('17:00', '00:00') },
    },
    special: { '8 June': { closed: true }, '15 June': { pickup: block('12:00', '14:00') } },
  },
} as unknown as Site;

/** Unix seconds of a moment in Sydney's winter. */
const at = (time: string) => Date.parse(`2026-${time}+10:00`) / 1000;

test.each([
  ['at the very minute of opening', '06-01T09:00:00', false],
  ['a moment later', '06-01T09:00:01', true],
  ['at the very minute of closing', '06-01T17:00:00', false],
  ['on a closed weekday', '06-02T10:00:00', false],
  ['until midnight', '06-03T23:59:00', true],
  ['on a closed holiday', '06-08T10:00:00', false],
  ['on a day with hours of its own', '06-15T13:00:00', true],
  ['on that day outside of them', '06-15T10:00:00', false],
])('pickup %s', (_, time, isOpen) => {
  expect(isSiteOpenNow(site, 'pickup', at(time))).toBe(isOpen);
});

test('hours that end before they begin, and a site that takes no orders', () => {
  expect(isSiteOpenNow(site, 'delivery', at('06-01T23:00:00'))).toBe(false);
  const status = { ...site.status, pickup: { asap: false, timed: false } };
  expect(isSiteOpenNow({ ...site, status }, 'pickup', at('06-01T10:00:00'))).toBe(false);
});

const pickup: OrderType = { id: 1, type: 'pickup', name: 'Pickup' };
const delivery: OrderType = { id: 2, type: 'delivery', name: 'Delivery' };
const catering: OrderType = { id: 3, type: 'other', name: 'Catering' };
const openDelivery = { ...site, hours: { normal: { monday: { delivery: block('09:00', '22:00') } } } } as Site;
const monday = at('06-01T10:00:00');
const night = at('06-01T04:00:00');

type Case = [name: string, site: Site, type: OrderType, time: number, address: DeliveryDetails | null, texts: string[]];

test.each<Case>([
  ['pickup', site, pickup, monday, null, ['Pickup from', 'Newtown', ' - 15 mins']],
  ['pickup at night', site, pickup, night, null, ['Pickup from', 'Newtown', ' - Closed']],
  ['delivery', openDelivery, delivery, monday, { name: 'Home' }, ['Delivery to', 'Home', ' - 40 mins']],
  ['neither of both', openDelivery, catering, monday, { name: 'Home' }, ['Catering to', 'Home', ' - 40 mins']],
  ['no address yet', openDelivery, delivery, monday, null, ['Delivery to', 'No address selected', '']],
  ['no address, closed', openDelivery, delivery, night, null, ['Delivery to', 'No address selected', ' - Closed']],
  [
    'a courier without a quote',
    openDelivery,
    { ...delivery, integration: { type: 'uber' } },
    night,
    { name: '', shortAddress: '1 King St', address: '1 King St, Newtown' },
    ['Delivery to', '1 King St', ''],
  ],
])('two lines: %s', (_, site, orderType, serverTime, address, [title, place, status]) => {
  expect(twoLines({ site, orderType, serverTime }, address, [])).toEqual({ title, place, status });
});

test('in one line, what is neither is never open, and takes as long as a delivery', () => {
  expect(makeTimeText({ site: openDelivery, orderType: catering, serverTime: monday })).toEqual({
    isOpen: false,
    minutes: '40mins',
  });
});
