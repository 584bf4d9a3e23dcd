/*
 * Saves order setups into a store with two sites, then looks at the options written, the request
 * sent and the times the loader was up. The second group calls refreshSites with replies that
 * change the selected site, leave it out, fail or come too late. Both groups share one starting
 * state: customer 7 at Newtown, picking up, with a delivery address already stored.
 */
import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import {
  setCompany,
  setLoader,
  setSelectedStore,
  setSites,
  setUser,
  updateCustomerOrderOptions,
} from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { analytics } from '@/platform/analytics';
import { saveOrderSetup } from './order-setup';
import { refreshSites } from './site';

const pickup: OrderType = { id: 1, type: 'pickup', name: 'Pickup' };
/**
 * Its type is 'other' and only based_on makes it a pickup, so it tests that the address is kept by
 * more than the type's name.
 */
const dineIn: OrderType = { id: 2, type: 'other', based_on: 'pickup', name: 'Dine in' };
const delivery: OrderType = { id: 3, type: 'delivery', name: 'Delivery' };
const newtown = { id: 3, name: 'Newtown', order_types: [pickup, dineIn, delivery], hours: {} } as unknown as Site;
/**
 * The hours differ from Newtown's empty ones, so that a test can tell whose opening hours were
 * taken.
 */
const perth = { id: 4, name: 'Perth', order_types: [delivery], hours: { normal: {} } } as unknown as Site;
const home = { address: '1 King St' };
const work = { address: '2 Queen St' };

let fetchSites: jest.SpiedFunction<typeof api.fetchSites>;
let loaderShown: boolean[];
let stop: () => void;
const options = () => store.getState().customerOrderOptions;

beforeEach(() => {
  fetchSites = jest.spyOn(api, 'fetchSites').mockResolvedValue([newtown, perth]);
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue({ id: 7 });
  store.dispatch(setCompany({ id: 9 } as Company));
  store.dispatch(setSites([newtown, perth]));
  store.dispatch(setSelectedStore(3));
  store.dispatch(setUser({ id: 7 }));
  store.dispatch(setLoader({ show: false }));
  // Starts with values that a changed setup has to reset or drop: the checked email, the one-time
  // card token and the QR mark. The notes and the address are there to be kept.
  store.dispatch(
    updateCustomerOrderOptions({
      ...initialState.customerOrderOptions,
      orderType: pickup,
      orderNotes: 'No onion',
      emailValid: true,
      singleUseCardToken: 'tok',
      selectedDeliveryDetails: home,
      fromQrLanding: true,
    }),
  );
  loaderShown = [];
  stop = store.subscribe(() => {
    const { show } = store.getState().loader;
    // The listener runs on every dispatch, so only a change of the flag is recorded, starting from
    // hidden. Covering the app once therefore reads as true, false.
    if (show !== (loaderShown.at(-1) ?? false)) loaderShown.push(show);
  });
});
afterEach(() => stop());

describe('saving the order setup', () => {
  test('without a change writes nothing', async () => {
    const before = store.getState();
    await saveOrderSetup({ orderType: pickup, selectedDeliveryDetails: home, selectedSite: newtown });
    // Compares the state object itself: even a write of equal values that builds a new state would
    // fail.
    expect(store.getState()).toBe(before);
  });

  test('with another pickup type keeps the address and has the contact details checked again', async () => {
    await saveOrderSetup({ orderType: dineIn, selectedDeliveryDetails: home, selectedSite: newtown });
    expect(options()).toMatchObject({
      orderType: dineIn,
      orderNotes: 'No onion',
      emailValid: false,
      singleUseCardToken: '',
      selectedDeliveryDetails: home,
    });
    // orderOptionsFor lists the fields it carries over, and whatever it doesn't name is gone from
    // the new options.
    expect(options()).not.toHaveProperty('fromQrLanding');
    // Neither site nor address moved, so there is nothing to wait for and the app is never
    // covered.
    expect(loaderShown).toEqual([]);
  });

  test.each([
    ['arrive', [newtown, perth]],
    ['fail to', 'REQUEST_FAILED' as const],
  ])('with another address covers the app until the sites for it %s', async (_case, reply) => {
    fetchSites.mockResolvedValue(reply);
    await saveOrderSetup({ orderType: delivery, selectedDeliveryDetails: work, selectedSite: newtown });
    // The new options are stored before the sites are asked for. In the other order the request
    // would still carry the old address and order type.
    expect(fetchSites).toHaveBeenCalledWith({
      company: 9,
      customer_id: 7,
      orderOptions: expect.objectContaining({ orderType: delivery, selectedDeliveryDetails: work }),
    });
    expect(loaderShown).toEqual([true, false]);
  });

  test('at another site takes its opening hours, and the type at once', async () => {
    const setUserProperty = jest.spyOn(analytics, 'setUserProperty');
    await saveOrderSetup({ orderType: delivery, selectedDeliveryDetails: home, selectedSite: perth });
    // The selected site is stored as text, although the site's own id is the number 4.
    expect(store.getState()).toMatchObject({ selectedStore: '4', openingHours: perth.hours });
    // Each call is a name and a value, so the calls turn into one object; of two calls with the
    // same name the last would count.
    expect(Object.fromEntries(setUserProperty.mock.calls)).toEqual({ location_id: '4', order_type: 'Delivery' });
    expect(options().orderType).toEqual(delivery);
    expect(loaderShown).toEqual([true, false]);
  });
});

describe('refreshed sites', () => {
  // Each row gives the reply, then the order type and the sites expected afterwards. In the second
  // row pickup is no longer offered, so the first type of the refreshed site takes its place. In
  // the third, the list lacks site 3, the selected one, and the old list stays.
  test.each<[string, Site[] | 'REQUEST_FAILED', OrderType, Site[]]>([
    ['replace the list', [{ ...newtown, name: 'King Street' }], pickup, [{ ...newtown, name: 'King Street' }]],
    [
      'that dropped the order type give the first',
      [{ ...newtown, order_types: [delivery] }],
      delivery,
      [{ ...newtown, order_types: [delivery] }],
    ],
    ['without the selected one are ignored', [perth], pickup, [newtown, perth]],
    ['that fail change nothing', 'REQUEST_FAILED', pickup, [newtown, perth]],
  ])('%s', async (_case, reply, orderType, sites) => {
    fetchSites.mockResolvedValue(reply);
    await refreshSites();
    expect(fetchSites).toHaveBeenCalled();
    expect(store.getState().sites).toEqual(sites);
    expect(options().orderType).toEqual(orderType);
  });

  test('that arrive after newer ones are dropped', async () => {
    let answer = (_: Site[]) => {};
    // Holds only the first request open; the second gets the default reply with both sites. The
    // promise runs its function at once, so `answer` is the real resolver by the time it is
    // called.
    fetchSites.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    const first = refreshSites();
    await refreshSites();
    answer([newtown]);
    await first;
    // The late reply had one site, so two prove that it was dropped.
    expect(store.getState().sites).toHaveLength(2);
  });
});
