import type { CartLine } from '@/core/model/cart';
import type { ActiveOrder } from '@/core/model/order';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { openScenes } from '@/core/navigation/routes';
import {
  filterOrderItems,
  setActiveOrder,
  setQuickReordering,
  setSelectedStore,
  setSites,
  setUser,
  updateKioskData,
} from '@/core/state/actions';
import { store } from '@/core/state/store';
import { clearTimerOnTyping, holdInactivity, noteTouch, watchInactivity, watchKiosk } from './inactivity';

let stop: () => void;

beforeEach(() => {
  jest.useFakeTimers();
  navigation.restart();
  navigation.open('productTypes');
  store.dispatch(filterOrderItems([[{ id: 1 }] as unknown as CartLine]));
  store.dispatch(updateKioskData({ enabled: true, nameForOrder: 'Sam' }));
  stop = watchInactivity(() => ({ inactivityTimer: 120_000, forceTimeOutTimer: 60_000 }));
});
afterEach(() => {
  stop();
  jest.useRealTimers();
});

const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
const isAsked = () => navigation.current() === 'stillThinking';
const answer = async (given?: 'start-again') => {
  openScenes.get().at(-1)?.close(given);
  await pass(0);
};

const expectGivenUp = () => {
  expect(store.getState()).toMatchObject({ orderItems: [], kioskMode: { nameForOrder: '' } });
  expect(openScenes.get()).toMatchObject([{ name: 'auth', params: { redirect: true } }]);
};

test('asks, also over a sheet, and gives the order up with all that is open', async () => {
  navigation.open('productGroup', {} as never);
  await pass(119_999);
  expect(isAsked()).toBe(false);
  await pass(1);
  expect(isAsked()).toBe(true);
  await pass(59_999);
  expect(isAsked()).toBe(true);
  await pass(1);
  expectGivenUp();
});

test('an answer begins the wait again, or starts again at once', async () => {
  await pass(175_000);
  await answer();
  await pass(119_999);
  expect(navigation.current()).toBe('productTypes');
  await pass(1);
  await answer('start-again');
  expectGivenUp();
});

test('an answer in the last moment counts', async () => {
  await pass(179_900);
  noteTouch();
  await pass(300);
  await answer();
  await pass(100_000);
  expect(navigation.current()).toBe('productTypes');
});

test('touches count, and the watch that began last has the say while it lasts', async () => {
  const stopLater = watchInactivity(() => ({ inactivityTimer: 200_000, forceTimeOutTimer: 1000 }));
  await pass(199_000);
  noteTouch();
  await pass(199_000);
  expect(isAsked()).toBe(false);
  stopLater();
  await pass(120_000);
  expect(isAsked()).toBe(true);
});

test('typing withdraws the question, and the wait begins again', async () => {
  await pass(179_000);
  clearTimerOnTyping();
  await pass(119_999);
  expect(navigation.current()).toBe('productTypes');
  await pass(1);
  expect(isAsked()).toBe(true);
});

test("what a customer's ordering again has left goes with them", async () => {
  store.dispatch(setQuickReordering(true));
  store.dispatch(setActiveOrder({ portal_id: 7 } as ActiveOrder));
  await pass(180_000);
  expect(store.getState()).toMatchObject({ activeOrders: [], quickReordering: false });
});

test('nobody is asked over their thanks', async () => {
  navigation.open('kioskOrderConfirmation', {} as never);
  await pass(200_000);
  expect(navigation.current()).toBe('kioskOrderConfirmation');
});

test('a payment under way withdraws the question, for five minutes at most', async () => {
  await pass(179_000);
  holdInactivity();
  await pass(300_000 + 119_999);
  expect(navigation.current()).toBe('productTypes');
  await pass(1);
  expect(isAsked()).toBe(true);
});

test("the next customer orders from the kiosk's own site, whichever the last one chose", async () => {
  const pickup = { id: 1, type: 'pickup' };
  store.dispatch(setSites([{ id: 5, order_types: [pickup] }, { id: 6 }] as Site[]));
  store.dispatch(updateKioskData({ kiosk_id: 1, site_id: 5 }));
  store.dispatch(setSelectedStore('6'));
  await pass(180_000);
  expect(store.getState()).toMatchObject({ selectedStore: '5', customerOrderOptions: { orderType: pickup } });
});

describe('whatever a kiosk holds of a customer is given up', () => {
  beforeEach(() => {
    stop();
    navigation.restart();
    store.dispatch(filterOrderItems([]));
    store.dispatch(updateKioskData({ nameForOrder: '' }));
    stop = watchKiosk();
  });

  test.each<[string, () => void, boolean]>([
    ['with a question on any screen', () => navigation.open('rewardsHub'), true],
    ["without one at the kiosk's home", () => store.dispatch(setUser({ id: 7 })), false],
  ])('%s', async (_case, leave, asks) => {
    await pass(200_000);
    leave();
    await pass(120_000);
    expect(isAsked()).toBe(asks);
    await pass(60_000);
    expect(openScenes.get()).toMatchObject([{ name: 'auth', params: { redirect: true } }]);
    expect(store.getState().user).toBe(false);
    expect(jest.getTimerCount()).toBe(0);
  });

  test('but not the set-up by staff', async () => {
    navigation.open('storeSelectorMapView');
    await pass(300_000);
    expect(navigation.current()).toBe('storeSelectorMapView');
  });
});
