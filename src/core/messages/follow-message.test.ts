/*
 * Follows push messages from the tap to the scene that opens, with the real store and navigation
 * on a fake clock. Confirmed messages go through followMessage, which closes the sheet, pauses,
 * fetches what the device lacks and then opens. The message that opened the app goes through
 * followOpenedMessage, which fetches first and pauses afterwards. Each test starts with one
 * category, a signed-in customer and no promotions.
 */
import * as catalogue from '@/core/catalogue/menu';
import { Lifetime } from '@/core/lifetime/lifetime';
import { beginUninterrupted } from '@/core/lifetime/under-way';
import type { PushMessageData } from '@/core/model/message';
import type { ActiveOrder } from '@/core/model/order';
import { navigation } from '@/core/navigation';
import { opening } from '@/core/navigation/opening';
import { openScenes } from '@/core/navigation/routes';
import * as session from '@/core/session/promotions';
import {
  resetActiveOrders,
  saveMenu,
  setActiveOrder,
  setPromotions,
  setSelectedStore,
  setUser,
} from '@/core/state/actions';
import { store } from '@/core/state/store';
import { followMessage, followOpenedMessage } from './follow-message';

/**
 * The first scene is the one that a restart leaves, so only what was opened on top of it counts.
 */
const opened = () =>
  openScenes
    .get()
    .slice(1)
    .map(({ name, params }) => [name, params]);
const close = jest.fn();
let fetchPromotions: jest.SpiedFunction<typeof session.refreshPromotions>;
/**
 * Stands in for a fetch that finds these promotions: they are in the store before the promise
 * answers.
 */
const bring = (promotions: Parameters<typeof setPromotions>[0]) => async () => {
  store.dispatch(setPromotions(promotions));
  return true;
};

beforeEach(() => {
  jest.useFakeTimers();
  fetchPromotions = jest.spyOn(session, 'refreshPromotions').mockResolvedValue(false);
  jest.spyOn(console, 'info').mockReturnValue();
  // One mock serves all the tests, so its calls would otherwise add up from one to the next.
  close.mockReset();
  navigation.restart();
  // The id is a number while messages carry it as text, so the lookup has to match "2" with 2.
  store.dispatch(saveMenu([{ id: 2, name: 'Burgers', products: [], sites: [] }]));
  store.dispatch(setSelectedStore('7'));
  store.dispatch(setPromotions([]));
  store.dispatch(setUser({ id: 5 }));
});

const category = { route: 'productItems', props: '{"payload_department_key":"2"}' };
const promotion = { route: 'dealModal', props: '{"payload_promotion_key":"44"}' };
const promotions = [{ id: 44 }] as Parameters<typeof setPromotions>[0];

test('a category opens half a second after the confirm, once its sheet is out of the way', () => {
  // The message has a route as well as a link, and the route wins.
  followMessage({ ...category, link: 'https://tobbins.test' }, close);
  expect(close).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(499);
  expect(opened()).toEqual([]);
  // The menu already holds the category, so nothing is awaited and the scene opens within this
  // very tick.
  jest.advanceTimersByTime(1);
  expect(opened()).toEqual([['productItems', expect.objectContaining({ categoryTitle: 'Burgers' })]]);
});

// Only the customer and the promotion's key are needed at the start; whether the deal is known is
// asked at the end. The sheet closes at 500 ms and the scene opens 300 ms later, at 800.
test('a promotion counts as it is known half a second later, and opens after the sheet has gone', () => {
  followMessage(promotion, close);
  store.dispatch(setPromotions(promotions));
  jest.advanceTimersByTime(500);
  expect(close).toHaveBeenCalledTimes(1);
  expect(opened()).toEqual([]);
  jest.advanceTimersByTime(300);
  expect(opened()).toEqual([['rewardsHub', { promotionId: '44' }]]);
});

// Whatever stops a message, its sheet must still close, and just once. The route "constructor"
// would be found on a plain object, but the openers are a Map, which has no such entry.
test.each<[string, PushMessageData, () => void]>([
  ['an unknown promotion', promotion, () => {}],
  [
    'a promotion while nobody is signed in',
    promotion,
    () => {
      store.dispatch(setPromotions(promotions));
      store.dispatch(setUser(false));
    },
  ],
  ['an unknown category', { route: 'productItems', props: '{"payload_department_key":"9"}' }, () => {}],
  ['a route that is no scene', { ...category, route: 'constructor' }, () => {}],
  ['neither route nor link', {}, () => {}],
])('%s closes the message and opens nothing', (_case, message, arrange) => {
  // This has to come first, as followMessage looks for a signed-in customer as soon as it is
  // called.
  arrange();
  followMessage(message, close);
  jest.runAllTimers();
  expect(close).toHaveBeenCalledTimes(1);
  expect(opened()).toEqual([]);
});

// The timers have all run by the first check, so only the payment still holds the step back, and
// `end()` lets it go at once.
test('nothing opens over a payment before that has ended', () => {
  const end = beginUninterrupted();
  followMessage(category, close);
  jest.runAllTimers();
  expect(opened()).toEqual([]);
  end();
  expect(opened()).toHaveLength(1);
});

describe('a route of the brand', () => {
  const order = { portal_id: 8 } as ActiveOrder;
  // The props keep naming a known category, because a route opens nothing without one, even where
  // its scene has no use for it.
  const open = (route: string) => {
    followMessage({ ...category, route }, close);
    jest.runAllTimers();
    return opened();
  };

  test.each<[string, unknown[]]>([
    ['customerDetails', [['customerDetails', {}]]],
    // A screen that is made for props that no message has.
    ['orderHistoryItem', []],
    ['storeSelectorMapView', []],
    // It would sign the customer out.
    ['signUp', []],
    ['orderStatus', [['orderStatusModal', { modalMode: false, order }]]],
  ])('to "%s" opens only what can stand alone', (route, expected) => {
    store.dispatch(setActiveOrder(order));
    expect(open(route)).toEqual(expected);
    // The order would otherwise stay in the store for the tests that follow.
    store.dispatch(resetActiveOrders());
  });

  test("to a customer's page opens nothing for a guest, and the sign-in does", () => {
    store.dispatch(setUser(false));
    expect(open('customerDetails')).toEqual([]);
    // The guest's first attempt opened nothing, so the sign-in is the only scene in the list.
    expect(open('signUp')).toEqual([['signUp', { step: 'sign-up' }]]);
  });

  // The menu is no scene of its own here: the route sets a flag in the store.
  test('to the menu shows it', () => {
    open('productTypes');
    expect(store.getState().showMenu).toBe(true);
  });
});

describe('the message that opened the app', () => {
  // The message is stored first so that a test can see it being cleared. The call is not awaited,
  // since it depends on timers that only the next line moves.
  const follow = async (message: { route: string; props?: string }) => {
    opening.message.set(message);
    void followOpenedMessage(message, new Lifetime());
    await jest.runAllTimersAsync();
  };

  // Category 3 exists only in the fetched menu, so the scene can open only if the fetch comes
  // before the lookup.
  test('leads to its category once the menu is up to date', async () => {
    jest.spyOn(catalogue, 'refreshMenu').mockImplementation(async () => {
      store.dispatch(saveMenu([{ id: 3, name: 'New', products: [], sites: [] }]));
      return true;
    });
    await follow({ route: 'productItems', props: '{"payload_department_key":"3"}' });
    expect(opened()).toEqual([['productItems', expect.objectContaining({ categoryTitle: 'New' })]]);
    expect(opening.message.get()).toBeNull();
  });

  // The message is cleared even though it led nowhere, and the menu that arrives afterwards must
  // not bring it back.
  test('is dropped where the menu could not be fetched', async () => {
    store.dispatch(saveMenu([]));
    jest.spyOn(catalogue, 'refreshMenu').mockResolvedValue(false);
    await follow(category);
    expect(opening.message.get()).toBeNull();
    store.dispatch(saveMenu([{ id: 2, name: 'Burgers', products: [], sites: [] }]));
    await jest.runAllTimersAsync();
    expect(opened()).toEqual([]);
  });

  // Here the deal is selected in the store for its modal, where a confirmed message would open the
  // rewards hub. The menu's failed refresh doesn't stand in its way.
  test('shows the deal that it names, though the deal is new', async () => {
    jest.spyOn(catalogue, 'refreshMenu').mockResolvedValue(false);
    fetchPromotions.mockImplementation(bring(promotions));
    await follow(promotion);
    expect(store.getState().dealModal.selectedDeal).toEqual({ id: 44 });
  });
});

test.each([
  ['a new deal', promotion, 'rewardsHub'],
  ['a dish, on a home whose menu was never fetched', category, 'productItems'],
])('%s is fetched and waited for', async (_case, message, scene) => {
  // Kept so that the slow fetch below can give back the menu that the next line empties.
  const menu = store.getState().menu;
  store.dispatch(saveMenu([]));
  jest.spyOn(catalogue, 'refreshMenu').mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 2000));
    store.dispatch(saveMenu(menu));
    return true;
  });
  fetchPromotions.mockImplementation(bring(promotions));
  followMessage(message, close);
  // The dish is asked for at 500 ms and the deal at 800, so at 1000 both wait behind the loader.
  // Their fetches end at 2500 and 2800, before the second check at 3000. The deal is stored early
  // but still waits for the menu.
  await jest.advanceTimersByTimeAsync(1000);
  expect([opened(), store.getState().loader.show]).toEqual([[], true]);
  await jest.advanceTimersByTimeAsync(2000);
  expect([opened(), store.getState().loader.show]).toEqual([[[scene, expect.anything()]], false]);
});
