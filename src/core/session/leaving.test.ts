/*
 * Checks what is left in the store and of the kept checkout after a log-out and after an account
 * deletion. The auth service is played by `person`: whoever it holds is signed in, and signing out
 * empties it and tells the listener. The cases differ in whether the service knows the customer,
 * refuses, fails, or knows somebody else.
 */
import { api } from '@/core/backend';
import { type Kept, keep, keptFor } from '@/core/checkout/kept';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';
import { deleteAccount, logOut } from './leaving';
import { followSignIn } from './sign-in';

/**
 * What a log-out leaves in the order options. It is spread both into the signed-in state and into
 * the expected one, while the name, payment type and time beside it have to go. A deletion leaves
 * only the order type.
 */
const staying = { orderType: { type: 'delivery' }, orderNotes: 'No onions', selectedDeliveryDetails: { id: 1 } };
const coffee = { text: 'coffee', request: { idempotency_key: 'k', payment: {} } } as Kept;
const signedIn = {
  ...initialState,
  company: { id: 1 },
  user: { id: 5, firebase_id: 'ada' },
  orderHistory: [{ id: 1 }],
  customerOrderOptions: { ...staying, firstName: 'Ada', paymentType: 'cash', orderTime: '18:00' },
};

let person: AuthUser | null;

beforeEach(() => {
  store.dispatch({ type: 'RESTORE', state: signedIn } as never);
  keep(coffee);
  person = { id: 'ada' } as AuthUser;
  // Set when a listener registers, so the spy on onUserChanged has to be in place before
  // followSignIn runs.
  let report: (user: AuthUser | null) => void;
  jest.spyOn(console, 'warn').mockReturnValue();
  jest.spyOn(api, 'fetchPromotions').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(auth, 'currentUser').mockImplementation(() => person);
  jest.spyOn(auth, 'onUserChanged').mockImplementation((listener) => {
    report = listener;
    return () => {};
  });
  jest.spyOn(auth, 'signOut').mockImplementation(async () => {
    // With nobody signed in the service reports nothing, so the "unknown" case can't count on the
    // listener to clear the store.
    if (!person) return;
    person = null;
    report(null);
  });
  followSignIn(() => true);
});

test.each(['signed in', 'unknown'])(
  'logging out keeps only how and where they order: %s at the service',
  async (is) => {
    if (is === 'unknown') person = null;
    expect(await logOut()).toBe(true);
    const { user, orderHistory, customerOrderOptions } = store.getState();
    expect([user, orderHistory, keptFor(coffee), person]).toEqual([false, [], undefined, null]);
    expect(customerOrderOptions).toEqual({ ...initialState.customerOrderOptions, ...staying });
  },
);

test('a refused log-out changes nothing', async () => {
  jest.mocked(auth.signOut).mockRejectedValue(new Error('Refused'));
  expect(await logOut()).toBe(false);
  expect([store.getState(), keptFor(coffee)?.text]).toEqual([signedIn, 'coffee']);
});

test('a deleted customer is gone from the device although the service keeps its user', async () => {
  jest.spyOn(api, 'deleteCustomer').mockResolvedValue({});
  // The failure arrives as a value, not as a rejection. The answer is still true, and the customer
  // ends up signed out.
  jest.spyOn(auth, 'deleteUser').mockResolvedValue('auth/network-error');
  expect(await deleteAccount()).toBe(true);
  const customerOrderOptions = { ...initialState.customerOrderOptions, orderType: staying.orderType };
  expect(store.getState()).toEqual({ ...initialState, company: { id: 1 }, customerOrderOptions });
  expect([keptFor(coffee), person]).toEqual([undefined, null]);
});

test('that somebody else has no record proves no deletion', async () => {
  // The store holds the customer of 'ada' while the service has 'bob'. A search that finds no
  // customer then says nothing about ada's record, so the answer must be false and the state
  // untouched.
  person = { id: 'bob' } as AuthUser;
  jest.spyOn(api, 'deleteCustomer').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'searchCustomer').mockResolvedValue('INVALID_CUSTOMER');
  expect([await deleteAccount(), store.getState()]).toEqual([false, signedIn]);
});
