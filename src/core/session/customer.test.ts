import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { Customer } from '@/core/model/customer';
import { setCompany, setSelectedStore, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { changeCustomer, refreshCustomer, signedInId } from './customer';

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

/** Keeps each reply of an operation back until the test gives it. */
function heldBack(operation: 'fetchCustomer' | 'updateCustomer') {
  const replies: ((reply: unknown) => void)[] = [];
  jest.spyOn(api, operation).mockImplementation((() => new Promise((give) => replies.push(give))) as never);
  return replies;
}

const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

test('changes go out in turn, and a slow refresh doesn’t bring the old name back', async () => {
  const [refreshes, updates] = [heldBack('fetchCustomer'), heldBack('updateCustomer')];
  const steps = [refreshCustomer(), changeCustomer({ first_name: 'Bea' }), changeCustomer({ dob: '01/01/2000' })];
  await settle();
  expect(updates).toHaveLength(1);
  updates[0]({ id: 5, first_name: 'Bea' });
  await settle();
  updates[1]('INVALID_CUSTOMER_ACTION');
  refreshes[0](fetched);
  expect(await Promise.all(steps)).toEqual([fetched, { id: 5, first_name: 'Bea' }, 'INVALID_CUSTOMER_ACTION']);
  expect(store.getState().user).toEqual({ id: 5, first_name: 'Bea' });
});

test('a change is neither stored nor sent for whoever has signed in since', async () => {
  const updates = heldBack('updateCustomer');
  const changes = [changeCustomer({ first_name: 'Bea' }), changeCustomer({ verified_number: '0411' })];
  await settle();
  store.dispatch(setUser({ id: 6 }));
  updates[0]({ id: 5, first_name: 'Bea' });
  expect(await Promise.all(changes)).toEqual(['REQUEST_FAILED', 'REQUEST_FAILED']);
  expect(updates).toHaveLength(1);
  expect(store.getState().user).toEqual({ id: 6 });
});
