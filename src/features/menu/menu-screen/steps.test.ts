import { Lifetime } from '@/core/lifetime/lifetime';
import type { Company } from '@/core/model/company';
import type { Category } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import { knowScenes, navigation } from '@/core/navigation';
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
let life: Lifetime;

beforeEach(() => {
  open.mockReset();
  knowScenes(['checkout']);
  jest.spyOn(navigation, 'open').mockImplementation(open);
  jest.spyOn(navigation, 'openByRoute').mockImplementation(open);
  life = new Lifetime();
  store.dispatch(setCompany({ id: 9 } as Company));
  store.dispatch(setSelectedStore(3));
  store.dispatch(setUser(false));
  store.dispatch(saveMenu([pizzas]));
  store.dispatch(setLoader({ show: false }));
});
afterEach(() => life.end());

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
    jest.advanceTimersByTime(10);
    expect(open).toHaveBeenCalledTimes(2);
    expect(isCovered()).toBe(false);
  });
});
