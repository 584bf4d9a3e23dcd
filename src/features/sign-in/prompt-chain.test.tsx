import { act, fireEvent, render, screen } from '@testing-library/react';
import { api } from '@/core/backend';
import { forgetKioskCustomer } from '@/core/kiosk/session';
import { mayRestart } from '@/core/lifetime/under-way';
import type { Customer, SignedInCustomer } from '@/core/model/customer';
import type { SceneParams } from '@/core/navigation/scenes';
import { setUser } from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';
import { loadSheets } from '@/ui/sheet';
import { BirthdayModal, PromptChain } from '.';

jest.mock('@/ui/icon', () => ({ Icon: () => null }));

const ada: Customer = {
  id: 7,
  first_name: 'Ada',
  last_name: 'King',
  email: 'ada@example.com',
  phone: '0491570156',
  verified_number: '0491570156',
};
const notCollected = { firstName: 'N/A', lastName: 'N/A', email: 'N/A', mobile: 'N/A' };

const close = jest.fn();

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label);
const type = (label: string, value: string) => fireEvent.change(field(label), { target: { value } });
const button = (name: string) => screen.getByRole('button', { name });
const isDisabled = (name: string) => button(name).getAttribute('aria-disabled') === 'true';
const press = async (name: string) => {
  fireEvent.click(button(name));
  await pass(2000);
};

function restore(user: SignedInCustomer, collect_customer_data: string[] = []) {
  const customerOrderOptions = { orderType: { id: 1, collect_customer_data } };
  store.dispatch({
    type: 'RESTORE',
    state: { ...initialState, company: { id: 1 }, user, customerOrderOptions },
  } as never);
}

async function open(params: SceneParams<'signUp'>) {
  const drawn = render(<PromptChain {...params} close={close} />);
  await pass(500);
  return drawn;
}

beforeAll(loadSheets);
beforeEach(() => {
  jest.useFakeTimers();
  close.mockClear();
  jest.spyOn(api, 'updateCustomer').mockImplementation(async ({ user }) => ({ ...ada, ...user }) as Customer);
});

test('a sign-in is answered once, however often the customer is stored, and holds restarts back', async () => {
  restore(false);
  const { unmount } = await open({ step: 'sign-up', by: 'sheet' });
  act(() => void store.dispatch(setUser(ada)));
  act(() => void store.dispatch(setUser({ ...ada })));
  await pass(1000);
  expect(close.mock.calls).toEqual([[{ last: 'sign-up' }]]);
  expect(mayRestart()).toBe(false);
  unmount();
  expect(mayRestart()).toBe(true);
});

test('a sign-in that gets no answer can’t be left, until it ends with a word', async () => {
  restore(false);
  jest.spyOn(auth, 'signInWithPassword').mockReturnValue(new Promise(() => {}));
  await open({ step: 'sign-up', by: 'sheet' });
  type('Email address', 'ada@example.com');
  type('Password', 'secret');
  await press('Sign in');
  fireEvent.keyDown(document, { key: 'Escape' });
  await pass(30_000);
  expect(close).not.toHaveBeenCalled();
  expect(screen.getByRole('alert').textContent).toMatch(/unable to process/);
});

test('a guest gives what the order type collects; a field is marked only when the typing pauses', async () => {
  restore(false, ['last_name', 'email']);
  await open({ step: 'details', contact: notCollected, freeOrder: true });
  expect([field('Last Name').value, screen.queryByLabelText('Mobile Number')]).toEqual(['', null]);
  type('Last Name', 'van ');
  type('Last Name', `${field('Last Name').value}Dyke `);
  type('Email Address', 'ivy@');
  expect([field('Email Address').getAttribute('aria-invalid'), isDisabled('Place Order')]).toEqual(['false', true]);
  await pass(1000);
  expect(field('Email Address').getAttribute('aria-invalid')).toBe('true');
  type('Email Address', 'ivy@example.com');
  await press('Place Order');
  const contact = { ...notCollected, lastName: 'van Dyke', email: 'ivy@example.com' };
  expect(close.mock.calls).toEqual([[{ last: 'details', contact }]]);
  expect(api.updateCustomer).not.toHaveBeenCalled();
});

test('Escape leaves also from within a field', async () => {
  restore(ada);
  await open({ step: 'details' });
  fireEvent.keyDown(field('First Name'), { key: 'Escape' });
  await pass(1000);
  expect(close.mock.calls).toEqual([[]]);
});

test('a guest’s arrow answers false', async () => {
  restore(false, ['phone']);
  await open({ step: 'details', contact: {} });
  await press('Back');
  expect(close.mock.calls).toEqual([[false]]);
});

test('a customer’s record never gets "N/A", and a number that is taken keeps the sheet open', async () => {
  restore(ada, ['phone']);
  jest.mocked(api.updateCustomer).mockResolvedValueOnce('INVALID_CUSTOMER_ACTION');
  await open({ step: 'details', contact: notCollected });
  await press('Save details');
  expect(screen.getByRole('alert').textContent).toMatch(/phone number already exists/);
  expect(close).not.toHaveBeenCalled();
  await press('Save details');
  expect(store.getState().user).toMatchObject(ada);
  expect(close.mock.calls).toEqual([[{ last: 'details', contact: { ...notCollected, mobile: ada.phone } }]]);
});

test('a number that is taken is told of also where the order type doesn’t ask for it', async () => {
  restore(ada, ['first_name']);
  jest.mocked(api.updateCustomer).mockResolvedValue('INVALID_CUSTOMER_ACTION');
  await open({ step: 'details', contact: notCollected });
  await press('Save details');
  expect(screen.getByRole('alert').textContent).toMatch(/phone number already exists/);
});

test.each(['details', 'verification'] as const)('the step "%s" goes with its customer', async (step) => {
  restore(ada);
  await open({ step });
  act(() => void store.dispatch(setUser({ ...ada })));
  expect(close).not.toHaveBeenCalled();
  act(() => void store.dispatch(setUser({ ...ada, id: 8 })));
  expect(close.mock.calls).toEqual([[]]);
});

test('a sign-in that ends after a kiosk has gone home isn’t left to its next customer', async () => {
  restore(false);
  let person: AuthUser | null = null;
  jest.spyOn(auth, 'currentUser').mockImplementation(() => person);
  jest.spyOn(auth, 'signOut').mockImplementation(async () => {
    person = null;
  });
  jest.spyOn(auth, 'signInWithPassword').mockImplementation(async () => {
    forgetKioskCustomer();
    person = { id: 'ada' } as AuthUser;
    return person;
  });
  jest.spyOn(api, 'searchCustomer').mockResolvedValue(ada);
  const fetchCustomer = jest.spyOn(api, 'fetchCustomer').mockResolvedValue(ada);
  jest.spyOn(api, 'fetchPromotions').mockResolvedValue('REQUEST_FAILED');
  await open({ step: 'sign-up', by: 'sheet' });
  type('Email address', 'ada@example.com');
  type('Password', 'secret');
  await press('Sign in');
  expect([fetchCustomer.mock.calls.length, person]).toEqual([1, null]);
});

test('a tap beside the phone step doesn’t free the number whose code is on its way', async () => {
  restore(false);
  jest.spyOn(auth, 'textCode').mockReturnValue(() => {});
  const { container } = await open({ step: 'sign-up' });
  type('Phone number', '+61491570156');
  fireEvent.click(container.querySelector('[aria-hidden][tabindex="-1"]') as Element);
  const typed = field('Phone number').value;
  await press('Continue');
  expect([field('Phone number').value, button('Continue').getAttribute('aria-busy')]).toEqual([typed, 'true']);
});

test('a date of birth is saved once it is a date, and not asked for again', async () => {
  restore(ada);
  render(<BirthdayModal close={close} />);
  await pass(500);
  expect(isDisabled('Save')).toBe(true);
  type('Date of Birth (DD/MM/YYYY)', '29021900');
  expect(isDisabled('Save')).toBe(true);
  type('Date of Birth (DD/MM/YYYY)', '29/02/2000');
  await press('Save');
  await pass(500);
  expect(store.getState()).toMatchObject({ user: { dob: '29/02/2000' }, walkthrough: ['shownBirthdayModal'] });
  expect(close).toHaveBeenCalledTimes(1);
});
