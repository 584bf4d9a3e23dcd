import type { DeliveryZone, Site } from '@/core/model/site';
import { distanceText, nearestFirst } from './nearest';
import { deliveringSite, sitesDeliveringTo, zoneAt } from './zones';

const zone = (id: number, ...corners: [number, number][]): DeliveryZone => ({
  id,
  name: '',
  price: 5,
  coordinates: corners.map(([lat, lng]) => ({ lat: String(lat), lng: String(lng) })),
});

const square = (id: number) => zone(id, [1, 1], [1, 9], [9, 9], [9, 1]);

const site = (id: number, changes: Partial<Site> = {}) =>
  ({
    id,
    latitude: id,
    longitude: id,
    timezone: 'Australia/Sydney',
    hours: { normal: { tuesday: { delivery: [{ start: '09:00', end: '23:00' }] } } },
    status: { delivery: { asap: true, timed: true } },
    order_types: [{ id: 2, type: 'delivery' }],
    zones: [square(id)],
    ...changes,
  }) as Site;

describe('zoneAt', () => {
  const horseshoe = zone(1, [1, 1], [9, 1], [9, 3], [3, 3], [3, 7], [9, 7], [9, 9], [1, 9]);

  test.each([
    ['in an arm', [horseshoe], { lat: 6, lng: 2 }, 1],
    ['between the arms', [horseshoe], { lat: 6, lng: 5 }, undefined],
    ['level with corners', [horseshoe], { lat: 3, lng: 2 }, 1],
    ['west of it, level with corners', [horseshoe], { lat: 3, lng: 0 }, undefined],
    ['given as text', [horseshoe], { lat: '2', lng: '5' }, 1],
    ['the first of two that overlap', [zone(3), square(2), horseshoe], { lat: 2, lng: 2 }, 2],
    ['a line has no inside', [zone(1, [1, 1], [9, 9])], { lat: 5, lng: 5 }, undefined],
    ['unreadable', [horseshoe], { lat: '', lng: 2 }, undefined],
    ['no zones', undefined, { lat: 2, lng: 2 }, undefined],
  ])('%s', (_, zones, point, id) => expect(zoneAt({ zones }, point)?.id).toBe(id));
});

test('only sites with a way of ordering that is delivered count', () => {
  const sites = [
    site(1, { order_types: [{ id: 1, type: 'pickup' }] }),
    site(2, { order_types: [{ id: 5, type: 'other', based_on: 'delivery' }] }),
    site(3, { order_types: undefined }),
    site(4, { zones: [] }),
    site(5),
  ];
  expect(sitesDeliveringTo(sites, { lat: 2, lng: 2 }).map(({ id }) => id)).toEqual([2, 5]);
});

describe('deliveringSite', () => {
  const at = (time: string) => Date.parse(time) / 1000;
  const lunch = at('2026-11-10T12:30+11:00');
  const scheduledOnly = { status: { delivery: { asap: false, timed: true } } } as Partial<Site>;

  test.each([
    ['the nearer of two', [site(8), site(3)], lunch, 3],
    ['an open one before a nearer one', [site(8), site(3, { hours: undefined })], lunch, 8],
    ['scheduled orders alone count as closed', [site(8), site(3, scheduledOnly)], lunch, 8],
    ['without a time, the nearer', [site(8), site(3, scheduledOnly)], null, 3],
    ['the nearer when both are closed', [site(8), site(3)], at('2026-11-10T09:00+11:00'), 3],
    [
      "Perth's evening is still Tuesday",
      [site(8, { timezone: 'Australia/Perth' }), site(3)],
      at('2026-11-11T00:30+11:00'),
      8,
    ],
    ['none', [site(3, { zones: [zone(1)] })], lunch, undefined],
  ])('%s', (_, sites, now, id) => expect(deliveringSite(sites, { coords: { lat: 2, lng: 2 } }, now)?.id).toBe(id));
});

test('sites sort by distance, those without a position last, and not at all from nowhere', () => {
  const sites = [site(7, { latitude: '' }), site(5), site(6, { latitude: 5, longitude: 5 }), site(2)];
  const order = (latitude: number) => nearestFirst(sites, { latitude, longitude: 1 }).map(({ id }) => id);
  expect(order(1)).toEqual([2, 5, 6, 7]);
  expect(order(0)).toEqual([7, 5, 6, 2]);
  expect(sites.map((each) => distanceText({ latitude: 4, longitude: 5 }, each)).slice(0, 2)).toEqual(['', '111.2km']);
});
