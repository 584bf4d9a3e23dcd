/** @jest-environment node */
import { api } from '@/core/backend';
import { forgetToken } from '@/core/backend/client';
import { newOrder, type Order } from '@/core/checkout/order';
import { cancelPayment, type Placing, placing } from '@/core/checkout/placing/attempt';
import { sendOwedOrders } from '@/core/checkout/placing/owed-orders';
import { payAtKiosk } from '@/core/checkout/placing/pay-at-kiosk';
import { keepReader, reader } from '@/core/kiosk/card-reader';
import { watchInactivity } from '@/core/kiosk/inactivity';
import { readerKey } from '@/core/kiosk/paired-reader';
import { leaveKiosk } from '@/core/kiosk/session';
import { Live } from '@/core/lifetime/live';
import { isUninterrupted } from '@/core/lifetime/under-way';
import { type CartLine, productOf } from '@/core/model/cart';
import { findById } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import type { OrderType } from '@/core/model/order-type';
import type { Promotion } from '@/core/model/promotion';
import type { Theme } from '@/core/model/theme';
import { navigation } from '@/core/navigation';
import { answerLimit } from '@/core/payments/payment';
import { intentFor } from '@/core/payments/reader-payment';
import { plainLine } from '@/core/promotions/promotional-product';
import * as actions from '@/core/state/actions';
import { dropPending, owedOrders } from '@/core/state/pending-orders';
import { store } from '@/core/state/store';
import { serverClock } from '@/core/time/server-clock';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';
import { cardReaders } from '@/platform/card-reader';
import { push } from '@/platform/push';
import { reports } from '@/platform/reports';
import { deviceStorage } from '@/platform/storage';
import { Events } from '../sandbox/control/events';
import { sandboxForTests } from '../sandbox/for-tests';
import { ids } from '../sandbox/menu';

const mockListeners = new Set<(event: object) => void>();

jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));
jest.mock('@/platform/auth', () => ({ auth: { currentUser: () => null, signOut() {} } }));
jest.mock('@/platform/storage', () => {
  const texts = new Map();
  return {
    deviceStorage: { read: texts.get.bind(texts), write: texts.set.bind(texts), remove: texts.delete.bind(texts) },
  };
});
jest.mock('@/platform/sandbox/events', () => ({
  onSandboxEvent: (_kind: string, listener: (event: object) => void) => {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));

const { tell, records, present } = sandboxForTests();
let order: Live<Order>;
let lineOf: (id: number) => CartLine;

const spoil = (path: string, how: string, times = 1) => tell('misbehave', { path, how, times });
const card = (card: string) => tell('reader', { card });
const fill = (...products: number[]) => store.dispatch(actions.filterOrderItems(products.map(lineOf)));
const pause = (milliseconds = 10) => new Promise((resolve) => setTimeout(resolve, milliseconds));

async function until(isSo: () => unknown) {
  while (!(await isSo())) await pause();
}

const waitsForCard = () => until(async () => (await present()).reader.doing.startsWith('Waiting'));

/** Does something at the very moment when the attempt comes to a step. */
function at(step: Placing['at'] | Placing['reader'], deed: () => void) {
  const stop = placing.subscribe(() => {
    if (![placing.get().at, placing.get().reader].includes(step)) return;
    stop();
    queueMicrotask(deed);
  });
}

function comeToCheckout(...products: number[]) {
  fill(...products);
  navigation.open('checkout');
  order = new Live({ ...newOrder(store.getState()), kiosk: { nameForOrder: 'Ada', emailForReceipt: '' } }, () => {});
}

/** What the customer is shown in the end. */
async function payNow() {
  order.set({ message: null });
  navigation.leave('kioskPartlyPlaced');
  await payAtKiosk(order);
  if (navigation.isOpen('kioskPartlyPlaced')) return 'partly placed';
  return navigation.isOpen('kioskOrderConfirmation') ? 'thanks' : order.get().message?.title;
}

/** Each charge with the number of items that it paid for. */
async function books() {
  const { orders, charges } = await records();
  const placed = orders.map(({ entry }) => entry).filter(({ id }) => Number(id) > 2000);
  expect(placed).toHaveLength(charges.filter(({ order_id }) => order_id).length);
  return charges.map(({ order_id }) => findById(placed, order_id)?.order.items.length ?? 'no order');
}

const reported = () => jest.mocked(reports.exception).mock.calls.join();

beforeAll(async () => {
  deviceStorage.write(readerKey, 'STRM26138003393');
});

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(reports, 'exception').mockImplementation();
  jest.spyOn(api, 'updateFcmToken').mockResolvedValue();
  jest.spyOn(push, 'getToken').mockResolvedValue('device');
  jest.spyOn(Events.prototype, 'announce').mockImplementation((event) => {
    for (const listener of [...mockListeners]) listener(event);
  });
  forgetToken();
  await tell('reset', { time: '2040-03-06T12:30:00+11:00' });
  await tell('reader', { pace: 10 });
  const { company, sites, menu } = await records();
  store.dispatch(actions.setCompany(company));
  store.dispatch(actions.setSites(sites));
  store.dispatch(actions.setSelectedStore('1'));
  store.dispatch(actions.saveMenu(menu));
  store.dispatch(actions.setPromotions([]));
  store.dispatch(actions.setTheme({} as Theme));
  store.dispatch(actions.updateCustomerOrderOptions({ orderType: sites[0].order_types?.[0] as OrderType }));
  store.dispatch(actions.updateKioskData({ enabled: true, kiosk_id: 1, terminal_id: 2, stripe_location_id: 'tml_1' }));
  const products = menu.flatMap((category) => category.products ?? []);
  lineOf = (id) => plainLine(findById(products, id) as Product);
  await serverClock.ask();
  comeToCheckout(ids.margherita);
});
afterEach(() => {
  expect(isUninterrupted()).toBe(false);
  leaveKiosk();
  for (const owed of owedOrders()) dropPending(owed);
});

const failed = 'Error in Processing Payment';
const unknown = 'Unable to process order';
const unplugged = () => at('card', () => void tell('reader', { now: 'unplug' }));

/** The reader begins once the sandbox has heard of it, however long that takes. */
function unreadable() {
  const { process } = cardReaders;
  jest
    .spyOn(cardReaders, 'process')
    .mockImplementationOnce((intent) => spoil('reader/intent', 'lost').then(() => process(intent)));
}

test.each<[string, () => unknown, string[]]>([
  ['all goes well', () => {}, []],
  ['the total has changed since the intent was asked for', () => intentFor(99), []],
  ['no intent comes', () => spoil('paymentintent', 'lost'), [unknown]],
  ['the intent comes empty', () => spoil('paymentintent', 'empty'), [unknown]],
  ['the reader cannot fetch the intent', () => spoil('reader/intent', 'lost'), [failed]],
  ['the card is removed too early', () => card('removed'), [failed]],
  ['the card is declined', () => card('declined'), [failed]],
  ['the reader is lost before the card', () => card('none').then(unplugged), [failed]],
  ['the reader approves and is lost', () => card('unplugged'), []],
  ['the reader approves and does not say so', () => card('unanswered'), []],
  ['nobody can tell that it approved', () => card('unanswered').then(unreadable), [unknown]],
  ['nobody can tell that it declined', () => card('declined').then(unreadable), [unknown]],
  ['the order is lost', () => spoil('orders.json', 'lost'), [unknown]],
  ['its reply is lost twice', () => spoil('orders.json', 'silent', 2), [unknown, unknown]],
  ['the order is refused once', () => spoil('orders.json', 'refused'), ['Unable to place order']],
])('one order and one charge where %s', async (_what, arrange, messages) => {
  await arrange();
  for (const message of messages) {
    expect(await payNow()).toBe(message);
    await tell('reader', { card: 'approved', now: 'plug' });
  }
  expect((await Promise.all([payNow(), payNow()]))[0]).toBe('thanks');
  leaveKiosk();
  await sendOwedOrders();
  expect(await books()).toEqual([1]);
  expect(owedOrders()).toEqual([]);
});

const changeStore = (changes: object) => tell('records/sites/1', changes);
const busyKitchen = {
  id: 9,
  name: 'Busy kitchen',
  amount: '5',
  amount_type: 'percent',
  dates: [],
  payment_methods: [],
};

test.each<[string, () => unknown, string]>([
  ['the kiosk has closed', () => tell('clock', { time: '2040-03-06T23:45:00+11:00' }), "Sorry, we're closed"],
  [
    'staff have closed the store early',
    () => changeStore({ hours: { special: { '6 March': { closed: true } } } }),
    "Sorry, we're closed",
  ],
  ['the store is gone', () => changeStore({ order_types: null }), 'Unable to place order'],
  ['staff have paused pickup', () => changeStore({ status: { pickup: { asap: false } } }), 'Unable to place order'],
  ['staff have added a surcharge', () => changeStore({ surcharges: [busyKitchen] }), 'Your order has changed'],
  [
    'a dish has left the menu',
    () => {
      jest.spyOn(api, 'checkIfShouldFetchMenu').mockResolvedValue(9e9);
      jest.spyOn(api, 'fetchCatalog').mockResolvedValue([]);
    },
    'Invalid products found',
  ],
  [
    "a promotion's minimum isn't reached",
    () => {
      const [product, ...rest] = lineOf(ids.wings);
      const promotions = [{ id: 9, name: 'Wings', type: 'product', minimum: 500 } as Promotion];
      jest.spyOn(api, 'fetchPromotions').mockResolvedValue({ promotions, locked_promotions: [] });
      store.dispatch(actions.filterOrderItems([[{ ...product, promotion_id: 9 }, ...rest] as CartLine]));
    },
    'Order total minimum',
  ],
])('no card is asked for where %s', async (_what, arrange, message) => {
  const collect = jest.spyOn(cardReaders, 'collect');
  await arrange();
  expect(await payNow()).toBe(message);
  expect(collect).not.toHaveBeenCalled();
});

async function signIn() {
  const { customer } = (await records()).accounts[0];
  jest.spyOn(auth, 'currentUser').mockReturnValue({ id: customer.firebase_id } as AuthUser);
  store.dispatch(actions.setUser(customer));
  return customer;
}

test('no card is charged once the kiosk has closed while it was waited for', async () => {
  const night = Date.parse('2040-03-06T23:45:00+11:00') / 1000;
  at('card', () => jest.spyOn(serverClock, 'time').mockReturnValue(night));
  expect(await payNow()).toBe("Sorry, we're closed");
  expect(await books()).toEqual([]);
});

test('an order that credit pays for needs neither intent nor reader', async () => {
  const customer = await signIn();
  comeToCheckout(ids.flatWhite);
  order.change('spend', { credit: Number(customer.credit) });
  expect(await payNow()).toBe('thanks');
  expect((await records()).paymentTokens).toEqual({});
});

describe('a card that comes too late is not charged, though the reader goes on collecting', () => {
  beforeEach(() => card('none'));

  test.each<[string, () => unknown, string | undefined]>([
    ['the payment was cancelled', cancelPayment, undefined],
    ['the customer has gone', leaveKiosk, undefined],
    ['the time is up', () => {}, 'Payment Error'],
  ])('%s', async (_what, giveUp, message) => {
    store.dispatch(actions.setTheme({ config: { abort_payment_timer: 1000 } } as unknown as Theme));
    const paying = payNow();
    await waitsForCard();
    jest.spyOn(cardReaders, 'cancelCollect').mockRejectedValueOnce(new Error('Busy'));
    giveUp();
    expect(await paying).toBe(message);
    await tell('reader', { now: 'tap' });
    await pause(100);
    expect(await books()).toEqual([]);
  });
});

test('a cancel comes too late once the card is being authorised', async () => {
  at('authorising', cancelPayment);
  expect(await payNow()).toBe('thanks');
  expect(await books()).toEqual([1]);
});

describe('a cart that changes after a payment without an answer', () => {
  test.each(['lost', 'silent'])('goes out as it was paid, and the rest is paid by itself (%s)', async (how) => {
    await spoil('orders.json', how);
    await payNow();
    comeToCheckout(ids.margherita, ids.wings, ids.flatWhite);
    expect(await payNow()).toBe('partly placed');
    expect(store.getState().orderItems.map((line) => productOf(line)?.id)).toEqual([ids.wings, ids.flatWhite]);
    expect(await payNow()).toBe('thanks');
    expect(await books()).toEqual([1, 2]);
  });

  test.each([0, 50])('is made without what credit has paid for already, with $%d of it left', async (credit) => {
    const customer = await signIn();
    store.dispatch(actions.setUser({ ...customer, credit: 50 }));
    comeToCheckout(ids.flatWhite);
    order.change('spend', { credit: 50 });
    await spoil('orders.json', 'silent');
    expect(await payNow()).toBe(unknown);
    comeToCheckout(ids.flatWhite, ids.wings);
    order.change('spend', { credit });
    expect(await payNow()).toBe('partly placed');
    expect(store.getState().orderItems.map((line) => productOf(line)?.id)).toEqual([ids.wings]);
  });

  /** The first payment fails, though the bank may still approve it. */
  async function payWithoutVerdict() {
    const { collect, process } = cardReaders;
    let approve = async () => {};
    jest.spyOn(cardReaders, 'process').mockImplementationOnce(async (intent) => {
      approve = () => collect(intent).then(() => process(intent));
      throw new Error('No answer');
    });
    expect(await payNow()).toBe(failed);
    comeToCheckout(ids.margherita, ids.wings);
    return approve;
  }

  test('is not charged if the bank approves the first payment meanwhile, which then gets its own order', async () => {
    const approve = await payWithoutVerdict();
    const { collect } = cardReaders;
    jest.spyOn(cardReaders, 'collect').mockImplementationOnce((intent) => approve().then(() => collect(intent)));
    expect(await payNow()).toBe('partly placed');
    expect(await payNow()).toBe('thanks');
    expect(await books()).toEqual([1, 1]);
  });

  test('is not made twice if the bank approves the first payment after it, which is reported for a refund', async () => {
    const approve = await payWithoutVerdict();
    expect(await payNow()).toBe('thanks');
    await approve();
    leaveKiosk();
    await sendOwedOrders();
    expect(await books()).toEqual([2, 'no order']);
    expect(reported()).toContain('has no order: its customer has paid again');
  });

  test('is paid anew only after a refusal, which names the first payment', async () => {
    await spoil('orders.json', 'refused', 2);
    await payNow();
    expect(reported()).not.toContain('no order');
    fill(ids.margherita, ids.wings);
    expect(await payNow()).toBe('Unable to place order');
    expect(order.get().message?.body).toContain('you were charged $');
    expect(await books()).toEqual(['no order']);
    expect(await payNow()).toBe('thanks');
    expect(await books()).toEqual(['no order', 2]);
    expect(reported()).toContain(`${(await records()).charges[0].token} has no order`);
  });
});

test('a customer who is back in the menu is told when their late reply takes the paid dishes out of the cart', async () => {
  const { setTimeout: wait } = globalThis;
  const hurry = (step: () => void, time: number) => wait(step, time === answerLimit ? 100 : time);
  const timers = jest.spyOn(globalThis, 'setTimeout').mockImplementation(hurry as typeof setTimeout);
  await tell('misbehave', { path: 'orders.json', how: 'late', seconds: 1, times: 1 });
  expect(await payNow()).toBe(unknown);
  timers.mockRestore();
  fill(ids.margherita, ids.wings);
  await until(() => navigation.isOpen('kioskPartlyPlaced'));
  expect(store.getState().orderItems.map((line) => productOf(line)?.id)).toEqual([ids.wings]);
});

describe('a customer who goes', () => {
  test.each<[Parameters<typeof at>[0], number[]]>([
    ['checking', []],
    ['connecting', []],
    ['card', []],
    ['authorising', [1]],
    ['sending', [1]],
  ])('while %s gets what they paid for, and the next one pays for their own', async (step, theirs) => {
    at(step, leaveKiosk);
    expect(await payNow()).toBeUndefined();
    expect([placing.get(), navigation.current()]).toEqual([{ at: 'ready' }, 'auth']);
    comeToCheckout(ids.margherita);
    expect(await payNow()).toBe('thanks');
    await sendOwedOrders();
    expect(await books()).toEqual([...theirs, 1]);
  });

  test('leaves the kiosk free for the next one, though a late reply waits to be shown', async () => {
    const { setTimeout: wait } = globalThis;
    const hurry = (step: () => void, time: number) => wait(step, time === answerLimit ? 10 : time);
    const replies: ((reply: Response | 'error') => void)[] = [];
    jest.spyOn(api, 'placeOrder').mockImplementation(() => {
      if (replies.length === 0) jest.spyOn(globalThis, 'setTimeout').mockImplementationOnce(hurry as typeof setTimeout);
      return new Promise((resolve) => replies.push(resolve));
    });
    expect(await payNow()).toBe(unknown);
    const paying = payNow();
    await until(() => replies.length === 2);
    replies[0](Response.json({ order_id: 1 }));
    await pause();
    leaveKiosk();
    replies[1]('error');
    await paying;
    expect(placing.get()).toEqual({ at: 'ready' });
  });

  test('gets it though they were signed in, and are no longer', async () => {
    store.dispatch(actions.setUser((await records()).accounts[0].customer));
    at('authorising', leaveKiosk);
    await payNow();
    await sendOwedOrders();
    expect(await books()).toEqual([1]);
  });

  test('gets the order that spends their credit as theirs', async () => {
    const { id, credit } = await signIn();
    order.change('spend', { credit: 2 });
    await spoil('orders.json', 'lost');
    await payNow();
    jest.mocked(auth.currentUser).mockReturnValue(null);
    leaveKiosk();
    await sendOwedOrders();
    const { accounts, orders } = await records();
    expect(orders.at(-1)).toMatchObject({ customer_id: id });
    expect(Number(accounts[0].customer.credit)).toBe(Number(credit) - 2);
  });

  test('leaves nothing to be made the next morning, but a report', async () => {
    at('authorising', leaveKiosk);
    await payNow();
    const morning = Date.now() + 12 * 3600_000;
    jest.spyOn(Date, 'now').mockReturnValue(morning);
    await sendOwedOrders();
    expect(await books()).toEqual(['no order']);
    expect(reported()).toContain('has no order');
  });

  test('is reported once somebody can tell that they were charged', async () => {
    at('authorising', leaveKiosk);
    await payNow();
    const later = Date.now() + 10 * 60_000;
    jest.spyOn(Date, 'now').mockReturnValue(later);
    await spoil('reader/intent', 'lost');
    await sendOwedOrders();
    expect(reported()).not.toContain('no order');
    await sendOwedOrders();
    expect(reported()).toMatch(/has no order$/);
  });

  test('is owed their order on the device, through lost requests, and for ten minutes', async () => {
    await spoil('orders.json', 'lost', 9);
    await payNow();
    leaveKiosk();
    await sendOwedOrders();
    expect(JSON.parse(deviceStorage.read('keptOrders') ?? '')).toMatchObject([{ owed: true }]);
    const later = Date.now() + 10 * 60_000;
    jest.spyOn(Date, 'now').mockReturnValue(later);
    await sendOwedOrders();
    expect(owedOrders()).toEqual([]);
    expect(reported()).toContain(`${(await records()).charges[0].token} may have no order`);
  });
});

test('"Still Thinking?" is withdrawn when the card comes, and its time never runs out', async () => {
  const stop = watchInactivity(() => ({ inactivityTimer: 1, forceTimeOutTimer: 1000 }));
  await card('none');
  await tell('misbehave', { path: 'orders.json', how: 'late', seconds: 2.5 });
  const paying = payNow();
  await waitsForCard();
  await until(() => navigation.isOpen('stillThinking'));
  await tell('reader', { now: 'tap' });
  expect(await paying.finally(stop)).toBe('thanks');
}, 10_000);

test('home and payment share one search for a reader that is plugged in late, also after a restart', async () => {
  await tell('reader', { now: 'unplug' });
  void cardReaders.discover();
  const connect = jest.spyOn(cardReaders, 'connectUsb');
  await pause(50);
  const stop = keepReader();
  const paying = payNow();
  await until(() => placing.get().reader === 'connecting' && reader.get().searching);
  await tell('reader', { now: 'plug' });
  expect(await paying).toBe('thanks');
  expect(connect).toHaveBeenCalledTimes(1);

  await tell('reader', { now: 'unplug' });
  await until(() => reader.get().searching);
  await tell('reader', { now: 'plug' });
  await until(() => reader.get().connected);
  stop();
});
