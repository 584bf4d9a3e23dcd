import type { Site } from '@/core/model/site';
import { device } from '@/platform/device';
import { type FirstScreen, firstScreen } from './first-screen';
import { isGiftDue } from './onboarding';
import { isLongAgo } from './resume';
import { defaultSite } from './sites';
import { atFirst } from './state';

const site = (id: number, country: string, order_types: unknown = [{}]) => ({ id, country, order_types }) as Site;

test.each([
  [[site(1, 'US'), site(2, 'AU'), site(3, 'AU')], 2, false],
  [[site(1, 'US'), site(2, 'AU')], 2, true],
  [[site(1, 'US'), site(2, 'US')], 1, false],
  [[site(1, 'FR')], 1, true],
  // Nothing can be ordered there.
  [[site(1, 'AU', null), site(2, 'AU')], 2, true],
])('of %j a newcomer in Australia gets site %i, the only one near: %s', (sites, id, isOnlyOne) => {
  device.country = 'AU';
  expect(defaultSite(sites)).toMatchObject({ site: { id }, isOnlyOne });
});

const now = new Date('2026-03-03T12:00:00Z');

test.each([
  [null, false],
  ['2026-03-03T11:00:00.000Z', false],
  ['2026-03-03T10:59:59.999Z', true],
  [new Date('2026-03-02'), true],
])('an app that began at %s has to begin again: %s', (lastOpened, expected) => {
  expect(isLongAgo(lastOpened, now)).toBe(expected);
});

const ready = { ...atFirst, stage: 'loaded' as const, appInstalled: true, inKiosk: false };
const kiosk = { ...ready, inKiosk: true };
const notice = { title: '', message: '' };

test.each<[FirstScreen, string, Partial<typeof ready> & { openedFromNotification?: boolean }]>([
  ['home', 'a later start', ready],
  ['ground', 'a start that loads', { ...ready, stage: 'loading' as never }],
  ['nothing', 'a start by a message that loads', { ...ready, stage: 'loading' as never, openedFromNotification: true }],
  ['onboarding', 'a first start', { ...ready, appInstalled: false }],
  ['home', 'a first start that failed', { ...ready, appInstalled: false, stage: 'failed' as never }],
  ['kiosk-home', 'a kiosk with its reader', { ...kiosk, isReaderConnected: true }],
  ['kiosk-home', 'the same after a failure', { ...kiosk, isReaderConnected: true, stage: 'failed' as never }],
  ['onboarding', 'a kiosk without a reader', kiosk],
  ['update-notice', 'a kiosk with an update notice', { ...kiosk, isReaderConnected: true, appStatus: notice }],
])('%s is the first screen of %s', (screen, _situation, situation) => {
  expect(firstScreen({ ...ready, ...situation })).toBe(screen);
});

const gift = { id: 4, sites: [{ id: 5, available: true }] };
const customer = { user: { id: 7 }, selectedStore: '5' };

test.each([
  [true, 4, customer, gift],
  [false, null, customer, gift],
  [false, '4', customer, gift],
  [false, 4, { ...customer, user: false }, gift],
  [false, 4, { ...customer, selectedStore: '6' }, gift],
  [false, 4, customer, { ...gift, claimed: true }],
])('a gift is due: %s (%j, %j, %j)', (expected, id, state, promotion) => {
  expect(isGiftDue(id, { ...state, promotions: [promotion] } as never)).toBe(expected);
});
