import type { CartLine } from '@/core/model/cart';
import type { Category } from '@/core/model/menu';
import { filterOrderItems, saveMenu, setOrderSessionTimestamp, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { enterOrderSession, readyToAdd } from './order-session';

const now = new Date('2026-06-01T12:00:00Z');
const minutesAgo = (minutes: number) => new Date(now.getTime() - minutes * 60_000);

beforeEach(() => {
  jest.useFakeTimers({ now });
  store.dispatch(filterOrderItems([[{ id: 1 }] as unknown as CartLine]));
});
afterEach(() => jest.useRealTimers());

test.each<[string, number | undefined, Date | string | null, boolean, number]>([
  ['the first entry', 30, null, true, 1],
  ['an entry in time', 30, minutesAgo(30), false, 1],
  ['an entry that the device remembers as text', 30, minutesAgo(29).toISOString(), false, 1],
  ['an entry too late', 30, minutesAgo(31), true, 0],
  ['a brand without sessions', undefined, minutesAgo(500), false, 1],
])('%s', (_case, order_session_timeout, last, isNew, linesLeft) => {
  store.dispatch(updateTheme({ config: { order_session_timeout } }));
  store.dispatch(setOrderSessionTimestamp(last));
  expect(enterOrderSession()).toBe(isNew);
  expect(store.getState().orderItems).toHaveLength(linesLeft);
  expect(store.getState().orderSessionTimestamp).toEqual(order_session_timeout ? now : last);
});

test('what is added from outside the menu begins a new order where the last one has expired, and outlives its entry', async () => {
  store.dispatch(updateTheme({ config: { order_session_timeout: 30 } }));
  store.dispatch(setOrderSessionTimestamp(minutesAgo(31)));
  store.dispatch(saveMenu([]));
  expect(await readyToAdd()).toBe(false);
  expect(store.getState().orderItems).toHaveLength(1);

  store.dispatch(saveMenu([{ id: 1 } as Category]));
  expect(await readyToAdd()).toBe(true);
  expect(store.getState().orderItems).toEqual([]);
  store.dispatch(filterOrderItems([[{ id: 2 }] as unknown as CartLine]));
  enterOrderSession();
  expect(store.getState().orderItems).toHaveLength(1);
});
