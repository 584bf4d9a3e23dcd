import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import type { CartLine } from '@/core/model/cart';
import type { Company } from '@/core/model/company';
import type { Customer } from '@/core/model/customer';
import type { ActiveOrder, OrderHistoryEntry } from '@/core/model/order';
import type { SavedCard } from '@/core/model/payment';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { openScenes } from '@/core/navigation/routes';
import { removeActiveOrder, setActiveOrder, setUser } from '@/core/state/actions';
import { type AppState, initialState } from '@/core/state/app-state';
import { RESTORE } from '@/core/state/reducers';
import { store } from '@/core/state/store';
import { StartPrompts } from '@/features/home/start-prompts';
import { Welcome } from './welcome';

jest.mock('@/features/home/loyalty-pages', () => ({
  RewardsHub: ({ focused }: { focused: boolean }) => (focused ? 'Hub in view' : 'Hub'),
}));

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

const sites = [{ id: 1, loyalty: [{ id: 1, type: 'points' }] }] as Site[];

const navigateToMenu = jest.fn();
const fetchOrders = jest.fn();

function show(state: Partial<AppState> = {}) {
  const known = { company: { id: 3 } as Company, loader: { show: false }, walkthrough: ['rewards_hub'], sites };
  store.dispatch({ type: RESTORE, state: { ...initialState, ...known, ...state } });
  return render(
    <Provider store={store}>
      <Welcome navigateToMenu={navigateToMenu} />
    </Provider>,
  );
}

const press = (text: string) => fireEvent.click(screen.getByText(text));
const signIn = (user: Customer | false) => act(async () => void store.dispatch(setUser(user)));
const opened = () =>
  openScenes
    .get()
    .slice(1)
    .map(({ name }) => name);
const answer = (given?: unknown) => act(async () => openScenes.get().at(-1)?.close(given));

beforeAll(() => StartPrompts.load());
beforeEach(() => {
  jest.useFakeTimers();
  for (const mock of [navigateToMenu, fetchOrders]) mock.mockReset();
  fetchOrders.mockResolvedValue([]);
  jest.spyOn(api, 'fetchOrders').mockImplementation(fetchOrders);
  navigation.restart();
});
afterEach(() => jest.useRealTimers());

test.each<[string, Partial<AppState>, string[]]>([
  ['a guest', {}, ['Join us']],
  ['a guest who ordered', { activeOrders: [{ portal_id: 1 }] as ActiveOrder[] }, ['Track order']],
  ['a customer', { user: sam }, []],
  ['one who ordered before', { user: sam, orderHistory: [past(1)] }, ['Reorder']],
])('%s is offered what makes sense', (_case, state, offers) => {
  show({ ...state, theme: { config: { welcome: { enable_reorder: true } } } });
  expect(['Join us', 'Track order', 'Reorder'].filter((text) => screen.queryByText(text))).toEqual(offers);
});

test('a brand without coins offers neither rewards nor paying at its counter', () => {
  show({ user: sam, sites: [] });
  expect([screen.queryByText('Pay with the App'), screen.queryByLabelText(/^Rewards/)]).toEqual([null, null]);
});

describe('paying in the store', () => {
  test.each<[string, Customer | false, string]>([
    ['a guest signs up first', false, 'promptSignUp'],
    ['missing details are asked for', { ...sam, last_name: '', cards }, 'signUp'],
    ['a number must be proven', { ...sam, verified_number: '', cards }, 'signUp'],
    ['a card is needed', sam, 'addCard'],
    ['and then all is there', { ...sam, cards }, 'payInStore'],
  ])('%s', async (_case, user, scene) => {
    show({ user });
    await act(async () => press('Pay with the App'));
    expect(opened()).toEqual([scene]);
  });

  test.each([
    ['added', ['payInStore']],
    [undefined, []],
  ])('goes on after everything that had to be asked, where the card was %s', async (card, scenes) => {
    show();
    press('Pay with the App');
    await answer('sign-up');
    await signIn(sam);
    await answer({ last: 'verification' });
    expect(opened()).toEqual(['addCard']);
    await answer(card);
    expect(opened()).toEqual(scenes);
  });
});

describe('the rewards', () => {
  test.each<[string, Customer, string[], boolean]>([
    ['without coins they are explained', sam, ['rewardsBalance'], false],
    ['with coins they come into view', { ...sam, loyalty_points: '20' }, [], true],
    ['after a number was proven nothing follows', { ...sam, verified_number: '' }, [], false],
  ])('for whoever signs in on the way: %s', async (_case, customer, scenes, inView) => {
    const { container } = show();
    fireEvent.click(screen.getByLabelText('Rewards'));
    await answer('sign-up');
    await signIn(customer);
    await answer({ last: customer.verified_number ? 'sign-up' : 'verification' });
    expect(opened()).toEqual(scenes);
    expect(container.textContent?.includes('Hub in view')).toBe(inView);
  });
});

describe('the way to the menu', () => {
  const theme = { config: { order_session_timeout: 30 } };

  test('is open at once where the brand has no order sessions', () => {
    show();
    press('Order online');
    expect(navigateToMenu).toHaveBeenCalledTimes(1);
    expect(store.getState().orderSessionTimestamp).toBeNull();
  });

  test('begins a new order with its questions, and an old cart is gone', async () => {
    show({
      theme,
      orderSessionTimestamp: new Date(Date.now() - 31 * 60_000),
      orderItems: [[{ id: 1 }]] as unknown as CartLine[],
    });
    press('Order online');
    expect(opened()).toEqual(['orderType']);
    expect(store.getState().orderItems).toEqual([]);
    expect(navigateToMenu).not.toHaveBeenCalled();
    await answer('saved');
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

test('time goes on: a collected order makes room for a greeting, and that follows the hour', async () => {
  const at = async (hour: number) => {
    jest.setSystemTime(new Date(2026, 4, 4, hour));
    await act(async () => void jest.advanceTimersByTime(60_000));
  };
  const order = { portal_id: 1, status: 'COMPLETED', datetime: new Date(2026, 4, 4, 11, 30), timezone: 'UTC' };
  fetchOrders.mockResolvedValue([past(1)]);
  const { container } = show({
    activeOrders: [order as ActiveOrder],
    user: sam,
    orderHistory: [past(1)],
    theme: { config: { welcome: { enable_reorder: true } } },
  });
  await at(12);
  expect(screen.queryByText('Reorder')).toBeNull();
  await at(14);
  expect(screen.getByText('Reorder')).toBeTruthy();
  const greeting = container.textContent;
  await at(20);
  expect(container.textContent).not.toBe(greeting);
});
