/*
 * Runs watchStatus against the real store on a fake clock. Theme and levels go into the store
 * first, then the starting customer, and only then does watching begin, because the watcher takes
 * its baseline from the store at that moment. Later dispatches play the changes, and the callback
 * collects the ids it is given in `celebrated`.
 */
import { beginUninterrupted } from '@/core/lifetime/under-way';
import type { SignedInCustomer } from '@/core/model/customer';
import type { Id } from '@/core/model/id';
import type { StatusLevel } from '@/core/model/loyalty';
import { cover } from '@/core/navigation/loader';
import { setStatuses, setTheme, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { analytics } from '@/platform/analytics';
import { appIcon } from '@/platform/app-icon';
import { watchStatus } from './customer-status';

// The order of the list counts, not that of the ids. Level 7 has no icon.
const levels = [30, 20, 10, 7].map((id) => ({ id }) as StatusLevel);
/**
 * Icon 99 belongs to no listed level, so that case fails on its rank and not for want of an icon.
 * Icon 30 comes first, which makes it the icon for whoever has no level.
 */
const keys = [30, 20, 10, 99].map((id) => ({ id, key: `icon-${id}` }));

const mia = (status_id?: Id) => ({ id: 1, status_id });

let celebrated: Id[];
let stop: () => void;

/**
 * The customer is dispatched before watching begins, so they are what later changes are compared
 * with and are not themselves a change.
 */
function watchFrom(user: SignedInCustomer) {
  store.dispatch(setUser(user));
  stop = watchStatus(({ id }) => celebrated.push(id));
}

beforeEach(() => {
  jest.useFakeTimers();
  celebrated = [];
  store.dispatch(setTheme({ config: { app_icon: { keys } } }));
  store.dispatch(setStatuses(levels));
});

// The tests share one store, so a watcher left subscribed would react to the dispatches of the
// next test.
afterEach(() => {
  stop();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

// Ranks are places in the list: 30 is 0, 20 is 1, 10 is 2, and an id that is not found is -1. Two
// quick climbs go from 0 to 2 and give one celebration, as only the customer at the end of the
// wait is compared.
test.each<[string, SignedInCustomer, SignedInCustomer[], Id[]]>([
  ['a climb', mia(30), [mia(20), mia(20)], [20]],
  ['a first level', mia(''), [mia(30)], [30]],
  ['two quick climbs', mia(30), [mia(20), mia(10)], [10]],
  ['a fall', mia(10), [mia(20)], []],
  ['a climb that is taken back at once', mia(30), [mia(20), mia(30)], []],
  ['signing in', false, [mia(10)], []],
  ['a climb and a log-out', mia(30), [mia(20), false], []],
  ['another person', mia(30), [mia(20), { id: 2, status_id: 10 }], []],
  ['a level that is not listed', mia(30), [mia(99)], []],
  ['a level without an icon', mia(30), [mia(7)], []],
  ['an id of another kind', mia(30), [mia('20')], []],
])('what is celebrated after %s', (_, first, changes, expected) => {
  watchFrom(first);
  for (const user of changes) store.dispatch(setUser(user));
  jest.advanceTimersByTime(1500);
  // Showing and hiding the loader makes the watcher look again, which must not repeat a
  // celebration.
  cover()();
  jest.runAllTimers();
  expect(celebrated).toEqual(expected);
});

// The wait that ends under the loader compares nothing, so 30 stays the baseline and hiding the
// loader starts another 1500 ms. The order begins 1 ms before that ends and holds the comparison
// back until `placed()`, which runs it at once.
test('the celebration waits for the loader, and for an order that is under way', () => {
  watchFrom(mia(30));
  store.dispatch(setUser(mia(20)));
  const uncover = cover();
  jest.advanceTimersByTime(5000);
  uncover();
  jest.advanceTimersByTime(1499);
  const placed = beginUninterrupted();
  jest.advanceTimersByTime(5000);
  expect(celebrated).toEqual([]);
  placed();
  expect(celebrated).toEqual([20]);
});

// Level 7 has no icon, so icon-10 stays. The customer without a level gets the first icon and
// sends nothing to analytics; the log-out sends "unknown false" and finds icon-30 already set.
test('icon and analytics follow the level; the icon is set only when it differs', () => {
  const told = jest.spyOn(analytics, 'setUserProperty');
  const set = jest.spyOn(appIcon, 'setAppIcon');
  watchFrom(false);
  for (const user of [mia(10), { ...mia(10), credit: 5 }, mia(7), mia(), false as const]) store.dispatch(setUser(user));
  expect(set.mock.calls.flat()).toEqual(['icon-10', 'icon-30']);
  expect(told.mock.calls.map(([, value]) => value).join(' ')).toBe('10 true 10 true 7 true unknown false');
});
