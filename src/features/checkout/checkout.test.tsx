import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { placeCart } from '@/core/checkout/placing/place-cart';
import { burger, line, shop, tea } from '@/core/fixtures/shop';
import type { Customer, SignedInCustomer } from '@/core/model/customer';
import type { OrderType } from '@/core/model/order-type';
import type { ThemeTree } from '@/core/model/theme';
import { navigation } from '@/core/navigation';
import * as actions from '@/core/state/actions';
import { store } from '@/core/state/store';
import { serverClock } from '@/core/time/server-clock';
import { analytics } from '@/platform/analytics';
import { Checkout } from './checkout';

jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));
jest.mock('@/core/checkout/fetch-for-order', () => ({
  fetchForOrder: async () => ({ isComplete: true }),
}));
jest.mock('@/core/checkout/placing/place-cart', () => ({
  ...jest.requireActual('@/core/checkout/placing/place-cart'),
  placeCart: jest.fn(),
}));

const mia: Customer = {
  id: 1,
  first_name: 'Mia',
  last_name: 'Lee',
  email: 'm@x.au',
  phone: '04',
  verified_number: '04',
  credit: 50,
};

type Setting = {
  user?: SignedInCustomer;
  checkout?: ThemeTree;
  catering?: ThemeTree;
  orderType?: Partial<OrderType>;
  kiosk?: boolean;
  paused?: boolean;
};

async function open({ user = false, checkout = {}, catering = {}, orderType, kiosk = false, paused }: Setting = {}) {
  const { site, menu, ...usual } = shop();
  if (paused) site.status.pickup = { asap: false, timed: false };
  const steps = [
    actions.updateTheme({ config: { checkout: { use_alt_actions: true, ...checkout }, catering } }),
    actions.setCompany({ id: 1, name: 'Shop' }),
    actions.setSites([site]),
    actions.setSelectedStore('1'),
    actions.saveMenu(menu),
    actions.setUser(user),
    actions.updateKioskData({ enabled: kiosk }),
    actions.updateCustomerOrderOptions({ orderType: { ...usual.orderType, ...orderType } }),
    actions.filterOrderItems([line(burger), line(tea)]),
  ];
  for (const step of steps) store.dispatch(step);
  render(
    <Provider store={store}>
      <Checkout close={() => {}} />
    </Provider>,
  );
  await screen.findByText('Cancellation policy');
}

const slowly = { timeout: 20_000 };
const see = (text: string | RegExp) => screen.findByText(text, {}, slowly);
async function press(text: string | RegExp) {
  const target = await see(text);
  await act(async () => fireEvent.click(target));
}

const namedOrder = { collect_customer_data: ['first_name', 'last_name'] };

beforeEach(() => jest.mocked(placeCart).mockClear());

test.each<[string, Setting, string]>([
  ['without a last name', { user: { ...mia, last_name: '' }, orderType: namedOrder }, 'details'],
  ['without a proven number', { user: { ...mia, verified_number: null } }, 'verification'],
  [
    'of a brand that has details confirmed',
    { user: mia, checkout: { confirm_personal_details: true }, orderType: namedOrder },
    'details',
  ],
])('a customer %s is asked first, and comes to the payment only by answering', async (_, setting, step) => {
  const ask = jest.spyOn(navigation, 'ask').mockResolvedValueOnce(undefined).mockResolvedValueOnce({ last: 'details' });
  await open(setting);
  await press('Checkout');
  await waitFor(() => expect(ask).toHaveBeenCalledWith('signUp', expect.objectContaining({ reason: 'PAYMENT', step })));
  expect(screen.queryByText('Payment')).toBeNull();
  await press('Checkout');
  await see('Choose your payment method below');
});

test.each<[string, SignedInCustomer, ThemeTree, string[]]>([
  ['without a last name', { ...mia, last_name: '' }, {}, []],
  ['of a brand that has details confirmed', mia, { confirm_personal_details: true }, []],
  [
    'of such a brand, without a proven number',
    { ...mia, verified_number: null },
    { confirm_personal_details: true },
    ['verification'],
  ],
])('where no details are collected, none are asked of a customer %s', async (_, user, checkout, steps) => {
  const ask = jest.spyOn(navigation, 'ask').mockResolvedValue({ last: 'verification' });
  await open({ user, checkout });
  await press('Checkout');
  await see('Choose your payment method below');
  expect(ask.mock.calls.map(([, params]) => (params as { step: string }).step)).toEqual(steps);
});

test('a guest who signs in and owes nothing has the order placed at once', async () => {
  jest.spyOn(navigation, 'ask').mockImplementation(async () => {
    store.dispatch(actions.setCompany({ id: 1, name: 'Shop', apply_all_credit: true }));
    store.dispatch(actions.setUser(mia));
    return { last: 'sign-up' } as never;
  });
  await open();
  await press('Checkout');
  await press('Create account / sign in');
  await waitFor(() => expect(placeCart).toHaveBeenCalledWith(expect.anything(), { by: 'free' }), slowly);
});

test('a guest of whom no details are wanted goes on to the ways to pay', async () => {
  await open();
  await press('Checkout');
  await press('Continue as a guest');
  await see('Pay with cash');
});

test("what the order type lacks is said, and leads to that type's sheet", async () => {
  const ask = jest.spyOn(navigation, 'ask').mockResolvedValue(undefined);
  await open({ orderType: { name: 'Dine in', collect_data: true, data: [{ id: 1, name: 'Table', type: 'text' }] } });
  await press('Checkout');
  await see('Dine in details required');
  await press('Add details');
  await waitFor(() => expect(ask).toHaveBeenCalledWith('orderType', { canReorder: false }), slowly);
});

describe.each<[string, ThemeTree]>([
  ['default', {}],
  ['classic', { use_alt: false }],
  ['classic, with the widget', { use_alt: false, show_order_type_time_widget: true }],
])('a main button that is disabled has its reason in the layout "%s"', (_, checkout) => {
  test.each<[string, Setting]>([
    ['There are no drivers', { orderType: { integration: { type: 'uber' } } }],
    ['This order needs more notice', { catering: { restrict_purchase_amount: true, subtotal_threshold: 20 } }],
  ])('%s', async (reason, setting) => {
    jest.spyOn(serverClock, 'time').mockReturnValue(Date.parse('2026-11-10T12:30:00+11:00') / 1000);
    await open({ ...setting, checkout });
    await see(new RegExp(reason));
    expect(screen.getByLabelText('Checkout, $20.00').getAttribute('aria-disabled')).toBe('true');
  });
});

test('a kiosk whose store was paused meanwhile says so beside "Pay now"', async () => {
  jest.spyOn(serverClock, 'time').mockReturnValue(Date.parse('2026-11-10T12:30:00+11:00') / 1000);
  await open({ kiosk: true, paused: true, checkout: { use_alt: false } });
  expect((await screen.findByRole('alert')).textContent).toBe('Pickup temporarily unavailable');
  expect(screen.getByRole('button', { name: 'Pay now' }).getAttribute('aria-disabled')).toBe('true');
});

test('a double tap on Remove spares the row that moves up', async () => {
  await open();
  jest.spyOn(Date, 'now').mockReturnValue(0);
  for (const _ of [1, 2]) {
    fireEvent.click(screen.getAllByText('Remove')[0]);
    await act(() => new Promise((resolve) => setTimeout(resolve)));
  }
  expect(store.getState().orderItems).toEqual([line(tea)]);
});

test('a removed row is reported with the category that its line names', async () => {
  const log = jest.spyOn(analytics, 'log');
  await open();
  act(() => void store.dispatch(actions.filterOrderItems([line(tea, { category_name: 'Hot' })])));
  await press('Remove');
  const items = [expect.objectContaining({ item_name: tea.name, item_list_name: 'Hot', quantity: 1 })];
  await waitFor(() => expect(log).toHaveBeenCalledWith('remove_from_cart', { currency: 'AUD', value: 4, items }));
});

test('the product that is added with one tap has a chip in place of its row', async () => {
  await open({
    checkout: { quick_add: { show: true, category: '2', product: String(tea.id), text: 'A cup of tea?' } },
  });
  expect(screen.queryByText('Tea')).toBeNull();
  await press('A cup of tea?');
  screen.getByLabelText('Checkout, $16.00');
  await press('A cup of tea?');
  screen.getByLabelText('Checkout, $20.00');
});

test('a kiosk offers the endings of an address while its field has the focus', async () => {
  await open({ kiosk: true, checkout: { email_options: ['@post.au'] } });
  expect(screen.queryByText('@post.au')).toBeNull();
  const field = screen.getByLabelText<HTMLInputElement>('Email For Receipt');
  fireEvent.focus(field);
  for (const typed of ['jo', 'jo@', 'jo@gmail.com']) {
    fireEvent.change(field, { target: { value: typed } });
    await press('@post.au');
    expect(field.value).toBe('jo@post.au');
  }
});
