import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import { setCompany } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { appState, type ForegroundState } from '@/platform/app-state';
import { serverClock } from './server-clock';

const onServer = Date.UTC(2026, 5, 1, 10, 59, 30) / 1000;
let fetchSystemTime: jest.SpiedFunction<typeof api.fetchSystemTime>;

beforeEach(async () => {
  // The device's clock is wrong by hours.
  jest.useFakeTimers({ now: Date.UTC(2026, 5, 1, 3, 17, 12) });
  store.dispatch(setCompany({ id: 9 } as Company));
  fetchSystemTime = jest.spyOn(api, 'fetchSystemTime').mockResolvedValue(onServer);
  await serverClock.ask();
});

afterEach(() => jest.useRealTimers());

test('it runs on without a request, also past one that fails', async () => {
  jest.advanceTimersByTime(25 * 60_000);
  expect(serverClock.time()).toBe(onServer + 25 * 60);
  expect(fetchSystemTime).toHaveBeenCalledTimes(1);
  fetchSystemTime.mockResolvedValue('REQUEST_FAILED');
  expect(await serverClock.ask()).toBe(false);
  expect(serverClock.time()).toBe(onServer + 25 * 60);
});

test('it calls back as each of the server’s minutes has begun, until nobody listens', () => {
  const told: number[] = [];
  const stop = serverClock.subscribe(() => told.push(Number(serverClock.time()) - onServer));
  jest.advanceTimersByTime(100_000);
  expect(told).toEqual([31, 91]);
  stop();
  expect(jest.getTimerCount()).toBe(0);
});

test('it calls back at once when the app returns, whose timers stood still', () => {
  let change: (state: ForegroundState) => void = () => {};
  jest.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    change = listener;
    return () => {};
  });
  const told: unknown[] = [];
  const stop = serverClock.subscribe(() => told.push(serverClock.time()));
  change('background');
  jest.setSystemTime(Date.now() + 40 * 60_000);
  change('active');
  expect(told).toEqual([onServer + 40 * 60]);
  stop();
});
