/** @jest-environment node */
import { api } from '@/core/backend';
import { placing } from '@/core/checkout/placing/attempt';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { Customer } from '@/core/model/customer';
import type { OrderHistoryEntry } from '@/core/model/order';
import { navigation } from '@/core/navigation';
import { orderChanged, orderFailed } from '@/core/payments/messages';
import { changes, noProducts, notFetched } from '@/core/reorder/messages';
import { QuickReorder } from '@/core/reorder/quick-reorder';
import { saveMenu, setCompany, setSelectedStore, setSites, setUser } from '@/core/state/actions';
import { forgetPending } from '@/core/state/pending-orders';
import { store } from '@/core/state/store';
import ThemeMethods from '@/core/theme';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';
import { push } from '@/platform/push';
import { sandboxForTests } from '../sandbox/for-tests';
import { ids } from '../sandbox/menu';

jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));
jest.mock('@/platform/auth', () => ({ auth: {} }));
jest.mock('@/platform/storage', () => ({ deviceStorage: { read() {}, write() {}, remove() {} } }));

const { tell, records } = sandboxForTests();
let life: Lifetime;
let quick: QuickReorder;
let mia: Customer;
let config: Record<string, unknown>;
/** Two oat lattes from Surry Hills. */
let lattes: OrderHistoryEntry;
/** Eggs with a hash brown, which is sold out, and a long black. */
let breakfast: OrderHistoryEntry;

const charged = async () => (await records()).charges.map(({ token, amount }) => `${token} ${amount}`);

function openHistory() {
  life?.end();
  life = new Lifetime();
  quick = new QuickReorder(life);
}

beforeEach(async () => {
  config = {};
  jest.spyOn(ThemeMethods, 'getConfig').mockImplementation((path) => (config[path] ?? null) as never);
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(api, 'updateFcmToken').mockResolvedValue();
  jest.spyOn(push, 'getToken').mockResolvedValue('device');
  jest.spyOn(navigation, 'open').mockImplementation();
  // A public holiday, whose surcharge a reorder doesn't pay.
  await tell('reset', { time: '2031-04-25T09:00:00+10:00' });
  const { company, accounts, sites, menu, orders } = await records();
  mia = accounts[0].customer;
  auth.currentUser = () => ({ id: mia.firebase_id }) as AuthUser;
  for (const action of [setCompany(company), setUser(mia), setSites(sites), saveMenu(menu), setSelectedStore(1)])
    store.dispatch(action);
  const having = (id: number) =>
    orders.find(({ entry }) => entry.order.items[0].product_id === id)?.entry as OrderHistoryEntry;
  const last = having(ids.latte);
  lattes = { ...last, order: { ...last.order, items: last.order.items.slice(0, 1) } };
  breakfast = having(ids.eggsOnToast);
  forgetPending();
  openHistory();
});

const once = ['card_visa 11.74'];
const busyKitchen = {
  id: 9,
  name: 'Busy kitchen',
  amount: '5',
  amount_type: 'percent',
  dates: [],
  payment_methods: [],
};

test('a double tap charges the default card once, and the order is followed', async () => {
  await Promise.all([quick.start(lattes), quick.start(lattes)]);
  await quick.start(lattes);
  expect(await charged()).toEqual(once);
  const [order] = store.getState().activeOrders;
  expect(order).toMatchObject({
    totalOrderPrice: 11.74,
    paymentMethod: 'stripe',
    order: [expect.anything(), expect.anything()],
  });
  expect(jest.mocked(navigation.open).mock.calls).toEqual([['orderStatusModal', { modalMode: true, order }]]);
  expect(order).not.toHaveProperty('points_earned');
  expect(store.getState().orderItems).toEqual([]);
});

test('where the brand asks first, nothing is paid but the amount that was confirmed', async () => {
  config['order_history,confirm_before_payment'] = true;
  await quick.start(lattes);
  quick.dismiss();
  await quick.confirm();
  await quick.start(lattes);
  expect(quick.state.get()).toMatchObject({ at: 'asking', draft: { bill: { total: 11.74 } } });
  expect(await charged()).toEqual([]);
  await Promise.all([quick.confirm(), quick.confirm()]);
  expect(await charged()).toEqual(once);
});

test('after a lost reply the next tap tells of it, and neither a new visit nor the equal order in another row pays again', async () => {
  await tell('misbehave', { path: 'orders', how: 'broken', times: 1 });
  await quick.start(lattes);
  expect(quick.state.get()).toEqual({ at: 'stopped', message: orderFailed });
  expect(await charged()).toEqual(once);
  openHistory();
  const [latte] = lattes.order.items;
  await quick.start({ ...lattes, id: 4, order: { ...lattes.order, items: [{ ...latte, quantity: 1 }] } });
  const told = (text: string) => ({ at: 'asking', draft: { warnings: [expect.stringContaining(text)] } });
  expect(quick.state.get()).toMatchObject(told('Your last order for $11.74 may have been placed'));
  quick.dismiss();
  await quick.start({ ...lattes, id: 5 });
  expect(quick.state.get()).toMatchObject(told("you won't pay twice"));
  await quick.confirm();
  expect(await charged()).toEqual(once);
  expect(navigation.open).toHaveBeenCalledTimes(1);
});

test('an earlier order that is confirmed late ends the tap that was about to repeat it', async () => {
  jest.spyOn(api, 'fetchSystemTime').mockImplementation(async () => {
    placing.set({ at: 'placed' });
    placing.set({ at: 'ready' });
    return Date.parse('2031-04-25T09:00:00+10:00') / 1000;
  });
  await quick.start(lattes);
  expect([quick.state.get().at, await charged()]).toEqual(['ready', []]);
});

test('a refusal is told, and the next tap has a new key', async () => {
  const sent = jest.spyOn(api, 'placeOrder');
  await tell('clock', { time: '2031-04-25T03:00:00+10:00' });
  await quick.start(lattes);
  expect(quick.state.get()).toMatchObject({ message: { body: "Tobbin's Surry Hills is closed right now." } });
  quick.dismiss();
  await quick.start(lattes);
  expect(new Set(sent.mock.calls.map(([{ order }]) => order.idempotency_key)).size).toBe(2);
});

test('a menu that has changed since is fetched after the refusal, so that the next tap goes through', async () => {
  const { menu } = store.getState();
  const stale = structuredClone(menu);
  for (const { variations = [] } of stale.flatMap(({ products }) => products ?? []))
    for (const { sites } of variations) for (const site of sites) site.price = 1;
  store.dispatch(saveMenu(stale));
  jest.spyOn(api, 'checkIfShouldFetchMenu').mockResolvedValue(0);
  await quick.start(lattes);
  expect(quick.state.get()).toMatchObject({ message: { title: 'Unable to process order' } });
  quick.dismiss();
  await quick.start(lattes);
  expect(await charged()).toEqual(once);
});

test.each<[string, () => unknown, string[]]>([
  ['a surcharge has come', () => tell('records/sites/1', { surcharges: [busyKitchen] }), ['card_visa 12.18']],
  [
    'the card was removed on another device',
    () => api.deleteCard({ company: 1, customer_id: 1, card_token: 'card_visa' }),
    ['card_master 11.74'],
  ],
])('one tap is enough after %s', async (_what, change, charges) => {
  await change();
  await quick.start(lattes);
  expect(await charged()).toEqual(charges);
});

test('a total that has changed while the question stood is not paid', async () => {
  config['order_history,confirm_before_payment'] = true;
  await quick.start(lattes);
  await tell('records/sites/1', { surcharges: [busyKitchen] });
  await quick.confirm();
  expect(quick.state.get()).toEqual({ at: 'stopped', message: orderChanged });
  expect(await charged()).toEqual([]);
  quick.dismiss();
  await quick.start(lattes);
  await quick.confirm();
  expect(await charged()).toEqual(['card_visa 12.18']);
});

test.each([
  ['coins paid for all of it', { total_price: '0.00' }, 'asking', []],
  ['it was delivered', { type: 'delivery' }, 'asking', []],
  ['the card paid as much', { total_price: 11.7399999 }, 'placing', once],
])('nobody pays for anything else than the row says without being asked: then %s', async (_then, past, at, charges) => {
  await quick.start({ ...lattes, order: { ...lattes.order, ...past } as typeof lattes.order });
  expect([quick.state.get().at, await charged()]).toEqual([at, charges]);
});

test('a dish’s notes stay behind, so the customer is asked first', async () => {
  const [latte] = lattes.order.items;
  await quick.start({ ...lattes, order: { ...lattes.order, items: [{ ...latte, notes: 'No nuts' }] } });
  expect(quick.state.get()).toMatchObject({ at: 'asking', draft: { warnings: [changes.notes] } });
  expect(await charged()).toEqual([]);
});

test('an order with choices under an option opens its summary', async () => {
  const [latte] = lattes.order.items;
  const modifiers = latte.modifiers.map((option) => ({ ...option, modifiers: [option] }));
  const order = { ...lattes, order: { ...lattes.order, items: [{ ...latte, modifiers }] } };
  await quick.start(order);
  expect(jest.mocked(navigation.open).mock.calls).toEqual([['orderHistoryItem', { order, reorder: true }]]);
  expect([quick.state.get().at, await charged()]).toEqual(['ready', []]);
});

test('without the server’s time it stops', async () => {
  jest.spyOn(api, 'fetchSystemTime').mockResolvedValue('REQUEST_FAILED');
  await quick.start(lattes);
  expect(quick.state.get()).toEqual({ at: 'stopped', message: notFetched });
});

test('an order that came without its items has nothing to repeat', async () => {
  const { items, ...order } = lattes.order;
  await quick.start({ ...lattes, order } as OrderHistoryEntry);
  expect(quick.state.get()).toEqual({ at: 'stopped', message: noProducts });
});

test('a menu that was never opened is fetched first, and without one nothing is called unavailable', async () => {
  store.dispatch(saveMenu([]));
  jest.spyOn(api, 'fetchCatalog').mockResolvedValueOnce('REQUEST_FAILED');
  await quick.start(lattes);
  expect(quick.state.get()).toEqual({ at: 'stopped', message: notFetched });
  quick.dismiss();
  await quick.start(lattes);
  expect(await charged()).toEqual(once);
});

test.each([
  ['preparing', []],
  ['placing', once],
])('leaving while it is %s', async (moment, charges) => {
  quick.state.subscribe(() => quick.state.get().at === moment && queueMicrotask(() => life.end()));
  await quick.start(lattes);
  expect(await charged()).toEqual(charges);
  expect(navigation.open).toHaveBeenCalledTimes(charges.length);
});

test.each([
  [{ verified_number: undefined }, 'verification'],
  [{ last_name: '' }, 'details'],
])('a customer with %p is asked first, and must tap again', async (lacking, step) => {
  const ask = jest.spyOn(navigation, 'ask').mockResolvedValue({ last: 'verification' });
  store.dispatch(setUser({ ...mia, ...lacking }));
  await quick.start(lattes);
  expect(ask).toHaveBeenCalledWith('signUp', expect.objectContaining({ step }));
  expect([quick.state.get().at, await charged()]).toEqual(['ready', []]);
});

test.each([
  [undefined, []],
  ['reorder' as const, [['Long black - Regular']]],
])('an option is out of stock, and its rule takes the dish out; the sheet answers %p', async (answer, orders) => {
  config.reorder_unavailable_rules = [{ product_id: ids.eggsOnToast, message: 'No {item_name}' }];
  jest.spyOn(navigation, 'ask').mockResolvedValue(answer);
  const sent = jest.spyOn(api, 'placeOrder');
  await quick.start(breakfast);
  expect(sent.mock.calls.map(([{ order }]) => order.order.items.map(({ name }) => name))).toEqual(orders);
});
