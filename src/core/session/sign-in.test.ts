import { api } from '@/core/backend';
import type { DeliveryDetails } from '@/core/model/address';
import type { Company } from '@/core/model/company';
import type { Customer, SignedInCustomer } from '@/core/model/customer';
import type { ActiveOrder } from '@/core/model/order';
import {
  setActiveOrder,
  setCompany,
  setOrderHistory,
  setSelectedStore,
  setTempUserDetails,
  setUser,
  setVerifiedNumber,
  setWalkthrough,
  updateAppInstalled,
  updateCustomerOrderOptions,
  updateKioskEnabled,
  updateTheme,
} from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';
import { followSignIn, registrationOf, signIn } from './sign-in';

const ada: AuthUser = {
  id: 'f-ada',
  displayName: 'Ada King Lovelace',
  email: 'ada@test',
  phoneNumber: null,
  photoUrl: 'https://photo.test/ada',
  providers: [{ id: 'google.com', email: 'ada@google.test' }],
};
const ben: AuthUser = { ...ada, id: 'f-ben', displayName: null, email: null, photoUrl: null };

let current: AuthUser | null;
let tell: (user: AuthUser | null) => void;
let signOut: jest.SpyInstance;

const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

/** Somebody signs in or out, after the listener's first call. */
const change = async (user: AuthUser | null) => {
  current = user;
  tell(user);
  await settle();
};

const answer = (operation: 'searchCustomer' | 'fetchCustomer' | 'createCustomer' | 'fetchPromotions', reply: unknown) =>
  jest.spyOn(api, operation).mockImplementation((async () => reply) as never);

beforeEach(() => {
  store.dispatch({ type: 'RESTORE', state: initialState } as never);
  store.dispatch(setSelectedStore('5'));
  store.dispatch(setCompany({ id: 1 } as Company));
  current = null;
  jest.spyOn(auth, 'currentUser').mockImplementation(() => current);
  jest.spyOn(auth, 'onUserChanged').mockImplementation((listener) => {
    tell = listener;
    return () => {};
  });
  signOut = jest.spyOn(auth, 'signOut').mockImplementation(async () => {
    current = null;
    tell(null);
  });
  jest.spyOn(api, 'updateFcmToken').mockResolvedValue();
  answer('searchCustomer', { id: 7 });
  answer('fetchCustomer', { id: 7, first_name: 'Ada', email: 'ada@test', phone: '0400' });
  answer('createCustomer', 8);
  answer('fetchPromotions', { promotions: [{ id: 1 }], locked_promotions: [{ id: 2 }] });
  followSignIn(() => true);
});

afterEach(() => change(null));

const state = () => store.getState();

test('whoever is signed in when it begins stays as the device remembers', async () => {
  await change(ada);
  expect(state().user).toBe(false);
  expect(api.searchCustomer).not.toHaveBeenCalled();
  await change(ada);
  expect(state().user).toMatchObject({ id: 7 });
});

test.each<[string, Partial<Customer> | false, boolean, number]>([
  ['whose record the device has', { id: 7, firebase_id: 'f-ada', first_name: 'Stored' }, true, 0],
  ['while the device has another’s record', { id: 9, firebase_id: 'f-ben' }, true, 1],
  ['who signed in just before it began', false, false, 1],
])('somebody %s (%j, the same person: %s) is looked up %i times', async (_name, stored, isSamePerson, searches) => {
  store.dispatch(setUser(stored as SignedInCustomer));
  followSignIn(() => isSamePerson);
  current = ada;
  tell(ada);
  expect(state().user).toEqual(searches === 0 && stored);
  await settle();
  expect(api.searchCustomer).toHaveBeenCalledTimes(searches);
  expect(state().user).toMatchObject({ id: 7 });
});

describe('after the first call', () => {
  beforeEach(() => change(null));

  test('a customer who signs in becomes the order’s, with promotions and messages', async () => {
    store.dispatch(updateAppInstalled(true));
    store.dispatch(setWalkthrough('rewards_hub'));
    store.dispatch(
      updateCustomerOrderOptions({ orderType: { id: 1, type: 'pickup' }, orderNotes: 'x', paymentType: '' }),
    );
    await change(ada);
    expect(state()).toMatchObject({
      user: { id: 7 },
      promotions: [{ id: 1 }],
      lockedPromotions: [{ id: 2 }],
      customerOrderOptions: { orderType: { id: 1 }, firstName: 'Ada', mobile: '0400', paymentType: 'credit_card' },
    });
    expect(state().customerOrderOptions).not.toHaveProperty('orderNotes');
    expect(api.updateFcmToken).toHaveBeenLastCalledWith({
      company: 1,
      customer_id: 7,
      email: 'ada@test',
      site_id: '5',
    });
  });

  test('on the tabbed home the device’s messages go to whoever is signed in, or to nobody, but to no kiosk', async () => {
    store.dispatch(updateAppInstalled(true));
    store.dispatch(updateTheme({ config: { menu: { show_tab_menu: true } } }));
    await change(ada);
    await change(null);
    expect(jest.mocked(api.updateFcmToken).mock.calls.map(([{ customer_id }]) => customer_id)).toEqual([7, null]);
    store.dispatch(updateKioskEnabled(true));
    await change(ada);
    expect(api.updateFcmToken).toHaveBeenCalledTimes(2);
    store.dispatch(updateTheme({}));
  });

  test.each([
    [7, 1],
    [9, 0],
  ])('of an order that customer %i has left behind, customer 7 is shown %i', async (leftBy, shown) => {
    store.dispatch(setActiveOrder({ portal_id: 1, leftBy } as ActiveOrder));
    await change(ada);
    expect(state().activeOrders).toHaveLength(shown);
  });

  test('a customer who is refreshed keeps the order’s contact details', async () => {
    store.dispatch(setUser({ id: 7 }));
    store.dispatch(updateCustomerOrderOptions({ orderType: { id: 1, type: 'pickup' }, firstName: 'Countess' }));
    await change(ada);
    expect(state()).toMatchObject({ user: { first_name: 'Ada' }, customerOrderOptions: { firstName: 'Countess' } });
  });

  test.each<[string, DeliveryDetails, boolean]>([
    ['a saved address of their own', { id: 3 }, true],
    ['an address that was typed in', { address: '5 Rose Lane' }, true],
    ['somebody else’s saved address', { id: 4 }, false],
  ])('%s (%j) stays in the order of whoever signs in: %s', async (_name, selectedDeliveryDetails, stays) => {
    answer('fetchCustomer', { id: 7, addresses: [{ id: 3 }] });
    store.dispatch(updateCustomerOrderOptions({ orderType: { id: 1, type: 'delivery' }, selectedDeliveryDetails }));
    await change(ada);
    expect(state().customerOrderOptions.selectedDeliveryDetails).toEqual(stays ? selectedDeliveryDetails : null);
  });

  test.each([
    ['Ada@test', '0411'],
    ['jo@test', ''],
  ])('of the guest %s, a new customer’s order keeps the number "%s"', async (email, kept) => {
    answer('searchCustomer', 'INVALID_CUSTOMER');
    answer('fetchCustomer', { id: 8, email: 'ada@test', phone: '' });
    store.dispatch(updateCustomerOrderOptions({ orderType: { id: 1, type: 'pickup' }, email, mobile: '0411' }));
    await change(ada);
    expect(state().customerOrderOptions.mobile).toBe(kept);
  });

  test('a new account of Google becomes a customer', async () => {
    answer('searchCustomer', 'INVALID_CUSTOMER');
    answer('fetchCustomer', { id: 8 });
    store.dispatch(setVerifiedNumber('0411'));
    await change(ada);
    expect(api.createCustomer).toHaveBeenCalledWith({
      company: 1,
      site_id: '5',
      user: expect.objectContaining({ phone: '0411', verified_number: '0411' }),
    });
    expect(state()).toMatchObject({ user: { id: 8 }, verified_number: null });
  });

  test.each<[string, Partial<AuthUser>, () => void]>([
    ['a phone number alone', { providers: [{ id: 'phone', email: null }] }, () => {}],
    ['a failed search', {}, () => answer('searchCustomer', 'REQUEST_FAILED')],
    ['a search without a customer', {}, () => answer('searchCustomer', {})],
    ['a failed fetch', {}, () => answer('fetchCustomer', 'REQUEST_FAILED')],
    ['a record without an id', {}, () => answer('fetchCustomer', {})],
    [
      'a failed creation',
      {},
      () => {
        answer('searchCustomer', 'INVALID_CUSTOMER');
        answer('createCustomer', 'REQUEST_FAILED');
      },
    ],
    [
      'a stored customer whom the backend no longer knows',
      {},
      () => {
        store.dispatch(setUser({ id: 7 }));
        answer('searchCustomer', 'INVALID_CUSTOMER');
      },
    ],
  ])('%s is signed out', async (_name, user, prepare) => {
    prepare();
    await change({ ...ada, ...user });
    expect(signOut).toHaveBeenCalledTimes(1);
    expect(state().user).toBe(false);
  });

  test('the sheet for passwords creates its customers itself', async () => {
    answer('searchCustomer', 'INVALID_CUSTOMER');
    await change({ ...ada, providers: [{ id: 'password', email: 'ada@test' }] });
    expect(api.createCustomer).not.toHaveBeenCalled();
    expect(signOut).not.toHaveBeenCalled();
  });

  test.each<[string, 'searchCustomer' | 'fetchCustomer', unknown]>([
    ['found', 'searchCustomer', { id: 7 }],
    ['not found', 'searchCustomer', 'INVALID_CUSTOMER'],
    ['failed', 'searchCustomer', 'REQUEST_FAILED'],
    ['fetched', 'fetchCustomer', { id: 7 }],
    ['failed', 'fetchCustomer', 'REQUEST_FAILED'],
  ])('a late reply (%s: %s) for somebody who has left changes nothing', async (_name, operation, reply) => {
    let give: (reply: unknown) => void = () => {};
    jest.spyOn(api, operation).mockReturnValueOnce(new Promise((resolve) => (give = resolve as never)) as never);
    await change(ada);
    answer('searchCustomer', { id: 9 });
    answer('fetchCustomer', { id: 9, first_name: 'Ben' });
    await change(ben);
    give(reply);
    await settle();
    expect(state().user).toMatchObject({ id: 9 });
    expect(api.createCustomer).not.toHaveBeenCalled();
    expect(signOut).not.toHaveBeenCalled();
  });

  test.each([
    ['is undone', false],
    ['stays where they have tried again with success', true],
  ])('a sign-in that goes through after it was said to have failed %s', async (_name, triesAgain) => {
    jest.useFakeTimers();
    const comes = async () => {
      current = ada;
      tell(ada);
      return ada;
    };
    const first = signIn(() => new Promise((resolve) => setTimeout(resolve, 40_000)).then(comes));
    await jest.advanceTimersByTimeAsync(31_000);
    expect(await first).toBe('auth/network-error');
    if (triesAgain) await signIn(comes);
    await jest.advanceTimersByTimeAsync(10_000);
    jest.useRealTimers();
    expect([Boolean(current), Boolean(state().user)]).toEqual([triesAgain, triesAgain]);
  });

  test('whoever signs out leaves no contact details and no orders, but a guest’s stay', async () => {
    store.dispatch(updateCustomerOrderOptions({ orderType: { id: 1, type: 'pickup' }, firstName: 'Guest' }));
    await change(null);
    expect(state().customerOrderOptions.firstName).toBe('Guest');
    await change(ada);
    store.dispatch(setOrderHistory([{ id: 1 }] as never));
    await change(null);
    expect(state()).toMatchObject({ user: false, orderHistory: [], customerOrderOptions: { firstName: '' } });
  });
});

test.each<[string, AuthUser, object]>([
  [
    'the first two words of a name',
    ada,
    { first_name: 'Ada', last_name: 'King', email: 'ada@test', photo: 'https://photo.test/ada?height=600' },
  ],
  ['one word', { ...ada, displayName: 'Ada' }, { first_name: 'Ada', last_name: undefined }],
  ['the names that Apple gave', ben, { first_name: 'Ben', last_name: 'Li', email: 'ada@google.test', photo: null }],
  ['no way to sign in', { ...ben, providers: [] }, { email: null, provider: null }],
])('a registration with %s', (_name, user, expected) => {
  store.dispatch(setTempUserDetails({ givenName: 'Ben', familyName: 'Li' }));
  expect(registrationOf(user)).toMatchObject(expected);
});
