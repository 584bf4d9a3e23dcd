/** @jest-environment node */
import { api } from '@/core/backend';
import { storeSite } from '@/core/catalogue/site';
import { lacksDriver } from '@/core/checkout/button-disabled';
import { CheckoutSession } from '@/core/checkout/checkout-session';
import { applyCredit, changeOrderType, showOrderProblem } from '@/core/checkout/customer-changes';
import { placing } from '@/core/checkout/placing/attempt';
import { setUpFailed } from '@/core/checkout/set-up';
import { withChosenTime } from '@/core/checkout/time/change-time';
import { applied, inWords, promotion } from '@/core/fixtures/shop';
import type { CartLine, CartProductEntry } from '@/core/model/cart';
import type { Customer } from '@/core/model/customer';
import { findById } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import { plainLine, promoted } from '@/core/promotions/promotional-product';
import type { SetupDraft } from '@/core/setup/draft';
import { openDraft, saveOrderSetup } from '@/core/setup/order-setup';
import { startTableOrder } from '@/core/setup/table-order';
import {
  clearOrderItems,
  filterOrderItems,
  saveMenu,
  setCompany,
  setLoader,
  setSites,
  setUser,
  updateCustomerOrderOptions,
  updateKioskData,
  updateOrderItems,
} from '@/core/state/actions';
import { store } from '@/core/state/store';
import { serverClock } from '@/core/time/server-clock';
import { siteTime } from '@/core/time/site-time';
import { sandboxForTests } from '../sandbox/for-tests';
import { ids } from '../sandbox/menu';
import type { Records } from '../sandbox/records';

jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));
jest.mock('@/platform/auth', () => ({ auth: { currentUser: () => null } }));
jest.mock('@/platform/app-state', () => ({ appState: { subscribe: () => () => {} } }));

const { tell, records: recordsNow } = sandboxForTests();
let records: Records;
let session: CheckoutSession;

/** Enough for the garlic bread that comes by itself. */
const feast: number[] = Array(4).fill(ids.margherita);

const products = () => records.menu.flatMap((category) => category.products ?? []);
const lineOf = (id: number) => plainLine(findById(products(), id) as Product);
const cart = () => inWords(store.getState().orderItems);
const orderType = () => store.getState().customerOrderOptions.orderType;

async function uncovered() {
  while (store.getState().loader.show) await new Promise((resolve) => setTimeout(resolve, 5));
  return session.order.get();
}

function open(...lines: (number | CartLine)[]) {
  store.dispatch(filterOrderItems(lines.map((each) => (typeof each === 'number' ? lineOf(each) : each))));
  session = new CheckoutSession(() => {});
  session.begin();
  return uncovered();
}

const deliverTo = (place_id: string) =>
  store.dispatch(
    updateCustomerOrderOptions({
      orderType: records.sites[0].order_types[1],
      selectedDeliveryDetails: { place_id, address: place_id, coords: { lat: -33.88581, lng: 151.20934 } },
    }),
  );

/** Mia, as the store holds her; the backend isn't asked. */
function signIn(more: Partial<Customer> = {}) {
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'fetchPromotions').mockResolvedValue({ promotions: [], locked_promotions: [] });
  store.dispatch(setUser({ ...records.accounts[0].customer, ...more }));
}

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  await tell('reset', { time: '2040-03-06T12:30:00+11:00' });
  records = await recordsNow();
  store.dispatch(setCompany(records.company));
  store.dispatch(setLoader({ show: false, text: '' }));
  store.dispatch(setUser(false));
  store.dispatch(updateKioskData({ enabled: false }));
  store.dispatch(setSites(records.sites));
  store.dispatch(saveMenu(records.menu));
  store.dispatch(updateCustomerOrderOptions({ orderType: records.sites[0].order_types[0] }));
  storeSite(records.sites[0]);
});
afterEach(() => session.end());

test('an empty cart is shown at once, and asks for nothing', async () => {
  const sites = jest.spyOn(api, 'fetchSites');
  expect(await open()).toMatchObject({ stage: 'shown' });
  expect(sites).not.toHaveBeenCalled();
});

test.each([
  ['sites', 'broken', 'failed'],
  ['sites', 'empty', 'failed'],
  ['promotions', 'lost', 'failed'],
  ['time.json', 'cut', 'failed'],
  ['alerts', 'empty', 'shown'],
  ['catalog', 'broken', 'shown'],
])('where the reply for %s is %s, set-up uncovers the screen as %s', async (path, how, stage) => {
  await tell('misbehave', { path, how });
  expect(await open(ids.wings)).toMatchObject({ stage, message: stage === 'failed' ? setUpFailed : null });
  expect(cart()).toBe('Wings');
});

test('a store that has left the list says that it takes no orders, when checkout opens and at each new try', async () => {
  jest.spyOn(api, 'fetchSites').mockResolvedValue(records.sites.slice(1));
  const message = { title: 'Unable to place order', body: "This store doesn't take orders any more." };
  expect(await open(ids.wings)).toMatchObject({ stage: 'failed', message });
  session.order.set({ message: null });
  await session.setupCheckout();
  expect(session.order.get()).toMatchObject({ message });
});

const byCode = () => startTableOrder(records.sites[0], orderType(), []);
const more = () => store.dispatch(updateOrderItems(lineOf(ids.margherita)));

test.each([
  ['custom', 'goes back to the menu for more', more],
  ['asap', 'scans another code', byCode],
  ['asap', 'begins another cart', () => store.dispatch(clearOrderItems())],
])('the order’s time is %s once whoever came by a table’s code and chose one %s', async (type, _then, step) => {
  await byCode();
  const { time } = await open(ids.wings);
  const at = siteTime('2040-03-08T18:30', records.sites[0].timezone);
  session.order.set({ time: withChosenTime(time, { type: 'custom', at }) });
  session.end();
  await step();
  expect((await open(...store.getState().orderItems, ids.wings)).time.type).toBe(type);
});

test('what is no longer sold leaves with a notice, and what comes by itself follows the cart', async () => {
  const order = await open(ids.garlicPrawn, ...feast);
  expect(order.linesRemoved?.title).toBe('Invalid products found');
  expect(cart()).toBe('Margherita Margherita Margherita Margherita Garlic bread:garlic-bread');

  store.dispatch(filterOrderItems(store.getState().orderItems.slice(3)));
  expect(cart()).toBe('Margherita');
  expect(session.figures?.bill.subtotal).toBe(21.5);
});

test('a deal that can’t be combined gives way to a later one with a notice', async () => {
  const [birthday, coffee] = ['our-birthday', 'afternoon-coffee'].map((id) => findById(records.promotions, id));
  const order = await open(...applied([lineOf(ids.latte)], birthday as Promotion, coffee as Promotion));
  expect(order.linesRemoved?.body).toContain("20% off on our birthday can't be combined");
  expect(cart()).toBe('Latte:afternoon-coffee Half-price coffee');
  session.order.set({ linesRemoved: null });
  store.dispatch(filterOrderItems([...store.getState().orderItems, lineOf(ids.wings)]));
  expect(session.order.get().linesRemoved).toBeNull();
});

test('a dish that sells out is told, though points keep out a deal without it', async () => {
  signIn({ loyalty_points: 1000 });
  const off = { ...promotion('off', 'dollar_discount', -5), automatic: true, minimum: 30 };
  jest.mocked(api.fetchPromotions).mockResolvedValue({ promotions: [off], locked_promotions: [] });
  await open(ids.margherita, ids.margherita, ids.wings);
  session.order.change('spend', { points: 900 });
  expect(cart()).toBe('Margherita Margherita Wings off');
  const isWings = ({ id }: Product) => id === ids.wings;
  const menu = records.menu.map((each) => ({ ...each, products: each.products?.filter((dish) => !isWings(dish)) }));
  store.dispatch(saveMenu(menu));
  expect([cart(), session.order.get().linesRemoved?.title]).toEqual([
    'Margherita Margherita',
    'Invalid products found',
  ]);
});

test('a product that the customer took before the order was large enough for it leaves with a notice', async () => {
  const offer = findById(records.promotions, 'garlic-bread') as Promotion;
  const taken = promoted(lineOf(ids.garlicBread), offer, records.sites[0].id);
  expect((await open(...feast, taken)).linesRemoved).toBeNull();
  session.end();
  expect((await open(ids.margherita, taken)).linesRemoved?.title).toBe('Invalid products found');
});

test('the cart rests while the order is being placed', async () => {
  await open(ids.wings);
  placing.set({ at: 'sending' });
  store.dispatch(filterOrderItems(feast.map(lineOf)));
  expect(cart()).not.toContain('Garlic bread');
  placing.set({ at: 'ready' });
  expect(cart()).toContain('Garlic bread');
});

test('two items that each could be had for points go where the points are too few for both', async () => {
  signIn({ loyalty_points: 800 });
  const forPoints: CartLine = [{ ...(lineOf(ids.chips)[0] as CartProductEntry), loyaltyPointsUsed: 500 }];
  expect(await open(ids.wings, forPoints, forPoints)).toMatchObject({ linesRemoved: null });
  expect(cart()).toBe('Wings');
});

test('looking at another store costs nothing; moving there takes out what it lacks', async () => {
  signIn();
  await open(ids.wings, ids.tropical);
  session.order.change('spend', { points: 2800 });
  const [here, fitzroy] = records.sites;
  await session.whilePaused(async () => [fitzroy, here].map((site) => storeSite(site)));
  expect(await uncovered()).toMatchObject({ linesRemoved: null, spend: { points: 2800 } });
  expect(cart()).toBe('Wings Ham and pineapple');

  jest.spyOn(navigation, 'ask').mockImplementation(async () => {
    const draft = openDraft() as SetupDraft;
    storeSite(fitzroy);
    await saveOrderSetup(draft);
    return undefined;
  });
  await changeOrderType(session);
  expect(await uncovered()).toMatchObject({ linesRemoved: null, site: { id: fitzroy.id } });
  expect(cart()).toBe('Wings');
});

test("a partner's quote is the one for the last address, however late the first one comes", async () => {
  await tell('drivers', { drivers: 'partner' });
  await tell('misbehave', { path: 'sites', how: 'late', seconds: 0.2, times: 1 });
  deliverTo('home');
  const opening = open(ids.wings);
  deliverTo('work');
  await opening;
  expect(orderType().integration?.estimate_id).toMatch(/^1-work/);
});

test('an order whose new address could not be set up stays in sight, and is set up before it is paid', async () => {
  await tell('drivers', { drivers: 'partner' });
  await open(ids.wings);
  await tell('misbehave', { path: 'sites', how: 'lost', times: 2 });
  deliverTo('home');
  expect(await uncovered()).toMatchObject({ stage: 'shown', message: setUpFailed });
  expect([await session.isSetUp(), await session.isSetUp()]).toEqual([false, true]);
  expect(orderType().integration?.estimate_id).toMatch(/^1-home/);

  await tell('drivers', { drivers: 'none' });
  await session.setupCheckout();
  expect(lacksDriver(orderType())).toBe(true);
});

test('after closing time the order moves to tomorrow, and goes no further until that is confirmed', async () => {
  await tell('clock', { time: '2040-03-06T23:45:00+11:00' });
  const { time, message } = await open(ids.wings);
  expect([time.at?.date(), message?.type]).toEqual([7, 'order_time_adjusted']);
  session.order.set({ message: null });
  expect(showOrderProblem(session)).toBe(true);
  expect(session.order.get().message).toBe(message);
});

test.each([
  ['stands closed', false],
  ['was moved to its opening', true],
])('an order that %s is for now once the store has opened, without a word', async (_how, timed) => {
  await tell('records/sites/1', { status: { pickup: { timed } } });
  await tell('clock', { time: '2040-03-06T06:20:00+11:00' });
  expect((await open(ids.wings)).time).toMatchObject({
    type: 'custom',
    closed: timed ? '' : expect.stringContaining('Opens at 6:30am'),
  });
  await tell('clock', { time: '2040-03-06T06:33:00+11:00' });
  await serverClock.ask();
  expect(session.order.get()).toMatchObject({ time: { type: 'asap', closed: '' }, message: null });
});

test('a store that staff have paused takes the order within a minute after they resume it', async () => {
  await tell('records/sites/1', { status: { pickup: { asap: false, timed: false } } });
  expect((await open(ids.wings)).time.closed).toBe('Pickup temporarily unavailable');
  await tell('records/sites/1', { status: { pickup: { asap: true } } });
  await tell('clock', { time: '2040-03-06T12:31:00+11:00' });
  await serverClock.ask();
  while (session.order.get().time.closed) await new Promise((resolve) => setTimeout(resolve, 5));
  expect(session.order.get()).toMatchObject({ time: { type: 'asap' }, message: null });
});

test("a kiosk opens checkout with the site that it has where no other comes, and has the holiday's surcharge", async () => {
  await tell('clock', { time: '2040-12-26T12:30:00+11:00' });
  await tell('misbehave', { path: 'sites', how: 'broken' });
  store.dispatch(updateKioskData({ enabled: true }));
  expect(await open(ids.wings)).toMatchObject({ stage: 'shown', message: null, alerts: [] });
  expect(session.figures?.bill.surcharges.map(({ data }) => data.amount)).toContain('15');
});

test('the order is for whoever is signed in', async () => {
  await open(ids.wings);
  signIn();
  expect(session.order.get().contact.firstName).toBe('Mia');
  session.order.change('card', { saved: records.accounts[0].customer.cards?.[0] });
  store.dispatch(setUser(false));
  expect(session.order.get()).toMatchObject({ contact: { firstName: '' }, card: { saved: null } });
});

test('credit that leaves too little for a card leaves the rest to cash', async () => {
  signIn();
  await open(ids.wings);
  const site = session.figures?.context.site;
  const payment_methods = site?.payment_methods?.map((each) => ({ ...each, minimum: each.type === 'cash' ? 0 : 5 }));
  session.order.change('site', { payment_methods });
  applyCredit(session, 2);
  expect(session.figures?.bill.paymentType).toBe('credit_card');
  applyCredit(session, 8);
  expect(session.figures?.bill).toMatchObject({ paymentType: 'cash', total: 1.5 });
});
