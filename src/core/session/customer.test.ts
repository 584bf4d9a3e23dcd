import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { Customer } from '@/core/model/customer';
import { setCompany, setSelectedStore, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { refreshCustomer, signedInId } from './customer';

const fetched = { id: 5, first_name: 'Ada' };

beforeEach(() => {
  store.dispatch(setCompany({ id: 1, name: 'Brand' } as Company));
  store.dispatch(setSelectedStore(7));
  store.dispatch(setUser({ id: 5 }));
});

test('the signed-in customer is fetched again', async () => {
  const fetchCustomer = jest.spyOn(api, 'fetchCustomer').mockResolvedValue(fetched);
  await refreshCustomer();
  expect(fetchCustomer).toHaveBeenCalledWith({ company: 1, customer_id: 5, site_id: '7' });
  expect(store.getState().user).toEqual(fetched);
});

test.each([
  ['signed out', false],
  ['gave way to another', { id: 6 }],
] as const)('a reply is dropped once the customer has %s', async (_name, user) => {
  jest.spyOn(api, 'fetchCustomer').mockImplementation(async () => {
    store.dispatch(setUser(user));
    return fetched;
  });
  await refreshCustomer();
  expect(store.getState().user).toEqual(user);
});

test('a failure or an empty reply leaves the customer, and a guest is not asked for', async () => {
  const fetchCustomer = jest.spyOn(api, 'fetchCustomer').mockResolvedValue('REQUEST_FAILED');
  await refreshCustomer();
  fetchCustomer.mockResolvedValue({} as Customer);
  await refreshCustomer();
  expect(signedInId()).toBe(5);
  store.dispatch(setUser(false));
  await refreshCustomer();
  expect(fetchCustomer).toHaveBeenCalledTimes(2);
  expect(signedInId()).toBeNull();
});
