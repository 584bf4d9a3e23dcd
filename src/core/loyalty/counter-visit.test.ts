/*
 * Plays visits to the counter against a small fake backend, with the real store, request queue and
 * counter memory in between. `begin` opens a visit; the tests then let time pass and compare its
 * events and site with what reached the backend. Fake timers drive both the 2000 ms polls and the
 * delays of replies. Store and memory outlive a visit, so they are set anew before each test.
 */
import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { Id } from '@/core/model/id';
import type { Promotion } from '@/core/model/promotion';
import type { Site } from '@/core/model/site';
import { setCompany, setSelectedStore, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { analytics } from '@/platform/analytics';
import { remember } from './counter-memory';
import { CounterVisit, type Done, type Errand, paying, redeeming } from './counter-visit';

const pastry = redeeming({ id: 9, name: 'Pastry' } as Promotion);

/** The backend: a check-in takes `delay` to arrive, and begins a visit in which nothing was handed over. */
let backend: { checkedIn: boolean; delay: number; order: Id | null; handedOver: Id | null };
let sent: string[];
let visits: CounterVisit<Done>[];

const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
/**
 * The answer is computed on arrival, not at the call, so `sent` lists requests in the order in
 * which they arrive.
 */
const after = <T>(milliseconds: number, answer: () => T) =>
  new Promise<T>((resolve) => setTimeout(() => resolve(answer()), milliseconds));

async function begin(errand: Errand<Done>) {
  const events: string[] = [];
  const visit = new CounterVisit(errand, (event) => events.push(event));
  visits.push(visit);
  void visit.begin();
  // Enough for the customer's refresh and an undelayed check-in; a slower check-in is still under
  // way when this returns.
  await pass(10);
  return Object.assign(visit, { events });
}

beforeEach(() => {
  jest.useFakeTimers();
  store.dispatch(setCompany({ id: 1 } as Company));
  store.dispatch(setSelectedStore(7));
  store.dispatch(setUser({ id: 5 }));
  remember({ site: null, inDoubt: false, handedOver: false, shownOrder: undefined });
  backend = { checkedIn: false, delay: 0, order: null, handedOver: null };
  sent = [];
  visits = [];
  jest.spyOn(api, 'fetchCustomer').mockImplementation(async () => ({ id: 5, checked_in: backend.checkedIn }));
  jest.spyOn(api, 'getInStoreOrder').mockImplementation(async () => ({ id: backend.order }));
  jest.spyOn(api, 'getInStorePromotion').mockImplementation(async () => ({ id: backend.handedOver }));
  jest.spyOn(api, 'checkIn').mockImplementation(({ site_id }) =>
    after(backend.delay, () => {
      sent.push(`in at ${site_id}`);
      Object.assign(backend, { checkedIn: true, handedOver: null });
      return true as const;
    }),
  );
  jest.spyOn(api, 'checkOut').mockImplementation(({ site_id }) =>
    after(5, () => {
      sent.push(`out at ${site_id}`);
      backend.checkedIn = false;
      return true as const;
    }),
  );
});

afterEach(async () => {
  // All requests share one queue that outlasts a test. It has to drain on the fake clock, or the
  // next check-in would wait for a timer that is gone.
  for (const visit of visits) visit.end();
  await pass(10_000);
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('an order ends the wait once, however many polls answer it, and the customer is checked out', async () => {
  const log = jest.spyOn(analytics, 'log');
  const order = { id: 0, order: { items: [], total_price: '10.50' } };
  // Polls go out at 2000, 4000 and 6000 ms; the first reply comes at 7000 and stops them, and the
  // two later replies are ignored. The id 0 counts as an order, since only a missing id means
  // none.
  jest.spyOn(api, 'getInStoreOrder').mockImplementation(() => after(5000, () => order));
  const visit = await begin(paying);
  expect(store.getState().user).toMatchObject({ checked_in: true });
  await pass(20_000);
  expect(visit.events).toEqual(['checked-in', 'served']);
  expect(log.mock.calls).toEqual([['pay_in_store', { location_id: '7', order_total: 10.5 }]]);
  expect(api.getInStoreOrder).toHaveBeenCalledTimes(3);
  visit.end();
  visit.end();
  await pass(20);
  expect(sent).toEqual(['in at 7', 'out at 7']);
});

test.each([
  ['the app has sent no check-in', {}, []],
  ['the last one was for this site', { site: 7 }, []],
  ['the last one was for another site', { site: 2 }, ['in at 7']],
  ['the last one may not hold', { site: 7, inDoubt: true }, ['in at 7']],
])('a customer who counts as checked in, where %s', async (_, memory, checkIns) => {
  backend.checkedIn = true;
  remember(memory);
  expect((await begin(paying)).site).toBe('7');
  expect(sent).toEqual(checkIns);
});

// The check-out puts the memory in doubt, so the second visit checks in again although the backend
// still says checked in, and the queue keeps that behind the check-out.
test('a sheet that is closed and opened at once ends checked in', async () => {
  (await begin(paying)).end();
  const second = await begin(paying);
  await pass(10);
  expect([second.site, backend.checkedIn]).toEqual(['7', true]);
});

test('a site that changes during the check-in is followed, and is the one that is left', async () => {
  backend.delay = 1000;
  const visit = await begin(paying);
  visit.moveTo({ id: 2 } as Site);
  // By now the reply for site 7 has come, at 1000 ms, but it is no longer the newest. The check-in
  // at 2 waited for it and arrives at 2000.
  await pass(1500);
  expect(visit.site).toBeNull();
  await pass(1000);
  expect(visit.site).toBe('2');
  visit.end();
  await pass(20);
  expect(sent).toEqual(['in at 7', 'in at 2', 'out at 2']);
});

test('an order that was shown does not end the next visit', async () => {
  backend.order = 41;
  const first = await begin(paying);
  await pass(2000);
  first.end();
  const second = await begin(paying);
  // Three polls are answered with 41 again, which the memory holds as already shown.
  await pass(6000);
  expect([first.result, second.result]).toEqual([{ id: 41 }, undefined]);
  backend.order = 42;
  await pass(2000);
  expect(second.result).toEqual({ id: 42 });
});

test('a hand-over does not count for the next visit, even where its check-in arrives late', async () => {
  const first = await begin(pastry);
  backend.handedOver = 9;
  await pass(2000);
  first.end();
  backend.delay = 5000;
  const second = await begin(pastry);
  // The polls at 2000 and 4000 ms ask nothing, as the memory still holds the hand-over; the
  // check-in that arrives at 5000 clears it there and in the backend.
  await pass(9000);
  expect([first.events, second.events]).toEqual([['checked-in', 'served'], ['checked-in']]);
  expect(sent).toEqual(['in at 7', 'in at 7']);
});

test.each([
  ['logs out', false],
  ['is followed by another', { id: 6 }],
] as const)('nothing is stored or sent for a customer who %s during the check-in', async (_, next) => {
  backend.delay = 1000;
  const visit = await begin(paying);
  store.dispatch(setUser(next));
  await pass(5000);
  visit.end();
  await pass(20);
  // The check-in was already under way and still arrives, but `checked_in` isn't stored, and `end`
  // sends no check-out once the person has changed.
  expect([store.getState().user, visit.events, sent]).toEqual([next, ['deserted'], ['in at 7']]);
  expect(api.getInStoreOrder).not.toHaveBeenCalled();
});
