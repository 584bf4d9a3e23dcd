import { act, fireEvent, render, screen } from '@testing-library/react';
import { App } from '@/app/app';
import { api } from '@/core/backend';
import { readerKey } from '@/core/kiosk/paired-reader';
import { beginUninterrupted } from '@/core/lifetime/under-way';
import type { Customer } from '@/core/model/customer';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import type { StartProps } from '@/core/navigation/scenes';
import { logOut } from '@/core/session/log-out';
import { followSignIn } from '@/core/session/sign-in';
import {
  setAppLastOpened,
  setOrderHistory,
  setOrderTypeData,
  setPromotions,
  setSelectedStore,
  setSites,
  setUser,
  updateAppInstalled,
  updateCustomerOrderOptions,
  updateKioskData,
  updateKioskEnabled,
} from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { region } from '@/core/theme/region';
import { appState, type ForegroundState } from '@/platform/app-state';
import { auth } from '@/platform/auth';
import { deviceStorage } from '@/platform/storage';

jest.mock('@/app/overlays', () => ({ ...jest.requireActual('@/app/overlays'), Overlays: () => null }));
jest.mock('@/features/home/welcome/welcome', () => ({ Welcome: () => 'Welcome' }));
jest.mock('@/features/kiosk/home/kiosk-home', () => ({ KioskHome: () => 'Kiosk' }));
jest.mock('@/features/sign-in', () => ({
  OnBoardingAlt: ({ completeOnboarding }: { completeOnboarding: () => void }) =>
    jest.requireActual('react').createElement('button', { onClick: completeOnboarding }, 'Onboarding'),
}));
jest.mock('@/features/menu/menu-screen/product-types', () => ({ ProductTypes: () => null }));
jest.mock('@/ui/sheet', () => ({
  MessageModal: ({ body }: { body: string }) => body,
  ErrorModal: ({ error, onDismiss }: { error: { title: string }; onDismiss: () => void }) =>
    jest.requireActual('react').createElement('button', { onClick: onDismiss }, error.title),
}));

const sites = [{ id: 5, country: region, order_types: [{ id: 1, type: 'pickup' }], hours: { normal: {} } }];

const replies = () => ({
  fetchCompany: { id: 1, name: 'Brand' },
  fetchAppStatus: null as unknown,
  getAlerts: [],
  fetchUpSells: [{ id: 9 }],
  getStatuses: [],
  fetchTheme: { config: {} },
  fetchOrders: [],
  fetchSites: sites,
  fetchPromotions: { promotions: [], locked_promotions: [] },
  fetchCustomer: 'REQUEST_FAILED',
  checkIfShouldFetchMenu: 'REQUEST_FAILED',
  fetchCatalog: 'REQUEST_FAILED',
  updateFcmToken: undefined,
});

type Operation = keyof ReturnType<typeof replies>;

const asked: Operation[] = [];

/** Lets the backend answer an operation with a value, or with what a function gives. */
const answer = (operation: Operation, reply: unknown) =>
  jest.spyOn(api, operation).mockImplementation((async () => {
    asked.push(operation);
    return typeof reply === 'function' ? reply() : reply;
  }) as never);

/** A reply that comes when the test says so. */
function held() {
  let give: (reply: unknown) => void = () => {};
  const reply = new Promise((resolve) => {
    give = resolve;
  });
  return { reply: () => reply, give: (value: unknown) => act(async () => give(value)) };
}

const settle = () => act(async () => void (await new Promise((resolve) => setTimeout(resolve, 5))));

let comeTo: (state: ForegroundState) => void;

beforeEach(() => {
  asked.length = 0;
  for (const [operation, reply] of Object.entries(replies())) answer(operation as Operation, reply);
  store.dispatch({ type: 'RESTORE', state: { ...initialState, appInstalled: true } } as never);
  jest.spyOn(console, 'warn').mockReturnValue();
  jest.spyOn(console, 'info').mockReturnValue();
  const listeners = new Set<(state: ForegroundState) => void>();
  jest.spyOn(appState, 'current').mockReturnValue('active');
  jest.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  });
  comeTo = (state) => {
    for (const listener of [...listeners]) listener(state);
  };
});

const open = async () => {
  render(<App />);
  await settle();
};

const restart = async (props: StartProps) => {
  act(() => navigation.restart(props));
  await settle();
};

const shows = (text: string) => screen.queryByText(text) !== null;
const isLoading = () => store.getState().loader.show;
const retry = async () => {
  fireEvent.click(screen.getByText('RETRY'));
  await settle();
};

async function signInBen() {
  const ben = { id: 'f-ben', providers: [] };
  globalThis.fetch = (async () => ({ json: async () => ({ answer: ben }) })) as never;
  jest.spyOn(api, 'searchCustomer').mockResolvedValue({ id: 8 });
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue({ id: 8 });
  await act(() => auth.signInWithPassword('ben@test', 'secret'));
  await settle();
}

test('a first start leads through onboarding to the home, at the region’s site', async () => {
  store.dispatch(updateAppInstalled(false));
  await open();
  expect(shows('Welcome')).toBe(false);
  fireEvent.click(await screen.findByText('Onboarding'));
  expect(shows('Welcome')).toBe(true);
  expect(isLoading()).toBe(false);
  expect(store.getState()).toMatchObject({
    appInstalled: true,
    selectedStore: '5',
    userSelectedLocalStore: true,
    customerOrderOptions: { orderType: { id: 1 } },
    upsells: [{ id: 9 }],
  });
});

describe('each request that the first screen needs', () => {
  test.each<[Operation, unknown]>([
    ['fetchCompany', 'REQUEST_FAILED'],
    ['fetchCompany', undefined],
    ['fetchAppStatus', 'REQUEST_FAILED'],
    ['fetchUpSells', 'REQUEST_FAILED'],
    ['fetchTheme', 'REQUEST_FAILED'],
    ['fetchTheme', undefined],
    ['fetchSites', 'REQUEST_FAILED'],
    ['fetchSites', []],
    ['fetchSites', [{ id: 5 }]],
  ])('%s answered with %j ends in "No connection", and RETRY begins anew', async (operation, reply) => {
    answer(operation, reply);
    await open();
    expect(shows('No connection')).toBe(true);
    expect(isLoading()).toBe(false);
    answer(operation, replies()[operation]);
    await retry();
    expect(shows('No connection')).toBe(false);
    expect(shows('Welcome')).toBe(true);
  });

  test.each<[Operation, unknown]>([
    ['fetchUpSells', undefined],
    ['getAlerts', undefined],
    ['getAlerts', 'REQUEST_FAILED'],
    ['getStatuses', {}],
    ['fetchOrders', 'REQUEST_FAILED'],
    ['fetchPromotions', {}],
  ])('%s answered with %j holds nothing up', async (operation, reply) => {
    answer(operation, reply);
    await open();
    expect(shows('Welcome')).toBe(true);
  });

  test('that is never answered ends in "No connection" too', async () => {
    jest.useFakeTimers();
    answer('fetchSites', held().reply);
    render(<App />);
    await act(() => jest.advanceTimersByTimeAsync(29_000));
    expect(isLoading()).toBe(true);
    await act(() => jest.advanceTimersByTimeAsync(2_000));
    jest.useRealTimers();
    expect(shows('No connection')).toBe(true);
  });
});

test('replies to an earlier run neither end nor spoil the next one', async () => {
  const late = held();
  answer('fetchSites', late.reply);
  answer('fetchUpSells', 'REQUEST_FAILED');
  await open();
  expect(shows('No connection')).toBe(true);

  const theme = held();
  answer('fetchSites', sites);
  answer('fetchUpSells', [{ id: 9 }]);
  answer('fetchTheme', theme.reply);
  await retry();
  await late.give([{ ...sites[0], id: 66 }]);
  expect(store.getState().selectedStore).toBe('5');
  expect(isLoading()).toBe(true);
  await theme.give({ config: {} });
  await settle();
  expect(shows('Welcome')).toBe(true);
});

test('a failed run stays failed, whatever still comes', async () => {
  const late = held();
  answer('fetchTheme', late.reply);
  answer('fetchUpSells', 'REQUEST_FAILED');
  await open();
  await late.give({ config: {}, assets: { logo: 'https://cdn.test/a.png' } });
  expect(shows('No connection')).toBe(true);
  expect(isLoading()).toBe(false);
});

test('an update notice ends the run, and once put aside doesn’t come again in this start', async () => {
  answer('fetchAppStatus', { required: false, title: 'A new version', message: 'It is better.' });
  await open();
  expect(isLoading()).toBe(false);
  expect(asked).toEqual(['fetchCompany', 'fetchAppStatus']);
  fireEvent.click(await screen.findByText('A new version'));
  await settle();
  expect(shows('Welcome')).toBe(true);
});

describe('a return to the foreground', () => {
  const minutes = (count: number) => new Date(Date.now() - count * 60_000);
  const comeBack = async () => {
    asked.length = 0;
    act(() => comeTo('background'));
    act(() => comeTo('active'));
    await settle();
    return asked.includes('fetchCompany');
  };

  test.each([
    [59, false],
    [61, true],
  ])('after %i minutes starts again: %s', async (count, starts) => {
    await open();
    store.dispatch(setAppLastOpened(minutes(count).toISOString()));
    store.dispatch(setOrderTypeData({ 3: [] }));
    jest.spyOn(auth, 'onUserChanged').mockReturnValue(() => {});
    store.dispatch(setUser({ id: 7 }));
    expect(await comeBack()).toBe(starts);
    // The home stays on the screen, and would go on with the old ones.
    const shownThere: Operation[] = ['fetchCatalog', 'fetchPromotions', 'fetchCustomer'];
    expect(shownThere.filter((each) => asked.includes(each))).toEqual(starts ? shownThere : []);
    // The table of the last visit is forgotten, and its order type no longer hides the others.
    expect(store.getState()).toMatchObject({ orderTypeData: starts ? null : { 3: [] }, typeFromLastVisit: starts });
    expect(shows('Welcome')).toBe(true);
    expect(await comeBack()).toBe(false);
  });

  test('waits for the end of a payment', async () => {
    await open();
    store.dispatch(setAppLastOpened(minutes(61)));
    const end = beginUninterrupted();
    expect(await comeBack()).toBe(false);
    end();
    expect(await comeBack()).toBe(true);
  });

  test('leaves the first screen in place under the loader', async () => {
    await open();
    const before = screen.getByText('Welcome');
    store.dispatch(setAppLastOpened(minutes(61)));
    const company = held();
    answer('fetchCompany', company.reply);
    await comeBack();
    expect(isLoading()).toBe(true);
    expect(screen.getByText('Welcome')).toBe(before);
    await company.give('REQUEST_FAILED');
    expect(shows('No connection')).toBe(true);
  });

  test('that ends with a required update leaves no sheet open, from which one could order', async () => {
    await open();
    act(() => navigation.open('promotions'));
    store.dispatch(setAppLastOpened(minutes(61)));
    answer('fetchAppStatus', { required: true, title: 'A new version', message: 'It is needed.' });
    await comeBack();
    expect(navigation.current()).toBe('auth');
  });
});

test('the orders of somebody who has signed out in the middle are dropped', async () => {
  store.dispatch(updateAppInstalled(true));
  store.dispatch(setUser({ id: 7 }));
  const orders = held();
  answer('fetchOrders', orders.reply);
  await open();
  act(() => void store.dispatch(setUser(false)));
  await orders.give([{ id: 1, order_status: 'completed' }]);
  expect(store.getState().orderHistory).toEqual([]);
});

describe('a kiosk that returns to its home', () => {
  const home = { address: '5 Rose Lane' };
  beforeEach(async () => {
    await open();
    act(() => {
      store.dispatch(updateKioskEnabled(true));
      store.dispatch(setUser({ id: 7, first_name: 'Ada' } as Customer));
      store.dispatch(setOrderHistory([{ id: 1 }] as never));
      store.dispatch(setPromotions([{ id: 3 }] as never));
      store.dispatch(setOrderTypeData({ 1: [] }));
      store.dispatch(
        updateCustomerOrderOptions({
          orderType: { id: 1, type: 'pickup' },
          firstName: 'Ada',
          orderNotes: 'No nuts',
          selectedDeliveryDetails: home,
        }),
      );
    });
    asked.length = 0;
    await restart({ redirect: true });
  });

  test('fetches nothing and forgets the customer', () => {
    expect(shows('Kiosk')).toBe(true);
    expect(asked).toEqual([]);
    expect(isLoading()).toBe(false);
    expect(store.getState()).toMatchObject({
      user: false,
      orderHistory: [],
      promotions: [],
      orderTypeData: null,
      customerOrderOptions: { firstName: '', orderNotes: '', selectedDeliveryDetails: null, orderType: { id: 1 } },
    });
  });

  test('lets the next one sign in, and signs them out at its next return', async () => {
    await signInBen();
    expect(store.getState().user).toEqual({ id: 8 });
    await restart({ redirect: true });
    expect([store.getState().user, auth.currentUser()]).toEqual([false, null]);
  });
});

test('a kiosk whose start has failed lets customers sign in and log out all the same', async () => {
  await open();
  // As in an app that has just been started, nobody follows sign-ins yet.
  jest.spyOn(auth, 'onUserChanged').mockReturnValueOnce(() => {});
  followSignIn(() => true);
  deviceStorage.write(readerKey, 'R1');
  store.dispatch(updateKioskEnabled(true));
  answer('fetchCompany', 'REQUEST_FAILED');
  await restart({});
  expect(shows('Kiosk')).toBe(true);
  await signInBen();
  expect(store.getState().user).toEqual({ id: 8 });
  await act(logOut);
  expect(store.getState().user).toBe(false);
});

test('after a crash the app says sorry', async () => {
  await open();
  await restart({ crashlogReset: true });
  expect(await screen.findByText(/something went wrong/)).toBeTruthy();
  expect(shows('Welcome')).toBe(true);
});

test('a chosen site stays chosen while it exists', async () => {
  store.dispatch(updateAppInstalled(true));
  store.dispatch(setSelectedStore('6'));
  answer('fetchSites', [...sites, { ...sites[0], id: 6, hours: { special: {} } }] as Site[]);
  await open();
  expect(store.getState()).toMatchObject({ selectedStore: '6', openingHours: { special: {} } });
});

test.each([
  ['gives way to the nearest one in its country', {}, '7', 4],
  ['is no reason for a kiosk to move', { enabled: true, kiosk_id: 3, site_id: 6 }, '6', 1],
])('a chosen site that no longer takes orders %s', async (_case, kiosk, selectedStore, known) => {
  const at = (id: number, latitude: number) => ({ ...sites[0], id, latitude, longitude: 174, country: 'NZ' }) as Site;
  store.dispatch(setSites([at(6, -37)]));
  store.dispatch(setSelectedStore('6'));
  store.dispatch(updateKioskData(kiosk));
  answer('fetchSites', [...sites, { ...at(6, -37), order_types: [] }, at(8, -45), at(7, -38)]);
  await open();
  expect(store.getState()).toMatchObject({ selectedStore, sites: { length: known } });
});

test('after a second crash the app waits for the person to try again', async () => {
  await open();
  asked.length = 0;
  await restart({ hasFailed: true });
  expect([asked, shows('Welcome')]).toEqual([[], false]);
  await retry();
  expect(shows('Welcome')).toBe(true);
});
