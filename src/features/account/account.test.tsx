/*
 * Renders the account's screens against the app's real store and checks what they show, send and
 * save. `show` puts a full state into the store before rendering, and spies on the backend, the
 * sign-in and the dialogs take the place of real calls. Time is faked, so answers and delays
 * arrive only when `pass` moves the clock, which `show` and `press` do by themselves.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Platform } from 'react-native';
import { Provider } from 'react-redux';
import { firstPage } from '@/core/account/support-form';
import { api } from '@/core/backend';
import type { Customer } from '@/core/model/customer';
import type { SupportFormDefinition } from '@/core/model/support';
import { navigation } from '@/core/navigation';
import { setUser } from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { appState, type ForegroundState } from '@/platform/app-state';
import { auth } from '@/platform/auth';
import { dialogs } from '@/platform/dialogs';
import { push } from '@/platform/push';
import { CustomerDetails, NotificationPreferences, Notifications, SupportForm } from '.';
import { AccountPage } from './page/account-page';

const mia: Customer = {
  id: 5,
  first_name: 'Mia',
  last_name: 'Tran',
  email: 'mia@example.com',
  phone: '0491570156',
  provider: 'email',
};
/**
 * Timed deliveries and a card payment method bring the rows for addresses and payments. The bare
 * `{ id: 7 }` in a case below goes without them.
 */
const site = { id: 7, status: { delivery: { timed: true } }, payment_methods: [{ type: 'eway' }] };
const company = { id: 1, checkin_enabled: '1', referral_program: {} };
/**
 * One mock serves the whole file, so it is reset before each test or its calls would add up.
 */
const close = jest.fn();

/**
 * Even with 0 milliseconds this lets promises that are already resolved run on, and `act` has
 * React draw the result.
 */
const pass = (milliseconds = 0) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

/**
 * `state` is spread last, so a test can replace the user, the sites or the company. The store is
 * filled before rendering because the screens read it in their first draw.
 */
async function show(scene: ReactNode, state: object = {}) {
  const whole = { ...initialState, company, user: mia, sites: [site], selectedStore: '7', ...state };
  store.dispatch({ type: 'RESTORE', state: whole } as never);
  render(<Provider store={store}>{scene}</Provider>);
  await pass();
}

/**
 * `getByText` throws if the text is missing or occurs twice, so each press also checks that its
 * target is there.
 */
async function press(text: string | RegExp) {
  fireEvent.click(screen.getByText(text));
  await pass();
}

const fill = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } });
/**
 * Absence gives false, but a text found more than once throws.
 */
const shows = (text: string | RegExp) => screen.queryByText(text) !== null;

beforeEach(() => {
  jest.useFakeTimers();
  close.mockReset();
  jest.spyOn(console, 'warn').mockReturnValue();
  // The backend reports failure as a resolved value, not as a rejection. These are the defaults,
  // and a test that needs an answer overrides them.
  jest.spyOn(api, 'getStatuses').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'fetchPromotions').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue('REQUEST_FAILED');
});

describe('the account page', () => {
  const page = <AccountPage leave={close} startOrder={() => {}} />;

  test.each([
    ['a guest', { user: false }, []],
    ['a customer', {}, ['Refer a friend', 'Check in', 'Payments & credit', 'Saved addresses', 'Log out']],
    [
      'a customer without a phone, where there are neither cards nor deliveries nor friends',
      { user: { ...mia, phone: '' }, sites: [{ id: 7 }], company: { ...company, referral_program: null } },
      ['Log out'],
    ],
  ])('the rows of %s', async (_name, state, rows) => {
    await show(page, state);
    // The result follows the order of this list, not that of the screen, so the order of the rows
    // isn't checked. "Support" is expected in no case and must stay hidden.
    const optional = ['Refer a friend', 'Check in', 'Payments & credit', 'Saved addresses', 'Support', 'Log out'];
    expect(optional.filter(shows)).toEqual(rows);
  });

  test('whoever signs in elsewhere can log out once they are fetched, and is drawn until the page leaves', async () => {
    await show(page, { user: false });
    // The answer takes 500 ms. The first press on "Log out" comes before it and changes nothing;
    // the second comes after it and logs out.
    jest.mocked(api.fetchCustomer).mockImplementation(() => new Promise((give) => setTimeout(() => give(mia), 500)));
    act(() => void store.dispatch(setUser(mia)));
    await press('Log out');
    expect(store.getState().user).toEqual(mia);
    await pass(500);
    await press('Log out');
    // The store already holds a guest while the page still draws Mia and hasn't left. Both change
    // within the next two seconds.
    expect([store.getState().user, shows('Mia Tran'), close.mock.calls.length]).toEqual([false, true, 0]);
    await pass(2000);
    expect([shows('Join us'), close.mock.calls.length]).toEqual([true, 1]);
  });
});

describe('the profile', () => {
  test('a password that was changed beside a failed save is not tried again', async () => {
    const alert = jest.spyOn(dialogs, 'alert').mockReturnValue();
    const change = jest.spyOn(auth, 'changePassword').mockResolvedValue('done');
    // The first save is refused and later ones succeed: an answer given with
    // `mockResolvedValueOnce` is used up before the implementation is called.
    const update = jest
      .spyOn(api, 'updateCustomer')
      .mockImplementation(async ({ user }) => ({ ...mia, ...user }) as Customer)
      .mockResolvedValueOnce('INVALID_CUSTOMER_ACTION');
    await show(<CustomerDetails close={close} />);
    // The spaces around the name and the +61 of the phone number test the tidying: "van Dyke" and
    // "0491570006" must be sent.
    fill('Last name', ' van Dyke ');
    fill('Phone number', '+61 491 570 006');
    fill('Current password', 'old');
    fill('New password', 'pizza-day');
    fill('Retype new password', 'pizza-day');
    await press('Save details');
    expect([shows(/phone number already exists/), store.getState().user]).toEqual([true, mia]);

    // The password fields were filled once, and the first press already changed the password. This
    // press must repeat only the save, so `change` stays at one call while `update` reaches its
    // second.
    await press('Save details');
    expect([change.mock.calls.length, alert.mock.calls.length]).toEqual([1, 0]);
    expect(update.mock.calls[1][0].user).toMatchObject({ last_name: 'van Dyke', phone: '0491570006', dob: '' });
    // The details kept for ordering follow the saved customer, under names of their own.
    expect(store.getState().customerOrderOptions).toMatchObject({ lastName: 'van Dyke', mobile: '0491570006' });
    await pass(1000);
    expect(close).toHaveBeenCalledTimes(1);
  });

  test('half a date of birth holds the saving back, and a whole one locks', async () => {
    await show(<CustomerDetails close={close} />);
    // The pair is whether saving is disabled and whether the date is locked.
    const state = () => [
      screen.getByRole<HTMLButtonElement>('button', { name: 'Save details' }).disabled,
      screen.getByLabelText<HTMLInputElement>('Date of Birth').readOnly,
    ];
    fill('Date of Birth', '1203');
    expect(state()).toEqual([true, false]);
    fill('Date of Birth', '12/03/1990');
    expect(state()).toEqual([false, true]);
  });
});

test("a guest's inbox names no customer, and tells a failure from having no messages", async () => {
  const fetch = jest.spyOn(api, 'fetchNotifications').mockResolvedValue([]).mockResolvedValueOnce('REQUEST_FAILED');
  await show(<Notifications close={close} />, { user: false });
  // The whole argument is compared, so a customer's id in the request would fail here.
  expect(fetch).toHaveBeenCalledWith({ company: 1, site_id: '7' });
  // After the failed request the list must not claim to be empty. Only the retry, answered with an
  // empty list, may say so.
  expect(shows('No notifications')).toBe(false);
  await press('RETRY');
  expect(shows('No notifications')).toBe(true);
});

test("an iPhone's push switch catches up with the system's settings, and the other with the backend", async () => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  // Keeps the listener that the screen subscribes, so that the test can announce a return to the
  // foreground itself.
  let tell: (state: ForegroundState) => void = () => {};
  jest.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    tell = listener;
    return () => {};
  });
  // Permission is refused at first and granted when asked again, as if it had been changed in the
  // system's settings meanwhile.
  jest.spyOn(push, 'hasPermission').mockResolvedValue(true).mockResolvedValueOnce(false);
  jest
    .spyOn(api, 'updateCustomer')
    .mockImplementation(async ({ user }) => ({ ...mia, ...user }) as Customer)
    .mockResolvedValueOnce('REQUEST_FAILED');
  const switches = () => screen.getAllByRole('switch').map((each) => each.getAttribute('aria-checked'));
  await show(<NotificationPreferences close={close} />);
  await press('Email notifications');
  // The failed save leaves the email switch off, and the push switch shows the refused permission.
  expect(switches()).toEqual(['false', 'false']);
  // The listener asks for the permission again. The press that follows also passes the time in
  // which that answer arrives.
  tell('active');
  await press('Email notifications');
  expect(switches()).toEqual(['true', 'true']);
});

describe('a support page that picks an order', () => {
  const form = { id: 3, inputs: [{ id: 'order', type: 'order_select', page_index: 0 }] } as SupportFormDefinition;
  const page = <SupportForm {...firstPage(form, mia)} close={close} />;

  test('has nothing to wait for where it is a guest’s', async () => {
    // The spy has no answer prepared, because a guest's page must not ask for orders at all.
    const fetch = jest.spyOn(api, 'fetchOrders');
    await show(page, { user: false });
    expect([shows(/no orders/), fetch.mock.calls]).toEqual([true, []]);
  });

  test('sends a delivery partner\'s order only after "Something Else"', async () => {
    const order = { id: 9, time: 1, order_status: 'READY', site: { name: 'Kew' }, order: {}, uber_order_id: 'u' };
    jest.spyOn(api, 'fetchOrders').mockResolvedValue([order] as never);
    // The first question is dismissed without an answer and must send nothing. The second is
    // answered with "support".
    jest
      .spyOn(navigation, 'ask')
      .mockResolvedValue('support' as never)
      .mockResolvedValueOnce(undefined as never);
    const send = jest.spyOn(api, 'sendSupportForm').mockResolvedValue('SUCCESS');
    await show(page);
    await press('Pickup from Kew');
    expect(send).not.toHaveBeenCalled();
    await press('Pickup from Kew');
    // Exactly one call is allowed. It carries the order's id as the input's value, and the
    // selected store as the site.
    expect(send.mock.calls).toEqual([[expect.objectContaining({ site_id: '7', inputs: [{ id: 'order', value: 9 }] })]]);
  });
});

test('an open profile goes when somebody else signs in, for whom it would be saved', async () => {
  await show(<CustomerDetails close={close} />);
  // Logging out alone leaves the profile open. A customer with the id 6 instead of 5 closes it.
  act(() => void store.dispatch(setUser(false)));
  expect(close).not.toHaveBeenCalled();
  act(() => void store.dispatch(setUser({ ...mia, id: 6 })));
  expect(close).toHaveBeenCalled();
});
