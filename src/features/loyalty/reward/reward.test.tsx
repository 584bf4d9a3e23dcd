/*
 * Runs the reward scenes against the shared store and navigation, with the backend's calls
 * stubbed. `show` restores a known state and renders; the tests then let fake time run and look at
 * the open scenes, the store, the screen or the calls to `close`. Animations and delayed steps
 * move only when `pass` advances the clock, so an expectation placed before it would see the state
 * too early.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import { withCart } from '@/core/fixtures/offers';
import { burger, coffee, line, menuOf, promotion, tea } from '@/core/fixtures/shop';
import type { Promotion } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import { openScenes } from '@/core/navigation/routes';
import type { SceneParams } from '@/core/navigation/scenes';
import { enterOrderSession } from '@/core/setup/order-session';
import { filterOrderItems, setUser } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { RESTORE } from '@/core/state/reducers';
import { store } from '@/core/state/store';
import { RewardsHub } from '@/features/loyalty/hub/rewards-hub';
import { loadSheets } from '@/ui/sheet';
import { RedeemCreditsSuccessModal } from './redeemed-modal';
import { RewardModal } from './reward-modal';

/**
 * The coin price holds at site 1. `more` is spread last, so it can replace any field above it, as
 * the 'credit' gifts do with the type.
 */
const gift = (loyalty_price: number, more: Partial<Promotion> = {}) =>
  promotion('Gift', 'promotional_product', 0, {
    pickup: true,
    products: [burger.id, coffee.id, tea.id],
    sites: [{ id: 1, available: true, loyalty_price }],
    ...more,
  });

const close = jest.fn();
/**
 * The async form also lets promises settle between timers, and `act` has the resulting state drawn
 * before the next line runs.
 */
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
/**
 * The scenes above the bottom one.
 */
const laid = () => openScenes.get().slice(1);

function show(element: React.ReactNode, state: Partial<AppState> = {}) {
  // The store outlives each test, so its state is replaced here rather than carried over from the
  // test before.
  store.dispatch({ type: RESTORE, state: withCart([], state) });
  render(<Provider store={store}>{element}</Provider>);
}

beforeAll(() => loadSheets());
beforeEach(() => {
  jest.useFakeTimers();
  close.mockReset();
  jest.spyOn(api, 'redeemReward').mockResolvedValue({ rewards: [{ id: 1, type: 'credits', name: 'Gift' }] });
  // Failed answers carry no data that could replace what a test has put into the store.
  for (const fetch of ['fetchCustomer', 'fetchPromotions', 'fetchSystemTime'] as const) {
    jest.spyOn(api, fetch).mockResolvedValue('REQUEST_FAILED');
  }
  // Navigation is shared as well; scenes left open by one test would shift the indexes that the
  // next one reads.
  navigation.restart();
});

describe('the reward’s sheet', () => {
  // The scene is opened in `navigation` as well as rendered, because `mayTake` gives up unless
  // 'rewardModal' is the current one. `close` is a mock and removes nothing, so the reward's scene
  // stays at index 0 of `laid()`, and index 1 is what the press has opened, or undefined.
  async function press(button: string, reward: Promotion, state?: Partial<AppState>) {
    navigation.open('rewardModal', { reward });
    show(<RewardModal reward={reward} close={close} />, state);
    await pass(400);
    // A click fired here has a `detail` of 0, so the slide takes it for a key press and arrives
    // without a drag.
    fireEvent.click(screen.getByRole('button', { name: button }));
    await pass(400);
    return laid()[1];
  }

  const add = 'Add to online order';
  // Makes the categories with these ids unavailable at site 1. `closed(2)` leaves one of the
  // gift's three products, and `closed(1, 2)` leaves none.
  const closed = (...ids: number[]) =>
    menuOf(burger, coffee, tea).map((each) =>
      ids.includes(Number(each.id)) ? { ...each, sites: [{ id: 1, available: false }] } : each,
    );

  // The last column is the scene expected above the reward's. A price of 5001 coins is more than
  // the restored customer has, while 1 coin is within reach and still needs a sign-in.
  test.each<[string, string, Promotion, Partial<AppState>, string]>([
    ['a guest signs in for what costs coins', add, gift(1), { user: false }, 'signUp'],
    ['and for the counter', 'Redeem in-store', gift(0, { in_store: true }), { user: false }, 'signUp'],
    ['but not to order what is free', add, gift(0, { in_store: true }), { user: false }, 'productItems'],
    ['coins are judged again', add, gift(5001), {}, 'rewardLockedModal'],
    ['for the slide too', 'Slide to redeem', gift(5001, { type: 'credit' }), {}, 'rewardLockedModal'],
    ['a category that is closed is left out', add, gift(1), { menu: closed(2) }, 'customiseItem'],
  ])('%s', async (_case, button, reward, state, scene) => {
    expect((await press(button, reward, state)).name).toBe(scene);
    // Whatever the press led to, the opener must not have been told to redeem.
    expect(close).not.toHaveBeenCalledWith('redeem');
  });

  test('what the order hasn’t earned yet leads to the sheet that says why', async () => {
    // The restored cart is empty and so below the minimum of 80.00. The deal's sheet is fed
    // through the store, which is why this looks there and not at the scenes.
    await press(add, gift(0, { automatic: true, minimum: '80.00', minimum_scope: 'sub_total' }));
    expect(store.getState().dealModal.selectedDeal).toMatchObject({ minimum: '80.00' });
  });

  test('fetches a menu that was never opened', async () => {
    // The fetched menu lacks the coffee, so two of the gift's three products remain and the list
    // opens.
    jest.spyOn(api, 'fetchCatalog').mockResolvedValue(menuOf(burger, tea));
    expect((await press(add, gift(1), { menu: [] })).name).toBe('productItems');
  });

  test('says so when that menu doesn’t come', async () => {
    jest.spyOn(api, 'fetchCatalog').mockResolvedValue('REQUEST_FAILED');
    await press(add, gift(1), { menu: [] });
    expect(screen.getByText('Check your internet connection and try again')).toBeTruthy();
  });

  test('says so when every category is closed', async () => {
    expect(await press(add, gift(1), { menu: closed(1, 2) })).toBeUndefined();
    expect(screen.getByText('Invalid products found')).toBeTruthy();
  });

  test('doesn’t add to an order that the way to the menu would throw out', async () => {
    const theme = { config: { order_session_timeout: 30 } };
    // A session stamped at the epoch has long outlived its timeout, so the burger goes before the
    // reward is added.
    await press(add, gift(1), { theme, orderItems: [line(burger)], orderSessionTimestamp: new Date(0) });
    expect(store.getState().orderItems).toEqual([]);
    act(() => void store.dispatch(filterOrderItems([line(tea)])));
    // Entering the session again must find it renewed: the tea, put in after the press, has to
    // stay.
    act(() => expect(enterOrderSession()).toBe(true));
    expect(store.getState().orderItems).toHaveLength(1);
  });
});

const credit = gift(500, { type: 'credit' });
const nextOrder = 'Gift is now yours. It will be applied to your next order.';

// The number is how many requests the confirmation may send: one for a reward without `redeemed`
// or `inStore`, none for the rest. `%#` puts the row's index into the test's name.
test.each<[SceneParams<'redeemCreditsSuccessModal'>, number, string, string]>([
  [{ reward: credit }, 1, nextOrder, 'Start my order'],
  [{ reward: { ...credit, type: 'list_access' } }, 1, 'Gift is now yours.', 'Close'],
  [{ reward: credit, redeemed: true }, 0, nextOrder, 'Start my order'],
  [{ reward: credit, inStore: true }, 0, 'Gift is now yours.', 'Close'],
  [{ item: line(tea), fromScene: 'checkout' }, 0, 'Tea has been added to your cart.', 'Close'],
])('the confirmation redeems only what nobody has: %#', async (taken, requests, text, button) => {
  show(<RedeemCreditsSuccessModal {...taken} close={close} />);
  // Long enough for the change to the success view at 200 ms and the haptic at 600.
  await pass(1200);
  expect(api.redeemReward).toHaveBeenCalledTimes(requests);
  expect(screen.getByRole('status').textContent).toBe(text);
  fireEvent.click(screen.getByRole('button', { name: button }));
  await pass(400);
  // Comparing the whole list of calls also proves that the button and the sheet's `onClosed` don't
  // both answer.
  expect(close.mock.calls).toEqual([[button === 'Close' ? undefined : 'order']]);
});

test('the next person isn’t told that the reward is theirs', async () => {
  // Another customer signs in while the request is under way, so the answer arrives for somebody
  // who didn't ask for it.
  jest.mocked(api.redeemReward).mockImplementation(async () => {
    store.dispatch(setUser({ id: 2 }));
    return { rewards: [{ id: 1, type: 'credit', name: 'Gift' }] };
  });
  show(<RedeemCreditsSuccessModal reward={credit} close={close} />);
  await pass(1200);
  expect(screen.queryByText('Redeemed!')).toBeNull();
  expect(close).toHaveBeenCalled();
});

test.each([
  ['two hubs confirm a new reward once', [true, true], 1],
  ['a hub out of sight says nothing', [false], 0],
])('%s', async (_case, hubs, confirmations) => {
  // Each entry of `hubs` is the `focused` prop of one hub. They share the store, so two focused
  // hubs notice the same new item, and yet a single scene may open.
  show(hubs.map((focused, at) => <RewardsHub key={at} focused={focused} startOrder={close} />));
  // Only this line carries a `promotion_id`; the burger added with it must not be confirmed.
  const item = line(tea, { promotion_id: 'Gift' });
  act(() => void store.dispatch(filterOrderItems([item, line(burger)])));
  await pass(600);
  expect(laid().map(({ params }) => params)).toEqual(Array(confirmations).fill({ item, fromScene: 'auth' }));
});

test('a percentage isn’t shown as money', () => {
  // The 50 stands where an amount of money would; the type alone makes it "50% off".
  const promotions = [promotion('Half', 'percentage_discount', 50, { visible: true })];
  show(<RewardsHub startOrder={close} />, { promotions });
  expect(screen.getByRole('button', { name: 'Half, 50% off' })).toBeTruthy();
});
