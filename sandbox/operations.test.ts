/** @jest-environment node */
import { api } from '@/core/backend';
import type { Customer } from '@/core/model/customer';
import type { OrderPayload, PlacedOrder } from '@/core/model/order';
import type { SupportFormSubmission } from '@/core/model/support';
import { fetchStripeToken } from '@/core/payments/stripe';
import { setCompany } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';
import { sandboxForTests } from './for-tests';
import { ids } from './menu';
import { sampleOrder } from './ordering/sample-order';
import { startSandbox } from './server';

jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));
jest.mock('@/platform/auth', () => ({ auth: { currentUser: () => null } }));

const { sandbox, tell, records, present } = sandboxForTests();

const signIn = (id: string | null) => {
  auth.currentUser = () => (id ? ({ id } as AuthUser) : null);
};

/** A Tuesday at lunch, long after the tokens of this run. */
const lunch = Date.parse('2040-03-06T12:30:00+11:00');
const later = (seconds: number) => tell('clock', { time: new Date(lunch + seconds * 1000).toISOString() });

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  signIn(null);
  await tell('reset');
  await later(0);
});

const company = 1;
const site_id = '1';
const mia = { company, customer_id: 1, site_id };
const surcharge = { id: 9, name: 'Busy kitchen', amount_type: 'percent', dates: [], payment_methods: [] };
const miaNow = async () => (await api.fetchCustomer(mia)) as Customer;

const place = async (payload: OrderPayload): Promise<PlacedOrder> => {
  const reply = await api.placeOrder({ company, order: payload });
  return reply === 'error' ? Promise.reject(new Error(reply)) : reply.json();
};

test('a guest reads all that the app starts with', async () => {
  expect(await api.fetchCompany()).toMatchObject({ id: company, name: "Tobbin's" });
  expect(await api.fetchAppStatus(company)).toBeNull();
  expect(await api.fetchTheme(company, null)).toMatchObject({ config: { menu: { show_tab_menu: false } } });
  expect(await api.getAlerts(company)).toContainEqual(expect.objectContaining({ type: 'alert_on_load' }));
  expect(await api.fetchSites({ company })).toHaveLength(6);
  expect(await api.fetchSystemTime(company)).toBe(lunch / 1000);
  expect(await api.checkIfShouldFetchMenu(company)).toEqual(expect.any(Number));
  expect(await api.fetchUpSells(company, null)).toContainEqual(expect.objectContaining({ location: 'checkout' }));
  expect(await api.getStatuses({ company })).toHaveLength(4);
  expect(await api.fetchNotifications({ company, site_id })).toHaveLength(2);
  expect(await api.fetchOrders({ company, customer_id: null })).toEqual([]);
  expect(await api.getPaymentIntent(company, 20)).toMatchObject({ payment_intent_id: expect.any(String) });
  expect(await api.getPaypalUrl(company, 20, site_id)).toEqual({ link: expect.stringContaining('total=20.00') });
});

test('switches of the theme and the update notice take effect at the next request', async () => {
  await tell('theme', { home: 'dynamic', 'menu,menu_reorder': false });
  const theme = await api.fetchTheme(company, site_id);
  expect(theme).toMatchObject({ config: { menu: { show_tab_menu: true, menu_reorder: false } } });
  await tell('notice', { notice: 'required' });
  expect(await api.fetchAppStatus(company)).toMatchObject({ required: true });
});

test('somebody new registers, changes their record, and goes', async () => {
  signIn('new-person');
  expect(await api.searchCustomer({ company, site_id })).toBe('INVALID_CUSTOMER');
  const user = { firebase_id: 'new-person', first_name: 'Zoe', phone: '0491570110' };
  const customer_id = await api.createCustomer({ company, site_id, user });
  const zoe = { company, site_id, customer_id };
  expect(await api.searchCustomer({ company, site_id })).toMatchObject({ id: customer_id, first_name: 'Zoe' });
  expect(await api.searchCustomerByPhone({ company, site_id, phone: user.phone })).toMatchObject({ id: customer_id });
  expect(await api.updateCustomer({ ...zoe, user: { verified_number: '0491570156' } })).toBe('INVALID_CUSTOMER_ACTION');
  await api.updateCustomer({ ...zoe, user: { verified_number: user.phone } });
  expect(await api.searchCustomerByVerifiedNumber({ company, phone: user.phone })).toMatchObject({ id: customer_id });
  await api.deleteCustomer(zoe);
  expect(await api.fetchCustomer(zoe)).toBe('REQUEST_FAILED');
});

test('only the signed-in person reaches a customer', async () => {
  signIn('sandbox-noah');
  expect(await api.fetchCustomer(mia)).toBe('REQUEST_FAILED');
  signIn('sandbox-mia');
  expect(await api.fetchCustomer(mia)).toMatchObject({ first_name: 'Mia' });
});

test('favourites, cards and addresses are kept', async () => {
  signIn('sandbox-mia');
  const favourites = async () => {
    const menu = await api.fetchCatalog(mia);
    if (menu === 'REQUEST_FAILED') throw new Error(menu);
    return menu.flatMap(({ products = [] }) => products.filter(({ favourite }) => favourite).map(({ id }) => id));
  };
  await api.addFavourite({ ...mia, product_id: ids.wings });
  expect(await favourites()).toContain(ids.wings);
  await api.removeFavourite({ ...mia, product_id: ids.wings });
  expect(await favourites()).not.toContain(ids.wings);

  const typed = { number: '4012 8888 8888 1881', expiry: '04 / 45', code: '123' };
  store.dispatch(setCompany((await records()).company));
  const card = await api.createCard({ ...mia, card_token: String(await fetchStripeToken(typed)), cardName: 'New' });
  if (card === 'REQUEST_FAILED') throw new Error(card);
  await api.updateCard({ ...mia, newCard: { source: card.id, default: true } });
  await api.deleteCard({ ...mia, card_token: 'card_visa' });
  expect((await miaNow()).cards).toMatchObject([
    { id: 'card_master', default: false },
    { last4: '1881', name: 'New', default: true },
  ]);
  expect(await api.fetchCards(mia)).toMatchObject({ cards: [{}, {}] });

  const address = { address: '1 King St, Newtown', latitude: -33.89, longitude: 151.18, place_id: 'p' };
  const saved = await api.saveAddress({ ...mia, address });
  if (saved === 'REQUEST_FAILED') throw new Error(saved);
  await api.updateAddress({ ...mia, address: { id: saved.id, name: 'Mum' } });
  await api.deleteAddress({ ...mia, address: { id: 1 } });
  expect((await miaNow()).addresses).toMatchObject([{ id: 2 }, { ...address, id: saved.id, name: 'Mum' }]);
});

test('an order is placed once, moves on, earns coins and is reviewed', async () => {
  signIn('sandbox-mia');
  const payload = sampleOrder({ loyalty_points: 200, credit: 5, total_price: 20.5 });
  const placed = await place(payload);
  expect(placed).toMatchObject({ ready_at: 'Tuesday, Mar 6th - 12:45pm', points_earned: 205 });
  expect(await place(payload)).toEqual(placed);
  expect(await miaNow()).toMatchObject({ loyalty_points: 2640, credit: '10.00' });
  const status = () => api.fetchOrderStatus({ company, order_id: placed.order_id });
  expect(await status()).toMatchObject({ status: 'PENDING' });
  await later(30);
  expect(await status()).toMatchObject({ status: 'PREPARING' });
  await later(300);
  expect(await status()).toMatchObject({ status: 'COMPLETED' });
  expect(await miaNow()).toMatchObject({ loyalty_points: 2845 });
  await api.sendReview({ company, order_id: placed.order_id, rating: 5, comment: 'Crisp' });
  const history = await api.fetchOrders(mia);
  expect(history.at(-1)).toMatchObject({ id: placed.order_id, order_status: 'COMPLETED' });
  expect((await records()).orders.at(-1)?.review).toEqual({ rating: 5, comment: 'Crisp' });
});

test('an order that asks for it is declined, and nothing is lost', async () => {
  signIn('sandbox-mia');
  const { order_id } = await place(sampleOrder({ notes: 'Please decline', loyalty_points: 500, total_price: 22.5 }));
  await later(10);
  expect(await api.fetchOrderStatus({ company, order_id })).toMatchObject({
    status: 'DECLINED',
    message: expect.any(String),
  });
  expect(await miaNow()).toMatchObject({ loyalty_points: 2840 });
});

test('an order whose reply is lost is there when it is sent again', async () => {
  signIn('sandbox-mia');
  await tell('misbehave', { path: 'orders.json', how: 'silent', times: 1 });
  expect(await api.placeOrder({ company, order: sampleOrder() })).toBe('error');
  const placed = await place(sampleOrder());
  expect((await records()).orders.at(-1)).toMatchObject({ idempotency_key: 'key', reply: placed });
  expect((await records()).orders.filter(({ idempotency_key }) => idempotency_key === 'key')).toHaveLength(1);
});

test.each([
  ['a code', { code: 'coins' }, { rewards: [{ type: 'points' }] }],
  ['a code for a promotion', { code: 'WELCOME' }, { rewards: [{ type: 'promotion', id: 'welcome' }] }],
  ['coins for credit', { promotion_id: 'coins-credit' }, { rewards: [{ type: 'credit' }] }],
  ['an unknown code', { code: 'NOPE' }, { errors: { code: 'INVALID_CODE' } }],
  ['an old code', { code: 'SUMMER' }, { errors: { code: 'CODE_EXPIRED' } }],
  [
    'a code for credit without an account',
    { code: 'CREDIT', customer_id: null },
    { errors: { code: 'AUTHENTICATION_REQUIRED' } },
  ],
])('redeeming %s', async (_case, redemption, result) => {
  signIn('sandbox-mia');
  expect(await api.redeemReward({ ...mia, ...redemption })).toMatchObject(result);
});

test('what a code opened stays open, and the code is used up', async () => {
  signIn('sandbox-mia');
  const offered = async (who: number | null, unlockedPromotions: string[] = []) => {
    const reply = await api.fetchPromotions({ company, customer_id: who, unlockedPromotions });
    return reply === 'REQUEST_FAILED' ? reply : reply.promotions.map(({ id }) => id);
  };
  expect(await offered(1)).not.toContain('welcome');
  await api.redeemReward({ ...mia, code: 'WELCOME' });
  expect(await offered(1)).toContain('welcome');
  expect(await api.redeemReward({ ...mia, code: 'WELCOME' })).toMatchObject({ errors: { code: 'CODE_CLAIMED' } });
  expect(await offered(null, ['welcome'])).toContain('welcome');
  expect(await offered(1, ['five-off'])).toContain('five-off');
});

test('a customer who checks in is served at the counter', async () => {
  signIn('sandbox-mia');
  expect(await api.checkIn(mia)).toBe(true);
  expect(await miaNow()).toMatchObject({ checked_in: true });
  expect(await api.getInStoreOrder(mia)).toEqual({});
  await later(8);
  const rungUp = await api.getInStoreOrder(mia);
  expect(rungUp).toMatchObject({ id: expect.any(Number), points_earned: 105, order: { total_price: '10.50' } });
  expect(await api.getInStoreOrder(mia)).toEqual(rungUp);
  expect(await api.getInStorePromotion({ ...mia, promotion_id: 'counter-pastry' })).toEqual({ id: 'counter-pastry' });
  expect(await miaNow()).toMatchObject({ loyalty_points: 2840 + 105 - 800 });
  expect(await api.getInStorePromotion({ ...mia, promotion_id: 'no-reward' })).toBe('REQUEST_FAILED');
  expect(await api.checkOut(mia)).toBe(true);
  expect(await miaNow()).toMatchObject({ checked_in: false });
});

test('a kiosk is registered and takes cards', async () => {
  const kiosk = await api.saveKiosk({ device_id: 'tablet', name: 'Door', site_id });
  if (kiosk === 'REQUEST_FAILED') throw new Error(kiosk);
  expect(await api.checkIfKioskExists(kiosk.id)).toEqual(kiosk);
  expect(await api.getKiosks()).toEqual({ kiosks: [kiosk] });
  const kioskId = kiosk.id;
  expect(await api.connectPaymentTerminal({ kioskId, readerId: 'R1' })).toMatchObject({ reader_id: 'R1' });
  expect(await api.getConnectionTokenForStripe({ kioskId, siteId: site_id, name: 'Door' })).toMatchObject({
    secret: expect.any(String),
  });
  expect(await api.getDynamicHomeForKiosk({ kioskId, siteId: site_id })).toMatchObject({
    sites: [{ home_screen: [{}] }],
  });
  const payment = { company_id: company, kiosk_id: kioskId, site_id, origin: 'kiosk', order_total: 12 } as const;
  expect(await api.getPaymentIntentForKiosk(payment)).toMatchObject({ client_secret: expect.any(String) });
});

test('forms, push tokens and crash reports arrive', async () => {
  const form = { company, form_id: 3, site_id, customer: {} as SupportFormSubmission['customer'] };
  expect(await api.getForms(company)).toContainEqual(expect.objectContaining({ id: 3, auth_required: false }));
  expect(await api.sendSupportForm({ ...form, inputs: [] })).toBe('REQUEST_FAILED');
  expect(await api.sendSupportForm({ ...form, inputs: [{ id: 'message', value: 'Hello' }] })).toBe('SUCCESS');
  await api.writeToCrashlog({ data: '== CRASH ==' });
  await api.updateFcmToken({ ...mia, email: null });
  while ((await records()).pushTokens.length === 0) await new Promise((resolve) => setTimeout(resolve, 10));
  expect(await records()).toMatchObject({
    support: [{ id: 3, client: { platform: 'web' } }],
    crashes: ['== CRASH =='],
    pushTokens: [{ fcm_token: 'sandbox-browser', customer_id: 1 }],
  });
});

test('a token is asked for, checked, and renewed when it has expired', async () => {
  const bearer = (token: string) =>
    fetch(`${sandbox.url}/v1/company.json`, { headers: { Authorization: `Bearer ${token}` } }).then((c) => c.json());
  signIn('sandbox-mia');
  const token = await api.resolveToken();
  expect(await bearer(token)).toMatchObject({ company: { id: company } });
  expect(await bearer(`${token}x`)).toMatchObject({ errors: { code: 'INVALID_TOKEN' } });
  await later(61 * 60);
  expect(await bearer(token)).toMatchObject({ errors: { code: 'EXPIRED_TOKEN' } });
  // The device's clock knows nothing of it.
  expect(await place(sampleOrder({ notes: 'once' }))).toMatchObject({ order_id: expect.any(Number) });
});

test('what staff change at a store counts for the next order', async () => {
  const store = (changes: object) => tell('records/sites/1', changes);
  const refusal = async () => {
    const reply: unknown = await place({ ...sampleOrder(), idempotency_key: String(Math.random()) });
    return (reply as { errors?: { code: string } }).errors?.code;
  };
  signIn('sandbox-mia');
  const changed = await api.checkIfShouldFetchMenu(company);
  expect(await refusal()).toBeUndefined();
  await store({ status: { pickup: { asap: false } } });
  expect(await refusal()).toBe('INVALID_TIME');
  await store({ status: { pickup: { asap: true } }, surcharges: [{ ...surcharge, amount: '10' }] });
  expect(await refusal()).toBe('INVALID_TOTAL');
  await store({ surcharges: [], hours: { special: { '6 March': { closed: true } } } });
  expect(await refusal()).toBe('INVALID_TIME');
  await store({ hours: { special: { '6 March': null } } });
  expect(await refusal()).toBeUndefined();
  await tell('price', { site: 1, dish: ids.margherita, more: 1 });
  expect(await refusal()).toBe('INVALID_ORDER_ITEM');
  expect(await api.checkIfShouldFetchMenu(company)).toBeGreaterThan(Number(changed));
});

test('an unknown path and a taken port say what is wrong', async () => {
  const token = await api.resolveToken();
  const reply = await fetch(`${sandbox.url}/v1/moon.json`, { headers: { Authorization: `Bearer ${token}` } });
  expect(await reply.json()).toMatchObject({ errors: { code: 'UNKNOWN_PATH' } });
  const { port } = new URL(sandbox.url);
  await expect(startSandbox({ port: Number(port) })).rejects.toThrow(`Port ${port} is taken`);
});

const failed = 'REQUEST_FAILED';
const errors = { errors: { code: 'REFUSED', detail: expect.any(String) } };
/** What an operation gives for `errors`, for {}, for what is no JSON, and for no reply. */
type Results = [errors: unknown, empty: unknown, unreadable: unknown, silence: unknown];
const whole: Results = [failed, {}, failed, failed];
const member: Results = [failed, undefined, failed, failed];
const done: Results = [failed, 'SUCCESS', failed, failed];
const kiosk: Results = [false, {}, failed, failed];
const list: Results = [failed, [], failed, failed];
const atTheCounter: Results = [false, true, false, false];
const unread: Results = ['a reply', 'a reply', 'a reply', 'error'];

const isReply = (result: unknown) => typeof result === 'object' && result !== null && 'status' in result;

type Operation = Exclude<keyof typeof api, 'resolveToken' | 'updateFcmToken'>;
const card_data = { number: '', cvn: '', exp_month: '', exp_year: '' };
const form = { company, form_id: 1, site_id, inputs: [], customer: {} as SupportFormSubmission['customer'] };
const kioskPayment = { company_id: 1, site_id, origin: 'kiosk', order_total: 1 } as const;

const operations: Record<Operation, [call: () => Promise<unknown>, results: Results]> = {
  // Without a reply it is asked for once more.
  getNewToken: [api.getNewToken, [failed, failed, failed, expect.objectContaining({ token: expect.any(String) })]],
  fetchCompany: [api.fetchCompany, member],
  fetchAppStatus: [() => api.fetchAppStatus(1), member],
  fetchTheme: [() => api.fetchTheme(1, null), [failed, failed, failed, failed]],
  getAlerts: [() => api.getAlerts(1), list],
  fetchSites: [() => api.fetchSites({ company }), member],
  checkIfShouldFetchMenu: [() => api.checkIfShouldFetchMenu(1), member],
  fetchCatalog: [() => api.fetchCatalog({ company }), member],
  fetchSystemTime: [() => api.fetchSystemTime(1), member],
  fetchUpSells: [() => api.fetchUpSells(1, null), list],
  fetchPromotions: [
    () => api.fetchPromotions(mia),
    [failed, { promotions: [], locked_promotions: [] }, failed, failed],
  ],
  getStatuses: [() => api.getStatuses({ company }), list],
  searchCustomer: [() => api.searchCustomer(mia), whole],
  searchCustomerByPhone: [() => api.searchCustomerByPhone({ ...mia, phone: '1' }), whole],
  searchCustomerByVerifiedNumber: [() => api.searchCustomerByVerifiedNumber({ company, phone: '1' }), whole],
  fetchCustomer: [() => api.fetchCustomer(mia), whole],
  createCustomer: [() => api.createCustomer({ company, site_id, user: {} }), member],
  updateCustomer: [() => api.updateCustomer({ ...mia, user: {} }), whole],
  deleteCustomer: [() => api.deleteCustomer(mia), whole],
  addFavourite: [() => api.addFavourite({ ...mia, product_id: 1 }), done],
  removeFavourite: [() => api.removeFavourite({ ...mia, product_id: 1 }), done],
  fetchNotifications: [() => api.fetchNotifications(mia), list],
  fetchCards: [() => api.fetchCards(mia), whole],
  createCard: [() => api.createCard({ ...mia, card_token: 'tok' }), whole],
  createEwayCard: [() => api.createEwayCard({ ...mia, card_data }), whole],
  updateCard: [() => api.updateCard({ ...mia, newCard: { source: 1 } }), whole],
  deleteCard: [() => api.deleteCard({ ...mia, card_token: 1 }), whole],
  saveAddress: [
    () => api.saveAddress({ ...mia, address: { address: '', latitude: 0, longitude: 0, place_id: '' } }),
    whole,
  ],
  updateAddress: [() => api.updateAddress({ ...mia, address: { id: 1 } }), whole],
  deleteAddress: [() => api.deleteAddress({ ...mia, address: { id: 1 } }), whole],
  placeOrder: [() => api.placeOrder({ company, order: sampleOrder() }), unread],
  fetchOrderStatus: [() => api.fetchOrderStatus({ company, order_id: 1 }), [errors, {}, undefined, undefined]],
  fetchOrders: [() => api.fetchOrders(mia), list],
  sendReview: [() => api.sendReview({ company, order_id: 1, rating: 1, comment: '' }), done],
  redeemReward: [() => api.redeemReward(mia), [errors, {}, failed, failed]],
  getInStoreOrder: [() => api.getInStoreOrder(mia), member],
  getInStorePromotion: [() => api.getInStorePromotion({ ...mia, promotion_id: 1 }), member],
  checkIn: [() => api.checkIn(mia), atTheCounter],
  checkOut: [() => api.checkOut(mia), atTheCounter],
  getPaypalUrl: [() => api.getPaypalUrl(1, 1, null), whole],
  getPaymentIntent: [() => api.getPaymentIntent(1, 1), whole],
  getPaymentIntentForKiosk: [() => api.getPaymentIntentForKiosk(kioskPayment), whole],
  getKiosks: [api.getKiosks, whole],
  saveKiosk: [() => api.saveKiosk({ device_id: '', name: '', site_id }), whole],
  checkIfKioskExists: [() => api.checkIfKioskExists(1), kiosk],
  connectPaymentTerminal: [() => api.connectPaymentTerminal({ kioskId: 1, readerId: '' }), kiosk],
  getConnectionTokenForStripe: [() => api.getConnectionTokenForStripe({ kioskId: 1, siteId: 1, name: '' }), kiosk],
  getDynamicHomeForKiosk: [() => api.getDynamicHomeForKiosk({ kioskId: 1, siteId: 1 }), kiosk],
  getForms: [() => api.getForms(1), list],
  sendSupportForm: [() => api.sendSupportForm(form), done],
  writeToCrashlog: [() => api.writeToCrashlog({ data: '' }), unread],
};

test.each(Object.entries(operations))(
  '%s copes with replies that it did not expect',
  async (_name, [call, results]) => {
    const [refused, empty, unreadable, silent] = results;
    for (const [how, expected] of Object.entries({ refused, empty, broken: unreadable, cut: unreadable, silent })) {
      await api.resolveToken();
      await tell('misbehave', { how, times: 1 });
      const result = await call();
      expect([how, isReply(result) ? 'a reply' : result]).toEqual([how, expected]);
      const { misbehaviour } = await present();
      expect(misbehaviour).toEqual([]);
    }
  },
);

test('without a token nothing is sent, and the next operation asks again', async () => {
  signIn('somebody-else');
  await tell('misbehave', { path: 'authorize', how: 'refused', times: 2 });
  expect(await api.resolveToken()).toBe(failed);
  expect(await api.writeToCrashlog({ data: 'still works' })).toMatchObject({ status: 200 });
  expect(await api.checkIn(mia)).toBe(false);
  expect(await api.fetchCompany()).toMatchObject({ id: company });
});
