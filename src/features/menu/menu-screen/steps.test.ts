import { api } from '@/core/backend';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { Company } from '@/core/model/company';
import type { Customer } from '@/core/model/customer';
import type { Category } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import { connectRouter, type Router } from '@/core/navigation';
import {
  saveMenu,
  setCompany,
  setDealModal,
  setLoader,
  setPromotions,
  setSelectedStore,
  setUser,
  updateKioskData,
} from '@/core/state/actions';
import { store } from '@/core/state/store';
import { followSite, loadMenu } from './loading';
import { checkoutOpener } from './open-checkout';
import { followOpenedMessage } from './opened-message';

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
let scenes: string[];
let life: Lifetime;

beforeEach(() => {
  open.mockReset();
  scenes = ['checkout', 'productItems'];
  connectRouter({ has: (key: string) => scenes.includes(key), open } as unknown as Router);
  life = new Lifetime();
  store.dispatch(setCompany({ id: 9 } as Company));
  store.dispatch(setSelectedStore(3));
  store.dispatch(setUser(false));
  store.dispatch(saveMenu([pizzas]));
  store.dispatch(setLoader({ show: false }));
});
afterEach(() => life.end());

describe('loading the menu', () => {
  test.each<[string, { quiet: boolean; inView: boolean }, Category[], boolean]>([
    ['at first, while the customer waits for it', { quiet: true, inView: true }, [], true],
    ['at first, behind another screen', { quiet: true, inView: false }, [], false],
    ['again, with a menu on the device', { quiet: true, inView: true }, [pizzas], false],
    ["at the customer's wish", { quiet: false, inView: true }, [pizzas], true],
  ])('%s', async (_case, how, menu, covers) => {
    store.dispatch(saveMenu(menu));
    store.dispatch(setLoader({ show: true }));
    const during: boolean[] = [];
    jest.spyOn(api, 'checkIfShouldFetchMenu').mockImplementation(async () => {
      during.push(isCovered());
      return 'REQUEST_FAILED';
    });
    jest.spyOn(api, 'fetchCatalog').mockResolvedValue('REQUEST_FAILED');
    expect(await loadMenu(how)).toBe(false);
    expect(during).toEqual([covers]);
    expect(isCovered()).toBe(false);
  });
});

describe('another site', () => {
  beforeEach(() => store.dispatch(setLoader({ show: true })));

  test('asks nothing for a guest', async () => {
    const fetchCustomer = jest.spyOn(api, 'fetchCustomer');
    await followSite();
    expect(fetchCustomer).not.toHaveBeenCalled();
    expect(isCovered()).toBe(false);
  });

  test.each<[string, Customer | 'REQUEST_FAILED', Customer | false, Customer | false]>([
    ['brings the customer as that site knows them', { id: 7, credit: 5 }, { id: 7 }, { id: 7, credit: 5 }],
    ['keeps the customer when the request fails', 'REQUEST_FAILED', { id: 7 }, { id: 7 }],
    ['brings nobody back who signed out meanwhile', { id: 7, credit: 5 }, false, false],
  ])('%s', async (_case, reply, userThen, userAfter) => {
    store.dispatch(setUser({ id: 7 }));
    const fetchCustomer = jest.spyOn(api, 'fetchCustomer').mockImplementation(async () => {
      store.dispatch(setUser(userThen));
      return reply;
    });
    await followSite();
    expect(fetchCustomer).toHaveBeenCalledWith({ company: 9, customer_id: 7, site_id: '3' });
    expect(store.getState().user).toEqual(userAfter);
    expect(isCovered()).toBe(false);
  });
});

describe('with time passing', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test('a message that opened the app leads to its category once the menu stands', () => {
    const message = { route: 'productItems', props: '{"payload_product_key":"52"}' };
    followOpenedMessage(message, life, true);
    jest.advanceTimersByTime(499);
    expect(open).not.toHaveBeenCalled();
    jest.advanceTimersByTime(1);
    expect(open).toHaveBeenCalledWith(
      'productItems',
      expect.objectContaining({ categoryID: 5, categoryTitle: 'Pizza', products: [pizzas.products?.[0]] }),
    );
    followOpenedMessage(message, life, false);
    jest.advanceTimersByTime(0);
    expect(open).toHaveBeenCalledTimes(2);
    followOpenedMessage({ ...message, props: '{"payload' }, life, false);
    jest.advanceTimersByTime(500);
    expect(open).toHaveBeenCalledTimes(2);
  });

  test.each([
    ['12', 12],
    ['13', undefined],
  ])('a message about the deal %s opens what there is of it', (key, id) => {
    store.dispatch(setDealModal({ selectedDeal: null, categories: null, company: null }));
    store.dispatch(setPromotions([{ id: 12 } as Promotion]));
    followOpenedMessage({ route: 'dealModal', props: `{"payload_promotion_key":"${key}"}` }, life, false);
    jest.advanceTimersByTime(500);
    expect(store.getState().dealModal.selectedDeal?.id).toBe(id);
  });

  test.each([true, false])('two presses of the cart open checkout once (kiosk: %s)', (enabled) => {
    store.dispatch(updateKioskData({ enabled }));
    const openCheckout = checkoutOpener(life);
    openCheckout();
    openCheckout();
    expect(isCovered()).toBe(enabled);
    jest.advanceTimersByTime(999);
    openCheckout();
    expect(open).toHaveBeenCalledTimes(1);
    jest.advanceTimersByTime(1);
    openCheckout();
    jest.advanceTimersByTime(1);
    expect(open).toHaveBeenCalledTimes(2);
  });

  test('without a checkout nothing covers the kiosk', () => {
    scenes = [];
    store.dispatch(updateKioskData({ enabled: true }));
    checkoutOpener(life)();
    expect(isCovered()).toBe(false);
  });
});
