import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { Category } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import { saveMenu, setCatalogLastUpdated, setCompany, setSelectedStore, setSites, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { checkMenuTimeRestrictions, followCategoryHours } from './category-restrictions';
import { ensureMenu, refreshMenu, waitForMenu } from './menu';

const breakfast = {
  id: 1,
  name: 'Breakfast',
  sites: [],
  time_restrictions: [3, 4].map((site_id) => ({
    site_id,
    rule: 'hide',
    message: 'Until 11',
    times: { daily: [{ start: '07:00', end: '11:00' }] },
  })),
} as Category;
const lunch = { id: 2, name: 'Lunch', sites: [] } as unknown as Category;

/** 10:30 in Sydney, 07:30 in Perth. */
const morning = Date.UTC(2026, 5, 1, 0, 30) / 1000;

let check: jest.SpiedFunction<typeof api.checkIfShouldFetchMenu>;
let fetchCatalog: jest.SpiedFunction<typeof api.fetchCatalog>;
let fetchSystemTime: jest.SpiedFunction<typeof api.fetchSystemTime>;

beforeEach(() => {
  check = jest.spyOn(api, 'checkIfShouldFetchMenu').mockResolvedValue(501);
  fetchCatalog = jest.spyOn(api, 'fetchCatalog');
  fetchSystemTime = jest.spyOn(api, 'fetchSystemTime').mockResolvedValue(morning);
  store.dispatch(setCompany({ id: 9 } as Company));
  store.dispatch(
    setSites([
      { id: 3, timezone: 'Australia/Sydney' },
      { id: 4, timezone: 'Australia/Perth' },
    ] as Site[]),
  );
  store.dispatch(setSelectedStore(3));
  store.dispatch(setUser({ id: 7 }));
  store.dispatch(saveMenu([lunch]));
  store.dispatch(setCatalogLastUpdated(500));
});

test.each<[string, Category[], number | null, string | number, boolean]>([
  ['no newer menu', [lunch], 500, '499', false],
  ['a menu of the second in which it was fetched', [lunch], 500, '500', true],
  ['a menu of unknown age', [lunch], null, 1, true],
  ['a failed check', [lunch], 500, 'REQUEST_FAILED', false],
  ['a failed check and no menu at all', [], 500, 'REQUEST_FAILED', true],
])('with %s', async (_case, menu, mark, lastUpdate, fetches) => {
  store.dispatch(saveMenu(menu));
  store.dispatch(setCatalogLastUpdated(mark));
  check.mockResolvedValue(lastUpdate);
  fetchCatalog.mockResolvedValue([breakfast]);
  expect(await refreshMenu()).toBe(fetches);
  expect(check).toHaveBeenCalledWith(9);
  expect(store.getState().menu).toEqual(fetches ? [breakfast] : menu);
});

test('a request that never gets an answer holds up no later one', async () => {
  jest.useFakeTimers();
  check.mockReturnValueOnce(new Promise(() => {}));
  void refreshMenu();
  await jest.advanceTimersByTimeAsync(30_000);
  jest.useRealTimers();
  fetchCatalog.mockResolvedValue([breakfast]);
  expect(await refreshMenu()).toBe(true);
});

test('a failed fetch leaves the menu and its mark', async () => {
  fetchCatalog.mockResolvedValue('REQUEST_FAILED');
  expect(await refreshMenu()).toBe(false);
  expect(fetchCatalog).toHaveBeenCalled();
  expect(store.getState()).toMatchObject({ menu: [lunch], catalogLastUpdated: 500 });
});

test.each([
  ['signed out', () => store.dispatch(setUser(false)), { customer_id: null, site_id: '3' }],
  ['chose another site', () => store.dispatch(setSelectedStore(4)), { customer_id: 7, site_id: '4' }],
])('a menu that arrives after the customer %s is fetched again', async (_case, change, asked) => {
  fetchCatalog.mockImplementationOnce(async () => {
    change();
    return [breakfast];
  });
  fetchCatalog.mockResolvedValueOnce([breakfast, lunch]);
  await refreshMenu();
  expect(fetchCatalog).toHaveBeenLastCalledWith({ company: 9, ...asked });
  expect(store.getState().menu).toEqual([breakfast, lunch]);
});

describe('what is sold now', () => {
  const isRestricted = () => {
    const rules = store.getState().categoryRestrictions;
    return Array.isArray(rules) ? undefined : rules.restrictionRules['1']?.restricted;
  };

  beforeEach(() => store.dispatch(saveMenu([breakfast])));

  test('follows the clock of the site that is asked about', async () => {
    fetchSystemTime.mockResolvedValue(morning + 3600);
    await checkMenuTimeRestrictions({ fetchTime: true });
    expect(isRestricted()).toBe(true);
    await checkMenuTimeRestrictions('4');
    expect(isRestricted()).toBe(false);
    expect(fetchSystemTime).toHaveBeenCalledTimes(1);
  });

  test('changes with the hour, without a request', async () => {
    jest.useFakeTimers();
    await checkMenuTimeRestrictions({ fetchTime: true });
    const stop = followCategoryHours();
    jest.advanceTimersByTime(29 * 60_000 + 59_000);
    expect(isRestricted()).toBe(false);
    jest.advanceTimersByTime(2000);
    expect(isRestricted()).toBe(true);
    expect(fetchSystemTime).toHaveBeenCalledTimes(1);
    stop();
    jest.useRealTimers();
  });

  test('holds for the site that was chosen while the time was asked for', async () => {
    fetchSystemTime.mockImplementation(async () => {
      store.dispatch(setSelectedStore(4));
      return morning + 3600;
    });
    await checkMenuTimeRestrictions({ selectedStore: '3', fetchTime: true });
    expect(isRestricted()).toBe(false);
  });

  test('the same rules again change nothing, nor does an unknown site', async () => {
    await checkMenuTimeRestrictions({ fetchTime: true });
    const rules = store.getState().categoryRestrictions;
    await checkMenuTimeRestrictions({ fetchTime: true });
    await checkMenuTimeRestrictions('99');
    expect(store.getState().categoryRestrictions).toBe(rules);
  });
});

test('all who miss a menu wait for one fetch, and after a failure the next one asks again', async () => {
  store.dispatch(saveMenu([]));
  fetchCatalog.mockResolvedValueOnce('REQUEST_FAILED').mockResolvedValueOnce([lunch]);
  expect(await Promise.all([ensureMenu(), waitForMenu()])).toEqual([false, false]);
  expect(await Promise.all([waitForMenu(), ensureMenu()])).toEqual([true, true]);
  expect(fetchCatalog).toHaveBeenCalledTimes(2);
});
