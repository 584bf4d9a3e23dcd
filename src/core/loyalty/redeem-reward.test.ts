/*
 * Checks that a reward is paid for once, even when the request gets no answer, and that a club
 * deal enters the cart only as its redemption allows. The backend calls are spies that fail unless
 * a test gives them a reply, while the store and the redemption code are real. Outcomes are judged
 * by the returned value, the number of requests sent and the cart in words.
 */
import { api } from '@/core/backend';
import { withCart } from '@/core/fixtures/offers';
import { burger, inWords, line, meal, promotion, tea } from '@/core/fixtures/shop';
import type { CartLine } from '@/core/model/cart';
import type { Customer } from '@/core/model/customer';
import type { Promotion, RedeemResult } from '@/core/model/promotion';
import { filterOrderItems, setUser } from '@/core/state/actions';
import { RESTORE } from '@/core/state/reducers';
import { store } from '@/core/state/store';
import { takeClubReward } from './club-reward';
import { redeemReward } from './redeem-reward';

/**
 * Counts up so that no two rewards are named alike. Unsettled redemptions are kept by customer and
 * reward for as long as the module lives, so a reward used again could meet the doubt of an
 * earlier test.
 */
let rewards = 0;

/** For 500 of the customer's 5000 coins; their credit is 50. */
const forCoins = (type: string) =>
  promotion(`reward ${++rewards}`, type, 5, { sites: [{ id: 1, available: true, loyalty_price: 500 }] });

const record = (loyalty_points: number, credit: number): Customer => ({ id: 1, loyalty_points, credit });
const granted: RedeemResult = { rewards: [{ id: 1, type: 'free_delivery', name: 'Gift' }] };

const begin = (cart: CartLine[] = []) => store.dispatch({ type: RESTORE, state: withCart(cart) });

/**
 * Takes a promise that is already running and moves the fake clock on, letting promise callbacks
 * run between timers. Awaiting the outcome alone would hang if it depended on a timer.
 */
async function settled<T>(outcome: Promise<T>) {
  await jest.advanceTimersByTimeAsync(600);
  return outcome;
}

let sent: jest.SpiedFunction<typeof api.redeemReward>;
let fetched: jest.SpiedFunction<typeof api.fetchCustomer>;

// With these defaults a redemption goes unanswered and the customer's record can't be fetched
// either, so a test states only the replies that it needs.
beforeEach(() => {
  jest.useFakeTimers();
  begin();
  sent = jest.spyOn(api, 'redeemReward').mockResolvedValue('REQUEST_FAILED');
  fetched = jest.spyOn(api, 'fetchCustomer').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'fetchPromotions').mockResolvedValue('REQUEST_FAILED');
});

// A place on a list leaves the balance alone as a reward, but its 500 coins are gone, so the
// record is fetched again. At a price of 0 there is nothing to learn.
test.each([
  [500, 1],
  [0, 0],
])('a place on a list for %i coins has the customer fetched %i times', async (loyalty_price, fetches) => {
  sent.mockResolvedValue({ rewards: [{ id: 1, type: 'list_access', name: 'List' }] });
  await settled(redeemReward({ ...forCoins('list_access'), sites: [{ id: 1, available: true, loyalty_price }] }));
  expect(fetched).toHaveBeenCalledTimes(fetches);
});

describe('a redemption without an answer', () => {
  // The customer starts with 5000 coins and a credit of 50. What was spent must be a whole
  // multiple of 500: 1000 passes as a request sent twice, while 800 leaves 300 over and is
  // refused. A credit reward must also have raised the credit; a list has only the coins to go by.
  test.each<[string, string, Customer, string]>([
    ['coins went and credit came', 'credit', record(4500, 55), 'rewards'],
    ['the device sent it twice', 'credit', record(4000, 60), 'rewards'],
    ['coins went on something else', 'credit', record(4500, 50), 'refused'],
    ['coins went for a list', 'list_access', record(4500, 50), 'rewards'],
    ['other coins went', 'list_access', record(4200, 50), 'refused'],
    ['nothing changed', 'list_access', record(5000, 50), 'refused'],
  ])('is judged by the customer’s record: %s', async (_case, type, now, outcome) => {
    fetched.mockResolvedValue(now);
    expect(await settled(redeemReward(forCoins(type)))).toHaveProperty(outcome);
  });

  // The first attempt leaves a doubt, and the second only tries to fetch the record, which fails.
  // Once the record can be had, 4500 coins and a credit of 55 prove the first request, so one is
  // enough; 5000 and 50 disprove it, and a second is sent.
  test.each<[string, Customer, number]>([
    ['had gone through', record(4500, 55), 1],
    ['had not', record(5000, 50), 2],
  ])('is not sent again before it is known that it %s', async (_case, now, requests) => {
    const reward = forCoins('credit');
    expect(await settled(redeemReward(reward))).toHaveProperty('refused');
    expect(await settled(redeemReward(reward))).toHaveProperty('refused');
    expect(sent).toHaveBeenCalledTimes(1);

    // Another screen has refreshed the customer meanwhile.
    store.dispatch(setUser(now));
    // The doubt keeps the customer as they were before the first request, so the refreshed one in
    // the store doesn't shift the comparison.
    fetched.mockResolvedValue(now);
    sent.mockResolvedValue(granted);
    expect(await settled(redeemReward(reward))).toHaveProperty('rewards');
    expect(sent).toHaveBeenCalledTimes(requests);
  });

  // The next person's 4500 coins and credit of 55 would look just like a redemption that went
  // through. The customer changes while the request is out, so the ids differ and the record is
  // not consulted.
  test('is not judged by the next person’s record', async () => {
    const next = { ...record(4500, 55), id: 2 };
    fetched.mockResolvedValue(next);
    sent.mockImplementation(async () => {
      store.dispatch(setUser(next));
      return 'REQUEST_FAILED';
    });
    expect(await settled(redeemReward(forCoins('credit')))).toHaveProperty('refused');
  });
});

describe('a deal of the club', () => {
  const lunch = [line(burger), line(tea)];
  // This is an answer, unlike a failed request, so it leaves no doubt behind.
  const refused: RedeemResult = { errors: { code: 'CODE_CLAIMED', detail: 'Had' } };

  // The number counts the requests sent, and the last text is the cart afterwards: "Burger:meal"
  // is a burger bound to the meal, and a bare "meal" is the deal's own line. Where the staff
  // redeem, the refusal is never asked for and the deal is bound all the same.
  test.each<[string, Promotion, CartLine[], RedeemResult, number, string]>([
    ['is redeemed and bound', meal, lunch, granted, 1, 'Burger:meal Tea:meal meal'],
    ['stays out when it is refused', meal, lunch, refused, 1, 'Burger Tea'],
    ['is not redeemed without its dishes', meal, [line(tea)], granted, 0, 'Tea'],
    [
      'is not redeemed where the staff do that',
      { ...meal, in_store: true },
      lunch,
      refused,
      0,
      'Burger:meal Tea:meal meal',
    ],
    ['needs nothing as a plain discount', promotion('off', 'dollar_discount', -5), [], granted, 1, 'off'],
  ])('%s', async (_case, deal, cart, reply, requests, after) => {
    begin(cart);
    sent.mockResolvedValue(reply);
    const outcome = await settled(takeClubReward(deal));
    expect(sent).toHaveBeenCalledTimes(requests);
    expect(inWords(store.getState().orderItems)).toBe(after);
    // A deal that was taken has its own line last in the cart, so the outcome has to agree with
    // how the text ends.
    expect(outcome === 'taken').toBe(after.endsWith(deal.name));
  });

  // The second burger arrives while the request is out. It must survive the binding and stay
  // unbound, as the meal takes just one.
  test('is bound to the cart as it is when the answer comes', async () => {
    begin(lunch);
    sent.mockImplementation(async () => {
      store.dispatch(filterOrderItems([...lunch, line(burger)]));
      return granted;
    });
    await settled(takeClubReward(meal));
    expect(inWords(store.getState().orderItems)).toBe('Burger:meal Tea:meal Burger meal');
  });
});
