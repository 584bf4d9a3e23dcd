import { api } from '@/core/backend';
import { refreshSites } from '@/core/catalogue/site';
import type { CartProductEntry } from '@/core/model/cart';
import type { Company } from '@/core/model/company';
import type { Category } from '@/core/model/menu';
import type { OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import {
  filterOrderItems,
  saveMenu,
  setCatalogLastUpdated,
  setCompany,
  setLoader,
  setSelectedStore,
  setSites,
  setUser,
  updateCustomerOrderOptions,
} from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import type { SetupDraft } from './draft';
import { dropDraft, moveDraft, openDraft, removalNotice, saveOrderSetup } from './order-setup';

const pickup: OrderType = { id: 1, type: 'pickup', name: 'Pickup' };
const dineIn: OrderType = { id: 2, type: 'other', based_on: 'pickup', name: 'Dine in' };
const delivery: OrderType = { id: 3, type: 'delivery', name: 'Delivery' };
const newtown = { id: 3, name: 'Newtown', order_types: [pickup, dineIn, delivery], hours: {} } as unknown as Site;
const perth = { id: 4, name: 'Perth', order_types: [delivery], hours: { normal: {} } } as unknown as Site;
const home = { address: '1 King St' };
const work = { address: '2 Queen St' };

let fetchSites: jest.SpiedFunction<typeof api.fetchSites>;
let loaderShown: boolean[];
let stop: () => void;
const draft = (change: Partial<SetupDraft> = {}) => ({ ...(openDraft() as SetupDraft), ...change });
const options = () => store.getState().customerOrderOptions;

beforeEach(() => {
  fetchSites = jest.spyOn(api, 'fetchSites').mockResolvedValue([newtown, perth]);
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue({ id: 7 });
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue('REQUEST_FAILED');
  store.dispatch(setCompany({ id: 9 } as Company));
  store.dispatch(setSites([newtown, perth]));
  store.dispatch(setSelectedStore(3));
  store.dispatch(setUser({ id: 7 }));
  store.dispatch(setLoader({ show: false }));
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
    if (show !== (loaderShown.at(-1) ?? false)) loaderShown.push(show);
  });
});
afterEach(() => stop());

describe('saving the order setup', () => {
  test('without a change leaves the order as it is', async () => {
    const before = options();
    await saveOrderSetup(draft());
    expect(options()).toBe(before);
  });

  test('with another pickup type keeps the address and has the contact details checked again', async () => {
    await saveOrderSetup(draft({ chosenType: dineIn, address: work }));
    expect(options()).toMatchObject({
      orderType: dineIn,
      orderNotes: 'No onion',
      emailValid: false,
      singleUseCardToken: '',
      selectedDeliveryDetails: home,
    });
    expect(options()).not.toHaveProperty('fromQrLanding');
    expect(loaderShown).toEqual([]);
  });

  test.each([
    ['arrive', [newtown, perth]],
    ['fail to', 'REQUEST_FAILED' as const],
  ])('with another address covers the app until the sites for it %s', async (_case, reply) => {
    fetchSites.mockResolvedValue(reply);
    await saveOrderSetup(draft({ chosenType: delivery, address: work }));
    expect(fetchSites).toHaveBeenCalledWith({
      company: 9,
      customer_id: 7,
      orderOptions: expect.objectContaining({ orderType: delivery, selectedDeliveryDetails: work }),
    });
    expect(loaderShown).toEqual([true, false]);
  });
});

test('a save that takes something out of the cart tells what', async () => {
  const listed = (id: number, name: string, siteId: number) =>
    ({ id, name, category_id: 1, quantity: 1, sites: [{ id: siteId, available: true }] }) as CartProductEntry;
  const [tea, cake] = [listed(21, 'Tea', 3), listed(22, 'Cake &amp; cream', 4)];
  store.dispatch(saveMenu([{ id: 1, name: '', sites: [{ id: 3, available: true }], products: [tea, cake] }]));
  store.dispatch(filterOrderItems([[tea], [cake], [cake]]));
  expect(removalNotice()?.body).toBe("Newtown doesn't offer Cake & cream.");
  await saveOrderSetup(draft());
  expect(store.getState().orderItems).toEqual([[tea]]);
  expect(removalNotice()).toBeNull();
});

describe('a draft that looks at another site', () => {
  const menuOf = (siteId: unknown) => [{ id: 1, name: `Menu of ${siteId}`, sites: [] }] as Category[];
  let fetchCatalog: jest.SpiedFunction<typeof api.fetchCatalog>;
  beforeEach(() => {
    store.dispatch(saveMenu(menuOf(3)));
    fetchCatalog = jest.spyOn(api, 'fetchCatalog').mockImplementation(async ({ site_id }) => menuOf(site_id));
  });

  test('takes its hours and menu under cover, and gives all back when it is dropped', async () => {
    const opened = draft({ chosenType: delivery });
    await moveDraft(opened, perth);
    expect(store.getState()).toMatchObject({ selectedStore: '4', openingHours: perth.hours, menu: menuOf(4) });
    expect(options().orderType).toEqual(delivery);
    expect(loaderShown).toEqual([true, false]);

    await dropDraft(opened);
    expect(store.getState()).toMatchObject({ selectedStore: '3', openingHours: newtown.hours, menu: menuOf(3) });
    expect(options().orderType).toEqual(pickup);
  });

  test('gives the order the confirmed type, whatever the other site had made of it', async () => {
    const opened = draft({ imposedType: delivery });
    await moveDraft(opened, perth);
    await moveDraft(opened, newtown);
    expect(options().orderType).toEqual(delivery);
    await saveOrderSetup(opened);
    expect(options().orderType).toEqual(pickup);
  });

  test('keeps a type that the customer was told of', async () => {
    const opened = draft({ chosenType: delivery, imposedType: delivery });
    await moveDraft(opened, perth);
    await dropDraft(opened);
    expect(options().orderType).toEqual(delivery);
  });

  test('gets there with the stored menu where no other comes, and asks again at the next chance', async () => {
    store.dispatch(setCatalogLastUpdated(500));
    fetchCatalog.mockResolvedValue('REQUEST_FAILED');
    await moveDraft(draft(), perth);
    expect(fetchCatalog).toHaveBeenCalled();
    expect(store.getState()).toMatchObject({ selectedStore: '4', menu: menuOf(3), catalogLastUpdated: null });
  });

  test("doesn't undo a site that was chosen while its menu was on the way", async () => {
    const moving = moveDraft(draft(), perth);
    store.dispatch(setSelectedStore(5));
    await moving;
    expect(store.getState()).toMatchObject({ selectedStore: '5', menu: menuOf(3) });
  });
});

describe('refreshed sites', () => {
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
    fetchSites.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    const first = refreshSites();
    await refreshSites();
    answer([newtown]);
    await first;
    expect(store.getState().sites).toHaveLength(2);
  });
});
