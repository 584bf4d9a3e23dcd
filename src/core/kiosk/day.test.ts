import { api } from '@/core/backend';
import { Lifetime } from '@/core/lifetime/lifetime';
import { beginUninterrupted } from '@/core/lifetime/under-way';
import type { Company } from '@/core/model/company';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { setCompany, setSelectedStore, setSites, updateKioskEnabled } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { restartApp } from '@/platform/restart';
import { followHours, kioskIsOpen } from './hours';
import { scheduleRestart } from './restart';

jest.mock('@/platform/restart', () => ({ restartApp: jest.fn() }));
jest.mock('@/platform/logging', () => ({ SentryLoggingService: { captureMessage() {}, captureException() {} } }));

const minute = 60_000;
let home: Lifetime;
let isOnline: boolean;

const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

beforeEach(() => {
  jest.useFakeTimers();
  navigation.restart();
  home = new Lifetime();
});
afterEach(() => {
  home.end();
  expect(jest.getTimerCount()).toBe(0);
  jest.useRealTimers();
});

describe('opening hours', () => {
  const blocks = (...times: string[]) => ({
    pickup: times.map((time) => ({ start: time.slice(0, 5), end: time.slice(6) })),
  });
  const hours = {
    normal: {
      monday: blocks('09:00-12:00', '13:00-17:00'),
      tuesday: blocks('09:00-17:00'),
      friday: blocks('18:00-02:00'),
    },
    special: { '12 January': { closed: true } },
  };
  /** The 4th is a Monday. */
  const inPerth = (time: string) => Date.parse(`2027-01-${time.replace(' ', 'T')}+08:00`);
  const goTo = (time: string) => pass(inPerth(time) - Date.now());

  async function openAt(time: string) {
    jest.setSystemTime(inPerth(time));
    followHours(home);
    await pass(0);
  }

  beforeEach(() => {
    isOnline = true;
    kioskIsOpen.set(true);
    store.dispatch(setCompany({ id: 1 } as Company));
    store.dispatch(setSites([{ id: 1, timezone: 'Australia/Perth', hours } as unknown as Site]));
    store.dispatch(setSelectedStore('1'));
    jest
      .spyOn(api, 'fetchSystemTime')
      .mockImplementation(async () => (isOnline ? Math.floor(Date.now() / 1000) : 'REQUEST_FAILED'));
  });

  test.each([
    ['05 08:59:59', false],
    ['05 09:00:00', true],
    ['05 17:00:00', true],
    ['05 17:00:01', false],
    ['06 12:00:00', false],
    ['08 23:00:00', true],
    ['12 12:00:00', false],
  ])('on January %s the kiosk is open: %s', async (time, open) => {
    await openAt(time);
    expect(kioskIsOpen.get()).toBe(open);
  });

  test.each([true, false])('one home follows two days (the server goes on answering: %s)', async (staysOnline) => {
    await openAt('03 23:59:30');
    await goTo('04 08:59:59');
    isOnline = staysOnline;
    const seen = [kioskIsOpen.get()];
    for (const time of ['04 09:00:00', '04 12:00:01', '04 13:00:00', '04 17:00:01']) {
      await goTo(time);
      seen.push(kioskIsOpen.get());
    }
    isOnline = true;
    await goTo('05 09:00:00');
    expect([...seen, kioskIsOpen.get()]).toEqual([false, true, false, true, false, true]);
  });

  test('staff open the store on a day on which it was to be closed, and close it at noon', async () => {
    const staffSet = (special: object) =>
      store.dispatch(
        setSites([{ id: 1, timezone: 'Australia/Perth', hours: { ...hours, special } } as unknown as Site]),
      );
    await openAt('12 10:00:00');
    const seen = [kioskIsOpen.get()];
    staffSet({});
    seen.push(kioskIsOpen.get());
    staffSet({ '12 January': blocks('09:00-12:00') });
    await goTo('12 12:00:01');
    expect([...seen, kioskIsOpen.get()]).toEqual([false, true, false]);
  });

  test('a first refresh that fails is made up for', async () => {
    isOnline = false;
    await openAt('05 20:00:00');
    expect([kioskIsOpen.get(), store.getState().loader.show]).toEqual([true, false]);
    isOnline = true;
    await pass(minute);
    expect(kioskIsOpen.get()).toBe(false);
  });

  test('closing time does not cover a payment', async () => {
    await openAt('05 16:59:00');
    navigation.open('checkout');
    jest.mocked(api.fetchSystemTime).mockReturnValue(new Promise(() => {}));
    await goTo('05 17:00:01');
    expect([kioskIsOpen.get(), store.getState().loader.show]).toEqual([false, false]);
    await pass(30_000);
  });
});

describe('the daily restart', () => {
  let day = 4;

  beforeEach(() => {
    jest.mocked(restartApp).mockReset().mockResolvedValue();
    store.dispatch(updateKioskEnabled(true));
    jest.setSystemTime(new Date(2027, 0, day++, 23, 57, 50));
    home.add(scheduleRestart());
  });
  afterEach(() => store.dispatch(updateKioskEnabled(false)));

  /** The next customer finds a new home. */
  function replaceHome() {
    home.end();
    home = new Lifetime();
    home.add(scheduleRestart());
  }

  test('comes once, in the last minute before its time', async () => {
    await pass(2 * minute - 1);
    expect(restartApp).not.toHaveBeenCalled();
    await pass(60 * minute);
    expect(restartApp).toHaveBeenCalledTimes(1);
  });

  test('is made up for, though a customer keeps the kiosk and each leaves a new home', async () => {
    await pass(1.5 * minute);
    replaceHome();
    navigation.open('checkout');
    await pass(30 * minute);
    expect(restartApp).not.toHaveBeenCalled();
    navigation.restart();
    replaceHome();
    await pass(1000);
    expect(restartApp).toHaveBeenCalledTimes(1);
    await pass(60 * minute);
    expect(restartApp).toHaveBeenCalledTimes(1);
  });

  test('waits five minutes for a payment that never ends, once its customer has gone', async () => {
    home.add(beginUninterrupted());
    navigation.open('checkout');
    await pass(10 * minute);
    navigation.restart();
    await pass(5 * minute);
    expect(restartApp).not.toHaveBeenCalled();
    await pass(1000);
    expect(restartApp).toHaveBeenCalledTimes(1);
  });
});
