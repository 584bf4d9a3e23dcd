/*
 * Runs logOut and deleteAccount against a fake auth service and a mocked backend, then compares
 * the store, the pending orders and whoever is still signed in. `person` is the service's user;
 * signing out empties it and reports null to the listener, which is how the store normally gets
 * cleared. The later cases cover a refusal, a failing service, and a different person being signed
 * in before or during a deletion.
 */
import { api } from '@/core/backend';
import { navigation } from '@/core/navigation';
import { openScenes } from '@/core/navigation/routes';
import { setUser } from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { type PendingOrder, pendingOrdersFor, savePending } from '@/core/state/pending-orders';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';
import { deleteAccount, logOut } from './log-out';
import { followSignIn } from './sign-in';

/**
 * These fields survive a log-out, so they stand in both the starting and the expected state. After
 * a deletion only the order type remains.
 */
const staying = { orderType: { type: 'delivery' }, orderNotes: 'No onions', selectedDeliveryDetails: { id: 1 } };
const coffee = { text: 'coffee', request: { idempotency_key: 'k', payment: {} } } as PendingOrder;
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
  savePending(coffee);
  person = { id: 'ada' } as AuthUser;
  // Filled in by the onUserChanged spy, which is why followSignIn comes last in the setup.
  let report: (user: AuthUser | null) => void;
  jest.spyOn(console, 'warn').mockReturnValue();
  jest.spyOn(api, 'fetchPromotions').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(auth, 'currentUser').mockImplementation(() => person);
  jest.spyOn(auth, 'onUserChanged').mockImplementation((listener) => {
    report = listener;
    return () => {};
  });
  jest.spyOn(auth, 'signOut').mockImplementation(async () => {
    // Nobody signed in means no report, as logOut assumes when it calls signedOut itself.
    if (!person) return;
    person = null;
    report(null);
  });
  followSignIn(() => true);
});

test.each(['signed in', 'unknown'])(
  'logging out keeps only how and where they order: %s at the service',
  async (is) => {
    // Without a current user logOut skips the service altogether, and the result must be the same
    // as with one.
    if (is === 'unknown') person = null;
    expect(await logOut()).toBe(true);
    const { user, orderHistory, customerOrderOptions } = store.getState();
    expect([user, orderHistory, pendingOrdersFor(coffee)[0], person]).toEqual([false, [], undefined, null]);
    expect(customerOrderOptions).toEqual({ ...initialState.customerOrderOptions, ...staying });
  },
);

test('the next person sees none of their promotions, favourites or pages, although the backend is silent', async () => {
  // The menu itself stays after the log-out; only its favourite marks are turned off, so the
  // expected menu is built with false.
  const menu = (favourite: boolean) => [{ id: 1, products: [{ id: 2, favourite }] }];
  const own = { promotions: [{ id: 'birthday' }], lockedPromotions: [{ id: 'run' }], menu: menu(true) };
  store.dispatch({ type: 'RESTORE', state: { ...signedIn, ...own } } as never);
  navigation.open('account');
  navigation.open('notifications');
  await logOut();
  expect(store.getState()).toMatchObject({ promotions: [], lockedPromotions: [], menu: menu(false) });
  // The page on top, 'notifications', is closed as well; 'account' stays open beneath it.
  expect(openScenes.get().map(({ name }) => name)).toEqual(['auth', 'account']);
});

test('a refused log-out changes nothing', async () => {
  jest.mocked(auth.signOut).mockRejectedValue(new Error('Refused'));
  expect(await logOut()).toBe(false);
  // Store and pending order are compared together, since a refusal must not leave one cleared and
  // the other kept.
  expect([store.getState(), pendingOrdersFor(coffee)[0]?.text]).toEqual([signedIn, 'coffee']);
});

test('a deleted customer is gone from the device although the service keeps its user', async () => {
  jest.spyOn(api, 'deleteCustomer').mockResolvedValue({});
  // The backend's record is gone, which is what makes the answer true. As the service still has
  // the same person after the failed deletion, deleteAccount signs them out, and `person` ends as
  // null.
  jest.spyOn(auth, 'deleteUser').mockResolvedValue('auth/network-error');
  expect(await deleteAccount()).toBe(true);
  const customerOrderOptions = { ...initialState.customerOrderOptions, orderType: staying.orderType };
  expect(store.getState()).toEqual({ ...initialState, company: { id: 1 }, customerOrderOptions });
  expect([pendingOrdersFor(coffee)[0], person]).toEqual([undefined, null]);
});

test('that somebody else has no record proves no deletion', async () => {
  // The stored firebase_id is 'ada', so deleteRecord answers false before it searches. The mocked
  // INVALID_CUSTOMER would otherwise pass for proof that the record is gone.
  person = { id: 'bob' } as AuthUser;
  jest.spyOn(api, 'deleteCustomer').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'searchCustomer').mockResolvedValue('INVALID_CUSTOMER');
  expect([await deleteAccount(), store.getState()]).toEqual([false, signedIn]);
});

test('a deletion that is answered late doesn’t take the account of whoever has signed in since', async () => {
  const deleteUser = jest.spyOn(auth, 'deleteUser');
  // The switch happens inside the backend call, after deleteAccount has noted who was signed in
  // and before the reply. It must then return without touching the service's user or the new
  // customer in the store.
  jest.spyOn(api, 'deleteCustomer').mockImplementation(async () => {
    person = { id: 'bob' } as AuthUser;
    store.dispatch(setUser({ id: 6 }));
    return {};
  });
  await deleteAccount();
  expect([deleteUser.mock.calls, person, store.getState().user]).toEqual([[], { id: 'bob' }, { id: 6 }]);
});
