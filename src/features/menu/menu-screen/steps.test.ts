/*
 * Presses the cart through checkoutOpener and counts how often a screen is opened. The store is
 * shared by the tests, so company, site, user, menu and loader are set anew before each one, and
 * navigation is replaced by a mock.
 */
import { Lifetime } from '@/core/lifetime/lifetime';
import type { Company } from '@/core/model/company';
import type { Category } from '@/core/model/menu';
import { navigation } from '@/core/navigation';
import { saveMenu, setCompany, setLoader, setSelectedStore, setUser, updateKioskData } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { checkoutOpener } from './open-checkout';

const pizzas = {
  id: 5,
  name: 'Pizza',
  sites: [],
  products: [
    { id: 51, sites: [{ id: 3, available: true }] },
    { id: 52, sites: [{ id: 3, available: false }] },
  ],
} as unknown as Category;

const isCovered = () => store.getState().loader.show;
const open = jest.fn();
let life: Lifetime;

beforeEach(() => {
  open.mockReset();
  jest.spyOn(navigation, 'open').mockImplementation(open);
  life = new Lifetime();
  store.dispatch(setCompany({ id: 9 } as Company));
  store.dispatch(setSelectedStore(3));
  store.dispatch(setUser(false));
  store.dispatch(saveMenu([pizzas]));
  // A cover left by an earlier run would make isCovered true without any press.
  store.dispatch(setLoader({ show: false }));
});
afterEach(() => life.end());

describe('with time passing', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test.each([true, false])('two presses of the cart open checkout once (kiosk: %s)', (enabled) => {
    store.dispatch(updateKioskData({ enabled }));
    const openCheckout = checkoutOpener(life);
    openCheckout();
    openCheckout();
    expect(isCovered()).toBe(enabled);
    // The press at 999 ms is still dropped and the one at 1000 ms counts. The last 10 ms let what
    // that press put off happen before the second opening is expected.
    jest.advanceTimersByTime(999);
    openCheckout();
    expect(open).toHaveBeenCalledTimes(1);
    jest.advanceTimersByTime(1);
    openCheckout();
    jest.advanceTimersByTime(10);
    expect(open).toHaveBeenCalledTimes(2);
    expect(isCovered()).toBe(false);
  });
});
