/** @jest-environment node */
import { api } from '@/core/backend';
import { forgetToken } from '@/core/backend/client';
import { checkMenuTimeRestrictions } from '@/core/catalogue/category-restrictions';
import { fetchForOrder } from '@/core/checkout/fetch-for-order';
import { newOrder, type Order } from '@/core/checkout/order';
import { settleOrder, takeSite } from '@/core/checkout/order-steps';
import { leavePlacing, placing } from '@/core/checkout/placing/attempt';
import { earlierTryForCart, placeCart } from '@/core/checkout/placing/place-cart';
import { place } from '@/core/checkout/placing/place-order';
import { orderRefused, type Purchase } from '@/core/checkout/placing/purchase';
import { timeNotices } from '@/core/checkout/time/notices';
import { Live } from '@/core/lifetime/live';
import { isUninterrupted } from '@/core/lifetime/under-way';
import { type CartLine, productOf } from '@/core/model/cart';
import type { Customer } from '@/core/model/customer';
import { findById } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import { roundToCents } from '@/core/model/money';
import type { OrderType } from '@/core/model/order-type';
import type { SavedCard } from '@/core/model/payment';
import { navigation } from '@/core/navigation';
import {
  cardNotAdded,
  orderChanged,
  orderChangedSince,
  orderFailed,
  paidBefore,
  payingAgain,
  providerFailed,
} from '@/core/payments/messages';
import { answerLimit, type PaymentSource } from '@/core/payments/payment';
import { plainLine } from '@/core/promotions/promotional-product';
import { clearCustomer } from '@/core/session/clear-customer';
import {
  filterOrderItems,
  saveMenu,
  setCompany,
  setSelectedStore,
  setSites,
  setUser,
  updateCustomerOrderOptions,
  updateOrderItems,
} from '@/core/state/actions';
import { earlierTryFor, forgetPending, pendingOrdersFor } from '@/core/state/pending-orders';
import { store } from '@/core/state/store';
import { serverClock } from '@/core/time/server-clock';
import { siteTime } from '@/core/time/site-time';
import { analytics } from '@/platform/analytics';
import { applePay } from '@/platform/apple-pay';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';
import { cardEntry } from '@/platform/card-entry';
import { inAppBrowser } from '@/platform/in-app-browser';
import { links } from '@/platform/links';
import { push } from '@/platform/push';
import { deviceStorage } from '@/platform/storage';
import { sandboxForTests } from '../sandbox/for-tests';
import { ids } from '../sandbox/menu';
import { sampleOrder } from '../sandbox/ordering/sample-order';

jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));
jest.mock('@/platform/auth', () => ({ auth: { currentUser: () => null } }));
jest.mock('@/platform/storage', () => {
  const texts = new Map();
  return {
    deviceStorage: { read: texts.get.bind(texts), write: texts.set.bind(texts), remove: texts.delete.bind(texts) },
  };
});

const { sandbox, tell, records } = sandboxForTests();
let provider: string;
let warnings: jest.SpyInstance;
const placed = jest.fn();

const spoil = (path: string, how: string, times = 1) => tell('misbehave', { path, how, times });

/** Presses a button on one of the providers' own pages, and answers what the page tells the app. */
async function answerOn(page: string, fields: Record<string, string>) {
  const reply = await fetch(new URL(page, sandbox.url), { method: 'POST', body: new URLSearchParams(fields) });
  return JSON.parse((await reply.text()).match(/postMessage\((.*), '\*'\)/)?.[1] ?? '');
}
const onApplesSheet = (choice: string) =>
  jest
    .spyOn(applePay, 'pay')
    .mockImplementation(({ clientSecret }) => answerOn(`/apple-pay/sheet?secret=${clientSecret}`, { choice }));

async function begin(cardProvider = 'stripe', who: 'guest' | 'Mia' = 'guest') {
  provider = cardProvider;
  await tell('provider', { provider });
  const { company, accounts } = await records();
  const mia = who === 'Mia' && (accounts[0]?.customer as Customer);
  auth.currentUser = () => (mia ? ({ id: mia.firebase_id } as AuthUser) : null);
  store.dispatch(setCompany(company));
  store.dispatch(setUser(mia));
}

beforeEach(async () => {
  warnings = jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(api, 'updateFcmToken').mockResolvedValue();
  jest.spyOn(push, 'getToken').mockResolvedValue('device');
  jest.spyOn(links, 'onLink').mockReturnValue(() => {});
  jest.spyOn(inAppBrowser, 'openAuth').mockImplementation((page) => answerOn(page, { choice: 'pay' }));
  jest.spyOn(cardEntry, 'open').mockImplementation(() => answerOn('/square/entry', { number: '4111111111111111' }));
  onApplesSheet('pay');
  placed.mockReset();
  forgetPending();
  forgetToken();
  leavePlacing();
  await tell('reset', { time: '2040-03-06T12:30:00+11:00' });
  await begin();
});
afterEach(() => expect(isUninterrupted()).toBe(false));

/** A pizza for $27.50, and $27.83 by card. */
function pizza({
  credit = () => 0,
  chosen = 'paypal',
  ...more
}: Partial<Purchase> & { credit?: () => number; chosen?: string } = {}): Purchase {
  return {
    fingerprint: { text: 'pizza' },
    draft(wanted = chosen) {
      const type = wanted === 'credit_card' ? provider : wanted;
      const method_id = { cash: 1, paypal: 3, apple_pay: 4 }[type] ?? 2;
      const amount = roundToCents((method_id === 2 ? 27.83 : 27.5) - credit());
      const { customer, ...rest } = sampleOrder({ total_price: amount, credit: credit() });
      const id = store.getState().user ? 1 : null;
      return {
        request: { ...rest, customer: { ...customer, id }, payment: { method_id, type, amount } },
        afterPlaced: placed,
      };
    },
    refused: orderRefused,
    ...more,
  };
}

const typed = (number: string): PaymentSource => ({ by: 'card', card: { number, expiry: '04 / 45', code: '987' } });
const card = typed('4111 1111 1111 1111');
const declined = typed('4000 0000 0000 0002');
const cash: PaymentSource = { by: 'cash' };
const apple: PaymentSource = { by: 'apple_pay' };
const paypal: PaymentSource = { by: 'paypal' };
const miasCards = () => (store.getState().user as Customer).cards as SavedCard[];
const saved = (): PaymentSource => ({ by: 'saved', card: miasCards()[0] as SavedCard, code: '987' });

async function books() {
  const { orders, charges } = await records();
  return {
    orders: orders.filter(({ entry }) => Number(entry.id) > 2000).length,
    charges: charges.map(({ by, amount, order_id }) => `${by} ${amount}${order_id ? '' : ' without an order'}`),
  };
}

/** The next payment by Apple Pay is lost on its way. Answers what lets it arrive after all. */
function holdUpApplePay() {
  let arrive = (): unknown => undefined;
  jest.mocked(applePay.pay).mockImplementationOnce(async ({ clientSecret }) => {
    arrive = () => answerOn(`/apple-pay/sheet?secret=${clientSecret}`, { choice: 'pay' });
    return { detail: 'The network has been lost.' };
  });
  return () => arrive();
}

/** The same for a card form of eWAY. */
async function holdUpEway(during: () => Promise<unknown>) {
  const { fetch: send } = globalThis;
  let arrive = (): unknown => undefined;
  const network = jest.spyOn(globalThis, 'fetch').mockImplementation((url, request) => {
    if (!String(url).endsWith('eway/process')) return send(url, request);
    arrive = () => send(url, request);
    return Promise.reject(new Error('No reply'));
  });
  await during();
  network.mockRestore();
  return () => arrive();
}

const ways: [provider: string, who: 'guest' | 'Mia', source: () => PaymentSource, charges: string[]][] = [
  ['stripe', 'guest', () => cash, []],
  ['stripe', 'guest', () => card, ['stripe 27.83']],
  ['stripe', 'Mia', () => card, ['stripe 27.83']],
  ['stripe', 'Mia', saved, ['stripe 27.83']],
  ['eway', 'guest', () => card, ['eway 27.83']],
  ['eway', 'Mia', () => card, ['eway 27.83']],
  ['eway', 'Mia', saved, ['eway 27.83']],
  ['square', 'guest', () => ({ by: 'square' }), ['square 27.83']],
  ['square', 'Mia', () => ({ by: 'square' }), ['square 27.83']],
  ['stripe', 'guest', () => apple, ['apple_pay 27.5']],
  ['stripe', 'guest', () => paypal, ['paypal 27.5']],
];

describe.each(ways)('way %# (%s, %s)', (cardProvider, who, source, charges) => {
  beforeEach(() => begin(cardProvider, who));

  test('a double tap is one order and one charge', async () => {
    const ends = await Promise.all([place(source(), pizza()), place(source(), pizza())]);
    expect(ends).toEqual([{ at: 'placed' }, undefined]);
    expect(await books()).toEqual({ orders: 1, charges });
    expect(placed.mock.calls).toMatchObject([
      [{ order_id: expect.any(Number) }, { customer: { fcm_token: 'device' } }, undefined],
    ]);
  });

  test.each(['lost', 'silent', 'empty'])(
    'so is a second try from another screen after a request is %s',
    async (how) => {
      await spoil('orders.json', how);
      expect(await place(source(), pizza())).toEqual({ at: 'unknown', message: orderFailed });
      const left = JSON.stringify([
        deviceStorage.read('keptOrders'),
        store.getState(),
        warnings.mock.calls.map(String),
      ]);
      expect(left).toContain('idempotency_key');
      expect(left).not.toMatch(/4111 ?1111|"987\\*"|card_cvn/);
      leavePlacing();
      expect(await place(source(), pizza())).toEqual({ at: 'placed' });
      expect(await books()).toEqual({ orders: 1, charges });
      expect(placed).toHaveBeenCalledTimes(1);
    },
  );
});

test.each<[string, 'guest' | 'Mia', PaymentSource, object]>([
  ['stripe', 'guest', declined, { title: 'Unable to place order', body: 'Your card was declined.' }],
  ['stripe', 'guest', typed('4000 0000 0000 0069'), providerFailed],
  ['stripe', 'Mia', typed('4000 0000 0000 0069'), cardNotAdded],
  ['eway', 'guest', declined, providerFailed],
])('a card that %s turns down for %s leaves nothing behind for cash', async (cardProvider, who, source, message) => {
  await begin(cardProvider, who);
  expect(await place(source, pizza())).toMatchObject({ at: 'refused', message });
  await place(cash, pizza());
  expect(placed.mock.calls[0][1].payment).toEqual({ method_id: 1, type: 'cash', amount: 27.5 });
  expect(await books()).toEqual({ orders: 1, charges: [] });
});

test('a new card is saved once: with Stripe it becomes the choice, with eWAY the typed one stays', async () => {
  const chosen = jest.fn();
  await begin('stripe', 'Mia');
  await place(declined, pizza({ saved: chosen }));
  expect(chosen.mock.calls).toEqual([[miasCards()[2]]]);

  await begin('eway', 'Mia');
  await spoil('orders.json', 'refused', 3);
  for (const _ of [1, 2, 3]) await place(card, pizza({ saved: chosen }));
  expect(miasCards().map(({ last4 }) => last4)).toEqual(['4242', '4444', '0002', '1111']);
  expect(chosen).toHaveBeenCalledTimes(1);
});

describe('money that is taken before the order', () => {
  const closed = { title: 'Breakfast is over', body: '' };
  beforeEach(() => begin('eway', 'Mia'));

  test.each<[string, () => Promise<unknown>]>([
    ["eWAY's result is lost", () => spoil('AccessCode/', 'silent')],
    ['the order is lost', () => spoil('orders.json', 'lost')],
    ['the order is refused', () => spoil('orders.json', 'refused')],
  ])('pays when %s, though cash is chosen next and the time test would fail', async (_case, goWrong) => {
    await goWrong();
    expect((await place(card, pizza()))?.message).toBeDefined();
    await place(cash, pizza({ adjust: () => closed }));
    expect(await books()).toEqual({ orders: 1, charges: ['eway 27.83'] });
  });

  test.each<[string, PaymentSource, () => unknown, string]>([
    ["eWAY's card form gets no reply", typed('4000 0000 0000 0119'), () => {}, 'eway 27.83'],
    ['Apple Pay reports an error', apple, () => onApplesSheet('lose'), 'apple_pay 27.5'],
  ])('is found although %s', async (_case, source, goWrong, charge) => {
    goWrong();
    expect(await place(source, pizza())).toEqual({ at: 'placed' });
    expect(await books()).toEqual({ orders: 1, charges: [charge] });
  });

  test.each([
    ['would be accepted', card],
    ['was declined', declined],
  ])('is taken once although a card form that %s is held up past the next try', async (_case, first) => {
    const arrive = await holdUpEway(async () => expect(await place(first, pizza())).toMatchObject({ at: 'unknown' }));
    if (first === declined) await arrive();
    expect(await place(card, pizza())).toEqual({ at: 'placed' });
    await arrive();
    expect(await books()).toEqual({ orders: 1, charges: ['eway 27.83'] });
    expect(pendingOrdersFor({ text: 'pizza' })).toEqual([]);
  });

  test('is told of before a further order, though its result never reached the app', async () => {
    const salad = pizza({ fingerprint: { text: 'salad' } });
    await spoil('AccessCode/', 'silent', 2);
    await place(card, pizza());
    expect(await place(cash, salad)).toEqual({ at: 'refused', message: paidBefore(27.83, 'may have been') });
    expect(await place(cash, salad)).toEqual({ at: 'refused', message: paidBefore(27.83, 'were') });
    expect(earlierTryFor(salad.fingerprint)).toMatchObject({ amount: 27.83, charged: true, isOtherOrder: true });
    expect(await place(cash, salad)).toEqual({ at: 'placed' });
  });

  test('is taken once although Apple Pay is held up past the next try', async () => {
    const arrive = holdUpApplePay();
    expect(await place(apple, pizza())).toMatchObject({ at: 'refused' });
    expect(await place(apple, pizza())).toEqual({ at: 'placed' });
    await arrive();
    expect(await books()).toEqual({ orders: 1, charges: ['apple_pay 27.5'] });
    expect(pendingOrdersFor({ text: 'pizza' })).toEqual([]);
  });

  test('is told of where Apple Pay was held up, before cash pays for the order, and once it has arrived', async () => {
    const arrive = holdUpApplePay();
    await place(apple, pizza());
    expect(await place(cash, pizza())).toEqual({ at: 'refused', message: payingAgain(27.5) });
    expect(await place(cash, pizza())).toEqual({ at: 'placed' });
    await arrive();
    const salad = pizza({ fingerprint: { text: 'salad' } });
    expect(await place(cash, salad)).toEqual({ at: 'refused', message: paidBefore(27.5, 'were') });
  });

  test('that arrives after another payment, whose order got no answer, makes no second order', async () => {
    const arrive = holdUpApplePay();
    await place(apple, pizza());
    await place(saved(), pizza());
    await spoil('orders.json', 'silent');
    expect(await place(saved(), pizza())).toMatchObject({ at: 'unknown' });
    await arrive();
    expect(await place(saved(), pizza())).toEqual({ at: 'placed' });
    expect((await books()).orders).toBe(1);
  });

  test('that turns up at another order pays for its own, though that was sent since', async () => {
    const arrive = holdUpApplePay();
    await place(apple, pizza());
    await place(saved(), pizza());
    await spoil('orders.json', 'lost');
    await place(saved(), pizza());
    await arrive();
    const salad = pizza({ fingerprint: { text: 'salad' } });
    expect(await place(cash, salad)).toEqual({ at: 'refused', message: paidBefore(27.5, 'were') });
    expect(await place(saved(), pizza())).toEqual({ at: 'placed' });
    expect(await books()).toEqual({ orders: 1, charges: ['apple_pay 27.5'] });
  });

  test('that arrives after another was taken for the order is told of at the next one', async () => {
    const arrive = holdUpApplePay();
    await place(apple, pizza());
    await place(card, pizza());
    await spoil('orders.json', 'lost');
    expect(await place(card, pizza())).toMatchObject({ at: 'unknown' });
    await arrive();
    expect(await place(card, pizza())).toEqual({ at: 'placed' });
    expect(await books()).toEqual({ orders: 1, charges: ['eway 27.83', 'apple_pay 27.5 without an order'] });
    const salad = pizza({ fingerprint: { text: 'salad' } });
    expect(await place(cash, salad)).toEqual({ at: 'refused', message: paidBefore(27.5, 'were') });
  });

  test('pays for the order at the time that was agreed to, though another has been worked out since', async () => {
    await spoil('orders.json', 'lost');
    await place(card, pizza());
    const { draft } = pizza();
    const atSix: Purchase['draft'] = (type) => {
      const { request, ...rest } = draft(type);
      const order = { ...request.order, make_type: 'scheduled', make_time: '18:00' } as const;
      return { ...rest, request: { ...request, order } };
    };
    expect(await place(card, pizza({ draft: atSix, hasAgreedTime: () => false }))).toEqual({ at: 'placed' });
    expect(placed.mock.calls[0][1].order).toMatchObject({ make_type: 'asap' });
  });

  test('with an earlier payment that was held up is no longer open once its order is placed', async () => {
    holdUpApplePay();
    await place(apple, pizza());
    await place(cash, pizza());
    await spoil('orders.json', 'lost');
    await place(cash, pizza());
    await spoil('orders.json', 'refused');
    for (const _ of [1, 2]) expect(await place(apple, pizza())).toEqual({ at: 'placed' });
    expect(await books()).toEqual({ orders: 2, charges: ['apple_pay 27.5', 'apple_pay 27.5'] });
  });

  test('is told of for each payment that is held up, also after a refusal', async () => {
    await spoil('orders.json', 'refused');
    await place(cash, pizza());
    const arrive = holdUpApplePay();
    await place(apple, pizza());
    expect(await place(card, pizza())).toEqual({ at: 'refused', message: payingAgain(27.5) });
    await holdUpEway(() => place(card, pizza()));
    expect(await place(cash, pizza())).toEqual({ at: 'refused', message: payingAgain(27.83) });
    expect(await place(cash, pizza())).toEqual({ at: 'placed' });
    await arrive();
    const salad = pizza({ fingerprint: { text: 'salad' } });
    expect(await place(cash, salad)).toEqual({ at: 'refused', message: paidBefore(27.5, 'were') });
  });

  test('is no matter where a card was declined after its form was held up', async () => {
    const arrive = await holdUpEway(() => place(declined, pizza()));
    await arrive();
    expect(await place(cash, pizza())).toEqual({ at: 'placed' });
  });

  test('is told of where Apple Pay was held up, and the customer has closed its sheet at the next try', async () => {
    holdUpApplePay();
    await place(apple, pizza());
    onApplesSheet('cancel');
    expect(await place(apple, pizza())).toEqual({ at: 'ready' });
    expect(await place(cash, pizza())).toEqual({ at: 'refused', message: payingAgain(27.5) });
  });

  test.each<[string, PaymentSource, () => unknown]>([
    ['the customer has closed the sheet of Apple Pay', apple, () => onApplesSheet('cancel')],
    ['a card was declined', declined, () => {}],
  ])('keeps no order waiting where %s, though the provider is silent since', async (_case, source, prepare) => {
    prepare();
    await place(source, pizza());
    await spoil('AccessCode/', 'silent');
    jest.spyOn(applePay, 'chargeOf').mockRejectedValueOnce(new Error('No network'));
    expect(await place(cash, pizza())).toEqual({ at: 'placed' });
  });

  test('is no matter where Apple Pay was declined', async () => {
    onApplesSheet('decline');
    await place(apple, pizza());
    expect(await place(cash, pizza())).toEqual({ at: 'placed' });
  });

  test('is told of where an eWAY form was held up and the total has changed since', async () => {
    await holdUpEway(() => place(card, pizza({ credit: () => 5 })));
    expect(await place(card, pizza())).toEqual({ at: 'refused', message: payingAgain(22.83) });
    expect(await place(card, pizza())).toEqual({ at: 'placed' });
  });

  test.each([
    ['a typed card', card, 'eway 27.83'],
    ['Apple Pay', apple, 'eway 27.83'],
  ])('is not taken by %s when a saved card may have paid for the order', async (_way, source, charge) => {
    await spoil('orders.json', 'lost');
    await place(saved(), pizza());
    await spoil('orders.json', 'silent');
    await place(saved(), pizza());
    expect(await place(source, pizza())).toEqual({ at: 'placed' });
    expect(await books()).toEqual({ orders: 1, charges: [charge] });
  });

  test('is not taken where the unanswered order by a saved card can still be placed', async () => {
    await spoil('orders.json', 'lost');
    await place(saved(), pizza());
    expect(await place(apple, pizza())).toEqual({ at: 'placed' });
    expect(await books()).toEqual({ orders: 1, charges: ['eway 27.83'] });
  });

  test('keeps everything waiting while the provider is silent about it', async () => {
    await spoil('AccessCode/', 'silent', 2);
    await place(card, pizza());
    expect(await place(cash, pizza())).toEqual({ at: 'unknown', message: providerFailed });
    expect(await books()).toEqual({ orders: 0, charges: ['eway 27.83 without an order'] });
  });

  test('is not taken again when the credit that the unanswered order spent raises the total', async () => {
    await spoil('orders.json', 'silent');
    await place(saved(), pizza({ credit: () => 5 }));
    expect(await place(apple, pizza())).toEqual({ at: 'placed' });
    expect(await books()).toEqual({ orders: 1, charges: ['eway 22.83'] });
  });

  test('is not taken again in the press in which the paid order is refused', async () => {
    await spoil('orders.json', 'lost');
    await place(card, pizza());
    await spoil('orders.json', 'refused');
    const end = await place(card, pizza({ credit: () => 5 }));
    expect(end?.message?.body).toContain('you were charged $27.83');
    expect(await books()).toEqual({ orders: 0, charges: ['eway 27.83 without an order'] });
  });

  test('is given up after two refusals', async () => {
    await spoil('orders.json', 'refused', 2);
    for (const _ of [1, 2, 3]) await place(card, pizza());
    expect(await books()).toEqual({ orders: 1, charges: ['eway 27.83 without an order', 'eway 27.83'] });
  });

  test('is not asked for when the time test fails or the total moves after the tap', async () => {
    expect(await place(apple, pizza({ adjust: () => closed }))).toMatchObject({ at: 'refused', message: closed });
    let credit = 5;
    const fetch = async () => {
      credit = 0;
      return undefined;
    };
    const end = await place(apple, pizza({ credit: () => credit, fetch }));
    expect(end).toEqual({ at: 'refused', message: orderChanged, needsReview: true });
    expect(await books()).toEqual({ orders: 0, charges: [] });
  });
});

test.each<[string, () => unknown]>([
  ['its items are others', () => ({ fingerprint: { text: 'another pizza' } })],
  ['the customer has signed out', () => clearCustomer()],
  ['an hour has passed', () => void jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3601_000)],
])('an unanswered order does not stand in for the next one when %s', async (_case, change) => {
  await begin('stripe', 'Mia');
  await spoil('orders.json', 'silent');
  await place(cash, pizza());
  const purchase = pizza(change() ?? {});
  forgetToken();
  await place(cash, purchase);
  expect((await books()).orders).toBe(2);
});

test.each<[string, string[], string[], number]>([
  ['lacks a reward, which the first may have used up', ['cookie'], [], 1],
  ['lacks one of two', ['cookie', 'tea'], ['tea'], 1],
  ['has another reward', ['cookie'], ['tea'], 2],
  ['has a reward more', ['cookie'], ['cookie', 'cookie'], 2],
])('an unanswered order stands in for one that %s: %j, then %j', async (_case, before, after, orders) => {
  await spoil('orders.json', 'silent');
  for (const rewards of [before, after]) await place(cash, pizza({ fingerprint: { text: 'pizza', rewards } }));
  expect((await books()).orders).toBe(orders);
});

test('an unanswered order is asked for again even if it could no longer be placed', async () => {
  await spoil('orders.json', 'silent');
  await place(cash, pizza());
  expect(await place(cash, pizza({ adjust: () => orderFailed }))).toEqual({ at: 'placed' });
  expect((await books()).orders).toBe(1);
});

test('before another order is paid, the customer learns of one that may stand', async () => {
  await begin('eway');
  await spoil('orders.json', 'refused');
  await place(card, pizza());
  expect(earlierTryFor({ text: 'salad' })).toMatchObject({ amount: 27.83, charged: true, isOtherOrder: true });
});

test.each<[string, string, PaymentSource, object | undefined]>([
  ['stripe', 'silent', card, { type: 'stripe', amount: 27.83, isOtherOrder: false }],
  ['stripe', 'refused', card, undefined],
  ['eway', 'refused', card, { type: 'eway', amount: 27.83, charged: true, isOtherOrder: false }],
  ['eway', 'silent', declined, undefined],
])('the customer learns what stands of an earlier try (%s, %s)', async (cardProvider, how, source, told) => {
  await begin(cardProvider);
  await spoil('orders.json', how);
  await place(source, pizza());
  expect(earlierTryFor({ text: 'pizza' })).toEqual(told);
});

test.each<[string, PaymentSource[], object | undefined]>([
  ['card, card', [card, card], undefined],
  ['card, cash', [card, cash], { type: 'stripe', amount: 27.83 }],
  ['PayPal, cash', [paypal, cash], { type: 'paypal', amount: 27.5 }],
  ['card, cash, cash', [card, cash, cash], { type: 'stripe', amount: 27.83 }],
  ['card, cash, card', [card, cash, card], { type: 'cash', amount: 27.5 }],
  ['cash, Apple Pay', [cash, apple], undefined],
])('a placed order names the unanswered try that may stand in its place: %s', async (_case, tries, other) => {
  await spoil('orders.json', 'silent', tries.length - 1);
  for (const source of tries) await place(source, pizza());
  expect(placed.mock.calls.map(([, , otherTry]) => otherTry)).toEqual([other]);
});

test('an unanswered order is still known after the app was ended', async () => {
  await spoil('orders.json', 'silent');
  await place(cash, pizza());
  const { idempotency_key } = (await records()).orders.at(-1) ?? {};
  jest.isolateModules(() => {
    jest.doMock('@/platform/storage', () => ({ deviceStorage }));
    expect(require('@/core/state/pending-orders').pendingOrdersFor({ text: 'pizza' })[0].request).toMatchObject({
      idempotency_key,
    });
  });
});

test.each<[string, string, PaymentSource | undefined, number]>([
  ['counts once when it was not tried again', 'late', undefined, 1],
  ['counts once when it was tried again', 'late', cash, 1],
  ['counts once when a card was declined meanwhile', 'held', declined, 1],
  ['is not shown to whoever comes after its customer', 'held', declined, 0],
])('an order confirmed after the limit %s', async (_case, how, second, times) => {
  await begin('stripe', 'Mia');
  const { setTimeout: wait } = globalThis;
  const hurry = (step: () => void, time: number) => wait(step, time === answerLimit ? 100 : time);
  const timers = jest.spyOn(globalThis, 'setTimeout').mockImplementation(hurry as typeof setTimeout);
  const sent = jest.spyOn(api, 'placeOrder');
  await tell('misbehave', { path: 'orders.json', how, seconds: 1, times: 1 });
  expect(await place(cash, pizza())).toMatchObject({ at: 'unknown' });
  timers.mockRestore();
  if (second) await place(second, pizza());
  if (times === 0) clearCustomer();
  await sent.mock.results[0]?.value;
  await new Promise((resolve) => wait(resolve, 200));
  expect(placed).toHaveBeenCalledTimes(times);
  expect(placing.get().at).toBe(times === 0 ? 'refused' : 'ready');
  // The next person's equal order is another one.
  if (times === 0) await place(cash, pizza());
  expect((await books()).orders).toBe(times === 0 ? 2 : 1);
});

test('a late confirmation names the later try that may stand in its place', async () => {
  const { setTimeout: wait } = globalThis;
  const hurry = (step: () => void, time: number) => wait(step, time === answerLimit ? 100 : time);
  const timers = jest.spyOn(globalThis, 'setTimeout').mockImplementation(hurry as typeof setTimeout);
  await tell('misbehave', { path: 'orders.json', how: 'late', seconds: 1, times: 1 });
  await place(cash, pizza());
  timers.mockRestore();
  await spoil('orders.json', 'lost');
  await place(card, pizza());
  while (placed.mock.calls.length === 0) await new Promise((resolve) => wait(resolve, 20));
  expect(placed.mock.calls[0]).toMatchObject([{}, { payment: { type: 'cash' } }, { type: 'stripe', amount: 27.83 }]);
});

test('an unexpected error frees the button; one after the order was placed is no failure', async () => {
  const fail = () => {
    throw new Error('broken');
  };
  expect(await place(cash, pizza({ draft: fail }))).toEqual({ at: 'refused', message: orderFailed });
  placed.mockImplementation(fail);
  expect(await place(cash, pizza())).toEqual({ at: 'placed' });
});

test("the customer is told when PayPal's page can't be had", async () => {
  jest.spyOn(api, 'getPaypalUrl').mockResolvedValueOnce('REQUEST_FAILED');
  expect(await place(paypal, pizza())).toEqual({ at: 'refused', message: providerFailed });
  jest.mocked(inAppBrowser.openAuth).mockRejectedValue(new Error('none'));
  jest.spyOn(links, 'open').mockRejectedValue(new Error('none'));
  expect(await place(paypal, pizza())).toEqual({ at: 'refused', message: providerFailed });
});

describe("PayPal in the system's browser", () => {
  async function goAway(purchase: Purchase) {
    jest.mocked(inAppBrowser.openAuth).mockRejectedValue(new Error('none'));
    const open = jest.spyOn(links, 'open').mockResolvedValue();
    const ended = place(paypal, purchase);
    await new Promise<void>((resolve) => placing.subscribe(() => placing.get().at === 'away' && resolve()));
    const comeBack = async (choice: string) => {
      const url = await answerOn(open.mock.calls[0]?.[0] ?? '', { choice });
      jest.mocked(links.onLink).mock.calls[0]?.[0]({ url });
      return ended;
    };
    return { ended, comeBack };
  }

  test.each([
    ['pay', 'paypal', { at: 'placed' }, ['paypal 27.5']],
    ['pay', 'cash', { at: 'refused', message: orderFailed }, []],
    ['fail', 'paypal', { at: 'refused', message: orderFailed }, []],
  ])('the link after "%s" finds %s chosen', async (choice, type, end, charges) => {
    const { comeBack } = await goAway(pizza({ chosen: type }));
    expect(isUninterrupted()).toBe(true);
    expect(await comeBack(choice)).toEqual(end);
    expect((await books()).charges).toEqual(charges);
  });

  test.each([
    ['a new attempt', () => place(cash, pizza())],
    ['leaving', leavePlacing],
  ])('%s ends the listening', async (_case, step) => {
    const { comeBack } = await goAway(pizza());
    await step();
    expect(await comeBack('pay')).toEqual({ at: 'ready' });
    expect((await books()).charges).toEqual([]);
  });
});

describe('the cart', () => {
  let order: Live<Order>;
  let lineOf: (id: number) => CartLine;
  const changeStore = (changes: object) => tell('records/sites/1', changes);
  const busyKitchen = {
    id: 9,
    name: 'Busy kitchen',
    amount: '5',
    amount_type: 'percent',
    dates: [],
    payment_methods: [],
  };
  const inCart = () => store.getState().orderItems.map((line) => productOf(line)?.id);

  function openCheckout(...products: number[]) {
    store.dispatch(filterOrderItems(products.map(lineOf)));
    order = new Live({ ...newOrder(store.getState()), notes: 'No ice' }, () => {});
    settleOrder(order);
  }

  beforeEach(async () => {
    await begin('stripe', 'Mia');
    const { sites, menu } = await records();
    store.dispatch(setSites(sites));
    store.dispatch(setSelectedStore('1'));
    store.dispatch(saveMenu(menu));
    store.dispatch(updateCustomerOrderOptions({ orderType: sites[0].order_types?.[0] as OrderType }));
    lineOf = (id) =>
      plainLine(
        findById(
          menu.flatMap(({ products }) => products ?? []),
          id,
        ) as Product,
      );
    await fetchForOrder();
    await checkMenuTimeRestrictions();
    jest.spyOn(navigation, 'open').mockImplementation();
    openCheckout(ids.margherita, ids.wings);
  });

  test('is charged, followed and reported at one total, and only its own lines leave', async () => {
    const log = jest.spyOn(analytics, 'log').mockImplementation();
    jest.mocked(navigation.open).mockImplementation(() => store.dispatch(updateOrderItems(lineOf(ids.wings))));
    await placeCart(order, saved());
    const [{ amount, order_id }] = (await records()).charges;
    const { activeOrders, customerOrderOptions } = store.getState();
    expect(activeOrders).toMatchObject([{ portal_id: order_id, totalOrderPrice: amount, paymentMethod: 'stripe' }]);
    expect(log.mock.calls).toMatchObject([
      ['purchase', { value: amount, transaction_id: `T${order_id}`, items: [{}, {}] }],
    ]);
    expect(customerOrderOptions).toMatchObject({ orderNotes: '', paymentType: 'cash' });
    expect(inCart()).toEqual([ids.wings]);
  });

  test('is confirmed at the next press after a lost reply, though it has spent the credit that paid for it', async () => {
    order.change('spend', { credit: 5 });
    await spoil('orders.json', 'silent');
    await placeCart(order, saved());
    expect(await placeCart(order, saved())).toEqual({ at: 'placed' });
    expect((await books()).charges).toHaveLength(1);
  });

  test('is not paid by card after a lost try, where cash is chosen now and costs more than it showed', async () => {
    await spoil('orders.json', 'lost');
    await placeCart(order, saved());
    await changeStore({ surcharges: [busyKitchen] });
    expect(await placeCart(order, cash)).toMatchObject({ message: orderChangedSince, needsReview: true });
    expect(await books()).toEqual({ orders: 0, charges: [] });
    expect(await placeCart(order, cash)).toEqual({ at: 'placed' });
    expect((await books()).charges).toEqual([]);
  });

  test.each<[string, PaymentSource, PaymentSource]>([
    ['cash, cash', cash, cash],
    ['cash, Apple Pay', cash, apple],
    ['Apple Pay, Apple Pay', apple, apple],
  ])(
    'tells that an allergy may be unknown to the store, which the first try lacked (%s)',
    async (_case, first, next) => {
      await spoil('orders.json', 'silent');
      await placeCart(order, first);
      expect(earlierTryForCart(order)).not.toHaveProperty('otherDetails');
      order.set({ notes: 'Allergic to nuts' });
      expect(earlierTryForCart(order)).toHaveProperty('otherDetails');
      expect(await placeCart(order, next)).toEqual({ at: 'placed' });
      expect(store.getState().activeOrders[0].otherTry).toHaveProperty('otherDetails');
    },
  );

  test('is the same order when it is filled anew in another sequence', async () => {
    await spoil('orders.json', 'silent');
    await placeCart(order, apple);
    expect(order.get().message).toEqual(orderFailed);
    openCheckout(ids.wings, ids.margherita);
    await placeCart(order, cash);
    expect(await books()).toEqual({ orders: 1, charges: [expect.stringMatching(/^apple_pay [\d.]+$/)] });
    expect(store.getState().activeOrders).toMatchObject([{ paymentMethod: 'apple_pay' }]);
  });

  /** Without `lastUpdate` the menu seems to be as old as before. */
  const sellNoWings = (lastUpdate = 0) => {
    const { menu } = store.getState();
    jest.spyOn(api, 'checkIfShouldFetchMenu').mockResolvedValue(lastUpdate);
    jest
      .spyOn(api, 'fetchCatalog')
      .mockResolvedValue(
        menu.map((each) => ({ ...each, products: each.products?.filter(({ id }) => id !== ids.wings) })),
      );
  };

  const newMenuIsLost = () => {
    jest.spyOn(api, 'checkIfShouldFetchMenu').mockResolvedValue(9e9);
    return spoil('catalog', 'lost');
  };
  const endPickup = async () => changeStore({ order_types: (await records()).sites[0].order_types.slice(1) });

  test.each<[string, () => unknown, string]>([
    ['the store has closed', () => tell('clock', { time: '2040-03-06T23:45:00+11:00' }), "Sorry, we're closed"],
    ['a dish has left the menu', () => sellNoWings(9e9), 'Invalid products found'],
    [
      'the store has paused pickup',
      () => changeStore({ status: { pickup: { asap: false, timed: false } } }),
      'Pickup temporarily unavailable',
    ],
    ['the store is gone', () => changeStore({ order_types: null }), "doesn't take orders any more"],
    ['a newer menu does not come', newMenuIsLost, 'unable to fetch'],
    ['pickup is gone', endPickup, 'Yours is now for Delivery'],
    ['the store takes no Apple Pay any more', () => changeStore({ payment_methods: [] }), 'Please choose another way'],
    ["midnight's surcharge has come", () => tell('clock', { time: '2040-01-26T12:30:00+11:00' }), orderChanged.title],
    ['staff have added a surcharge', () => changeStore({ surcharges: [busyKitchen] }), orderChanged.title],
    ['the points were spent elsewhere', () => tell('earn', { customer: 1, coins: -2840 }), orderChanged.title],
  ])('takes no money once %s', async (_case, change, told) => {
    order.change('spend', { points: 300 });
    await change();
    const end = await placeCart(order, apple);
    expect(end).toMatchObject({ needsReview: true });
    expect(`${end?.message?.title} ${end?.message?.body}`).toContain(told);
    expect(await books()).toEqual({ orders: 0, charges: [] });
  });

  test('goes out to an address with the newest quote, though its number is another at each fetch', async () => {
    await tell('drivers', { drivers: 'partner' });
    const address = { place_id: 'home', address: 'Home', coords: { lat: -33.88581, lng: 151.20934 } };
    const orderType = (await records()).sites[0].order_types[1];
    store.dispatch(updateCustomerOrderOptions({ orderType, selectedDeliveryDetails: address }));
    const sent = jest.spyOn(api, 'placeOrder');
    await fetchForOrder().then(({ site }) => site && takeSite(order, site));
    const shown = store.getState().customerOrderOptions.orderType.integration?.estimate_id;
    expect(await placeCart(order, saved())).toEqual({ at: 'placed' });
    const { estimate_id } = sent.mock.calls[0][0].order.customer.delivery_details ?? {};
    expect(estimate_id).toMatch(/^1-home/);
    expect(estimate_id).not.toBe(shown);
  });

  test('takes no money once a discount has ended between the total and the tap', async () => {
    await tell('clock', { time: '2040-03-05T12:30:00+11:00' });
    await fetchForOrder();
    openCheckout(ids.spaghettiPomodoro);
    expect(
      store
        .getState()
        .orderItems.flat()
        .map(({ name }) => name),
    ).toContain('Pasta Monday');
    await tell('records/promotions/pasta-monday', { days: ['Tuesday'] });
    expect(await placeCart(order, apple)).toMatchObject({ message: orderChanged, needsReview: true });
    expect(await books()).toEqual({ orders: 0, charges: [] });
  });

  test('takes no money once its gift has gone, though the total is the same', async () => {
    openCheckout(...Array(4).fill(ids.margherita));
    expect(inCart()).toContain(ids.garlicBread);
    await tell('records/promotions/garlic-bread', { minimum: 1000 });
    expect(await placeCart(order, apple)).toMatchObject({ message: orderChanged, needsReview: true });
    expect(await books()).toEqual({ orders: 0, charges: [] });
  });

  test('takes no more coins for a reward than it showed', async () => {
    const [coffee] = lineOf(ids.flatWhite);
    const reward = { ...coffee, promotion_id: 'coins-coffee', loyaltyPointsUsed: 600, charge: false };
    store.dispatch(filterOrderItems([lineOf(ids.margherita), [reward] as CartLine]));
    await tell('records/promotions/coins-coffee', { sites: [{ id: 1, available: true, loyalty_price: 900 }] });
    expect(await placeCart(order, cash)).toMatchObject({ message: orderChanged, needsReview: true });
  });

  test('goes out after breakfast when it was paid for during it, and a refusal for that is explained', async () => {
    await tell('clock', { time: '2040-03-06T10:40:00+11:00' });
    await serverClock.ask();
    openCheckout(ids.baconAndEggRoll);
    await spoil('orders.json', 'lost');
    await placeCart(order, apple);
    await tell('clock', { time: '2040-03-06T11:05:00+11:00' });
    jest.spyOn(api, 'placeOrder').mockResolvedValueOnce(Response.json({ errors: { code: 'INVALID_ORDER_ITEM' } }));
    expect(await placeCart(order, cash)).toMatchObject({
      message: { body: expect.stringMatching(`you were charged \\$14.00.*\n\n${timeNotices.categoryNotSold.body}`) },
    });
    await placeCart(order, cash);
    expect(await books()).toEqual({ orders: 1, charges: ['apple_pay 14'] });
  });

  test('goes out without a word when the server does not tell its time', async () => {
    await spoil('time.json', 'broken');
    expect(await placeCart(order, cash)).toEqual({ at: 'placed' });
    expect(order.get().message).toBeNull();
  });

  test("tells the backend's reason where nothing in the cart explains a refusal", async () => {
    const errors = { code: 'INVALID_ORDER_ITEM', detail: 'Onion is sold out' };
    jest.spyOn(api, 'placeOrder').mockResolvedValueOnce(Response.json({ errors }));
    await placeCart(order, cash);
    expect(order.get().message).toMatchObject({ body: 'Onion is sold out' });
  });

  test('loses what the backend no longer sells, and a time that it refuses', async () => {
    const refuse = (code: string) =>
      jest.spyOn(api, 'placeOrder').mockResolvedValueOnce(Response.json({ errors: { code } }));
    sellNoWings();
    refuse('INVALID_ORDER_ITEM');
    await placeCart(order, cash);
    expect([order.get().message?.title, inCart()]).toEqual(['Invalid products found', [ids.margherita]]);

    order.change('time', { type: 'custom', at: siteTime('2040-03-06T18:00:00+11:00', 'Australia/Sydney') });
    refuse('INVALID_TIME');
    await placeCart(order, cash);
    expect(order.get()).toMatchObject({ time: { type: 'asap', at: null }, message: { title: 'Order Time Adjusted' } });
  });
});
