import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import type { CartLine } from '@/core/model/cart';
import type { Company } from '@/core/model/company';
import type { Customer } from '@/core/model/customer';
import type { ActiveOrder, OrderHistoryEntry } from '@/core/model/order';
import type { SavedCard } from '@/core/model/payment';
import { connectRouter, type Router } from '@/core/navigation';
import { removeActiveOrder, setActiveOrder, setUser } from '@/core/state/actions';
import { type AppState, initialState } from '@/core/state/app-state';
import { RESTORE } from '@/core/state/reducers';
import { store } from '@/core/state/store';
import { places } from '@/features/home/places';
import { StartPrompts } from '@/features/home/start-prompts';
import { signInSheets } from '@/features/menu/after-sign-in/sheets';
import { places as menuPlaces } from '@/features/menu/menu-screen/places';
import { Welcome } from './welcome';

const sam: Customer = {
  id: 7,
  first_name: 'Sam',
  last_name: 'Reed',
  email: 'sam@example.com',
  phone: '0400 000 000',
  verified_number: '0400 000 000',
};
const cards = [{ id: 'card' }] as unknown as SavedCard[];
const past = (id: number, order_status = 'COMPLETED') => ({ id, order_status }) as OrderHistoryEntry;

const open = jest.fn();
const navigateToMenu = jest.fn();
const fetchOrders = jest.fn();

function show(state: Partial<AppState> = {}) {
  const known = { company: { id: 3 } as Company, loader: { show: false }, walkthrough: ['rewards_hub'] };
  store.dispatch({ type: RESTORE, state: { ...initialState, ...known, ...state } });
  return render(
    <Provider store={store}>
      <Welcome alerts={[]} navigateToMenu={navigateToMenu} />
    </Provider>,
  );
}

const press = (text: string) => fireEvent.click(screen.getByText(text));
const pass = (milliseconds: number) => act(async () => void jest.advanceTimersByTime(milliseconds));
const signIn = (user: Customer | false) => act(async () => void store.dispatch(setUser(user)));
const opened = () => open.mock.calls.map(([scene]) => scene);

beforeAll(() => StartPrompts.load());
beforeEach(() => {
  jest.useFakeTimers();
  for (const mock of [open, navigateToMenu, fetchOrders]) mock.mockReset();
  fetchOrders.mockResolvedValue([]);
  jest.spyOn(api, 'fetchOrders').mockImplementation(fetchOrders);
  connectRouter({ has: () => true, current: () => 'auth', open } as unknown as Router);
  for (const step of ['sign-up', 'details', 'verification'] as const)
    signInSheets[step] = ({ onDone }) => (
      <button type="button" onClick={onDone}>
        {`Sheet: ${step}`}
      </button>
    );
});
afterEach(() => {
  for (const step of ['sign-up', 'details', 'verification'] as const) delete signInSheets[step];
  jest.useRealTimers();
});

test.each<[string, Partial<AppState>, string[]]>([
  ['a guest', {}, ['Join us']],
  ['a guest who ordered', { activeOrders: [{ portal_id: 1 }] as ActiveOrder[] }, ['Track order']],
  ['a customer', { user: sam }, []],
  ['one who ordered before', { user: sam, orderHistory: [past(1)] }, ['Reorder']],
])('%s is offered what makes sense', (_case, state, offers) => {
  show({ ...state, theme: { config: { welcome: { enable_reorder: true } } } });
  expect(['Join us', 'Track order', 'Reorder'].filter((text) => screen.queryByText(text))).toEqual(offers);
});

describe('paying in the store', () => {
  test.each<[string, Customer | false, string[], string]>([
    ['a guest signs up first', false, ['promptSignUp'], ''],
    ['missing details are asked for', { ...sam, last_name: '', cards }, [], 'Sheet: details'],
    ['a number must be proven', { ...sam, verified_number: '', cards }, [], 'Sheet: verification'],
    ['a card is needed', sam, ['addCard'], ''],
    ['and then all is there', { ...sam, cards }, ['payInStore'], ''],
  ])('%s', (_case, user, scenes, sheet) => {
    show({ user });
    press('Pay with the App');
    expect(opened()).toEqual(scenes);
    if (sheet) expect(screen.getByText(sheet)).toBeTruthy();
  });

  test('goes on after everything that had to be asked', async () => {
    show();
    press('Pay with the App');
    await act(async () => open.mock.calls[0][1].openSignUp());
    await signIn({ ...sam, last_name: '', verified_number: null });
    press('Sheet: sign-up');
    press('Sheet: details');
    press('Sheet: verification');
    expect(opened()).toEqual(['promptSignUp', 'addCard']);
    open.mock.calls[1][1].onAddCard();
    await pass(600);
    expect(opened()).toEqual(['promptSignUp', 'addCard', 'payInStore']);
  });
});

describe('the rewards', () => {
  beforeEach(() => {
    places.RewardsHub = ({ focused }) => (focused ? 'Hub in view' : 'Hub');
  });
  afterEach(() => {
    delete places.RewardsHub;
  });

  test.each<[string, Customer, string[], boolean]>([
    ['without coins they are explained', sam, ['promptSignUp', 'rewardsBalance'], false],
    ['with coins they come into view', { ...sam, loyalty_points: '20' }, ['promptSignUp'], true],
    ['after a number was proven nothing follows', { ...sam, verified_number: '' }, ['promptSignUp'], false],
  ])('for whoever signs in on the way: %s', async (_case, customer, scenes, inView) => {
    const { container } = show();
    fireEvent.click(screen.getByLabelText('Rewards'));
    await act(async () => open.mock.calls[0][1].openSignUp());
    await signIn(customer);
    press('Sheet: sign-up');
    if (!customer.verified_number) press('Sheet: verification');
    expect(opened()).toEqual(scenes);
    expect(container.textContent?.includes('Hub in view')).toBe(inView);
  });
});

describe('the way to the menu', () => {
  const theme = { config: { order_session_timeout: 30 } };

  beforeEach(() => {
    menuPlaces.OrderTypeModal = () => 'How and where?';
  });
  afterEach(() => {
    delete menuPlaces.OrderTypeModal;
  });

  test('is open at once where the brand has no order sessions', () => {
    show();
    press('Order online');
    expect(navigateToMenu).toHaveBeenCalledTimes(1);
    expect(store.getState().orderSessionTimestamp).toBeNull();
  });

  test('begins a new order with its questions, and an old cart is gone', async () => {
    const { container } = show({
      theme,
      orderSessionTimestamp: new Date(Date.now() - 31 * 60_000),
      orderItems: [[{ id: 1 }]] as unknown as CartLine[],
    });
    press('Order online');
    expect(container.textContent).toContain('How and where?');
    expect(store.getState().orderItems).toEqual([]);
    press('Order online');
    expect(navigateToMenu).toHaveBeenCalledTimes(1);
  });
});

describe('past orders', () => {
  test('come with a customer and go with them', async () => {
    fetchOrders.mockResolvedValue([past(1), past(2, 'ready'), past(3, 'declined'), past(4, 'preparing')]);
    show();
    expect(fetchOrders).not.toHaveBeenCalled();
    await signIn(sam);
    expect(store.getState().orderHistory.map(({ id }) => id)).toEqual([3, 1]);
    await signIn(false);
    expect(store.getState().orderHistory).toEqual([]);
  });

  test('are never given to the next customer', async () => {
    let reply = (_orders: OrderHistoryEntry[]) => {};
    fetchOrders.mockImplementationOnce(() => new Promise((resolve) => (reply = resolve)));
    show({ user: sam });
    expect(fetchOrders).toHaveBeenCalledWith({ company: 3, customer_id: 7 });
    await signIn({ ...sam, id: 8 });
    await act(async () => reply([past(1)]));
    expect(store.getState().orderHistory).toEqual([]);
  });
});

test('whoever signs in here is greeted as new until they have ordered', async () => {
  jest.spyOn(Math, 'random').mockReturnValue(0);
  const { container } = show();
  await signIn(sam);
  expect(container.textContent).toContain('Welcome to our kitchen');
  await act(async () => void store.dispatch(setActiveOrder({ portal_id: 1 } as ActiveOrder)));
  expect(container.textContent).toContain('We’re on it, Sam!');
  await act(async () => void store.dispatch(removeActiveOrder(1)));
  expect(container.textContent).toContain('Welcome back, Sam');
});
