import { api } from '@/core/backend';
import type { SavedAddress } from '@/core/model/address';
import type { Company } from '@/core/model/company';
import { setCompany, setUser, updateCustomerOrderOptions } from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { deliveryDetailsOf } from './addresses';
import { deleteAddress, saveAddress, updateAddress } from './saved-addresses';

const home: SavedAddress = {
  id: 1,
  address: '5/12 High St, Riverton',
  short_address: '5/12 High St',
  subpremise: '5',
  latitude: '-33.5',
  longitude: '151.5',
  place_id: 'high-12',
};
const flatSeven = { unit: '7', notes: '', name: '' };
const ordersAddress = () => store.getState().customerOrderOptions.selectedDeliveryDetails;

beforeEach(() => {
  store.dispatch(setCompany({ id: 9 } as Company));
  store.dispatch(setUser({ id: 7 }));
  const selectedDeliveryDetails = deliveryDetailsOf(home);
  store.dispatch(updateCustomerOrderOptions({ ...initialState.customerOrderOptions, selectedDeliveryDetails }));
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue({ id: 7, addresses: [home] });
});

test.each([
  ['reaches the order that goes there', home, {}, '7/12 High St'],
  ['leaves an order to another address', { ...home, id: 2 }, {}, '5/12 High St'],
  ['that the backend refuses changes nothing', home, 'REQUEST_FAILED', '5/12 High St'],
])('an edited flat number %s', async (_case, address, reply, shortAddress) => {
  const send = jest.spyOn(api, 'updateAddress').mockResolvedValue(reply);
  expect(await updateAddress(address, flatSeven)).toBe(reply !== 'REQUEST_FAILED');
  expect(send).toHaveBeenCalled();
  expect(ordersAddress()).toMatchObject({ shortAddress, coords: { lat: -33.5, lng: 151.5 } });
});

test.each([
  ['leaves the order that goes there without one', home, {}, undefined],
  ['leaves an order to another address', { ...home, id: 2 }, {}, '5/12 High St'],
  ['that the backend refuses changes nothing', home, 'REQUEST_FAILED', '5/12 High St'],
])('a deleted address %s', async (_case, address, reply, shortAddress) => {
  jest.spyOn(api, 'deleteAddress').mockResolvedValue(reply);
  expect(await deleteAddress(address)).toBe(reply !== 'REQUEST_FAILED');
  expect(ordersAddress()?.shortAddress).toBe(shortAddress);
});

test("a stored address counts although the customer can't be fetched", async () => {
  jest.spyOn(api, 'saveAddress').mockResolvedValue({ ...home, id: 3 });
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue('REQUEST_FAILED');
  expect(await saveAddress(deliveryDetailsOf(home), '')).toMatchObject({ id: 3 });
  expect(store.getState().user).toEqual({ id: 7 });
});

test("the next customer gets neither the last one's record nor their address", async () => {
  jest.spyOn(api, 'saveAddress').mockResolvedValue(home);
  jest.spyOn(api, 'fetchCustomer').mockImplementation(async () => {
    store.dispatch(setUser({ id: 8 }));
    return { id: 7, addresses: [home] };
  });
  expect(await saveAddress(deliveryDetailsOf(home), '')).toBeNull();
  expect(store.getState().user).toEqual({ id: 8 });
});

test('an address whose reply was lost is not stored again, and keeps what was typed since', async () => {
  const save = jest.spyOn(api, 'saveAddress').mockResolvedValue('REQUEST_FAILED');
  const update = jest.spyOn(api, 'updateAddress').mockResolvedValue({});
  const fetch = jest.spyOn(api, 'fetchCustomer').mockResolvedValue({ id: 7 });
  save.mockClear();
  expect(await saveAddress(deliveryDetailsOf(home), '')).toBeNull();
  fetch.mockResolvedValue('REQUEST_FAILED');
  expect(await saveAddress(deliveryDetailsOf(home), '')).toBeNull();
  fetch.mockResolvedValue({ id: 7, addresses: [home] });
  expect(await saveAddress(deliveryDetailsOf(home), 'Ring twice')).toMatchObject({ id: home.id });
  expect(save).toHaveBeenCalledTimes(1);
  expect(update).toHaveBeenCalledWith(
    expect.objectContaining({ address: expect.objectContaining({ notes: 'Ring twice' }) }),
  );
});
