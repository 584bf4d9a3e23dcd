import type { CartLine } from '@/core/model/cart';
import { type AppState, initialState } from '@/core/state/app-state';
import type { Device } from '@/platform/device/contract';
import { crashReport } from './crash-report';

const device: Device = {
  appName: "Tobbin's",
  appVersion: '2.1.0',
  platform: 'android',
  osVersion: '34',
  modelId: 'SM-1',
  brand: 'maker',
  manufacturer: 'maker',
  isTablet: false,
  country: 'AU',
};

const report = (state: Partial<AppState> = {}, error?: unknown) =>
  crashReport({ id: 'u-1', error, fatal: true, scene: 'checkout', device, state: { ...initialState, ...state } });

const documents = (text: string) =>
  text
    .split(/~+\n~~ .* ~~\n~+\n/)
    .slice(1)
    .map((document) => JSON.parse(document));

test('a report begins like this', () => {
  expect(report({}, new TypeError('x is undefined'))).toMatch(`~~~~~~~~~~~~~~~
~~ Core Data ~~
~~~~~~~~~~~~~~~
{
  "crashlog_ID": "u-1",
  "application_name": "Tobbin's",
  "app_version": "2.1.0",
  "current_scene": "checkout",
  "fatal": true,
  "error": "TypeError: x is undefined"
}

~~~~~~~~~~~~~~~~~
~~ Device Data ~~
~~~~~~~~~~~~~~~~~
{
  "platform_os": "android",
  "platform_version": 34,
  "device_brand": "maker",
  "device_id": "SM-1"
}

~~~~~~~~~~~~~~~~
~~ State Data ~~
~~~~~~~~~~~~~~~~
{`);
  expect(documents(report())[0].error).toBe('Error undefined, possible syntax issue');
});

test('the state goes with it, without cards, keys to the account, contact details and what is only large', () => {
  const line = [{ id: 1, name: 'Margherita', price: 18, sites: [], variations: [] }] as unknown as CartLine;
  const [, , { state, orderItems }] = documents(
    report({
      orderItems: [line, line],
      user: {
        id: 7,
        first_name: 'Ada',
        cards: [{ id: 1 } as never],
        firebase_id: 'f-ada',
        strava: { url: 'https://a.test/link/7', connected: false },
      },
      appLastOpened: new Date(2026, 2, 3, 17, 5).toISOString(),
      customerOrderOptions: {
        orderType: { id: 1, type: 'pickup' },
        firstName: 'Ada',
        singleUseCardToken: 'tok_secret',
        orderNotes: 'No nuts',
      },
    }),
  );
  expect(orderItems).toEqual([[{ id: 1, name: 'Margherita', price: 18 }], [{ id: 1, name: 'Margherita', price: 18 }]]);
  expect(Object.keys(state)).toEqual([
    'walkthrough',
    'selectedStore',
    'user',
    'appLastOpened',
    'catalogLastUpdated',
    'selectedCategory',
    'orderSessionTimestamp',
    'orderTypeData',
    'upsellEnabled',
    'lockedPromotions',
    'unlockedPromotions',
    'tempUserDetails',
    'statuses',
    'verified_number',
    'showMenu',
    'userHasSeenNewFeatures',
    'seenAlerts',
    'userSelectedLocalStore',
    'orderHistory',
    'kioskMode',
    'numberOfActiveOrders',
    'orderNotes',
    'orderType',
  ]);
  expect(state).toMatchObject({ appLastOpened: '03/03/2026 5:05pm', orderNotes: 'No nuts' });
  expect(state.user).toEqual({ id: 7, first_name: 'Ada' });
});

test('an empty cart stays in the state', () => {
  const [, , data] = documents(report());
  expect(data).not.toHaveProperty('orderItems');
  expect(data.state).toMatchObject({ orderItems: [], user: false });
});
