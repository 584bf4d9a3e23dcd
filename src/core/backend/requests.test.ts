/** @jest-environment node */
import type { OrderPayload } from '@/core/model/order';
import type { OrderType } from '@/core/model/order-type';
import type { CustomerOrderOptions } from '@/core/state/app-state';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';
import { device } from '@/platform/device';
import { settings } from '@/platform/settings';
import { api } from '.';
import { serverTime } from './server-time';

jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));
jest.mock('@/platform/auth', () => ({ auth: { currentUser: () => null } }));

const signIn = (id: string | null) => {
  auth.currentUser = () => (id ? ({ id } as AuthUser) : null);
};

type Sent = { address: string; method?: string; headers: Record<string, string>; body?: Record<string, unknown> };

let sent: Sent[];
let reply: unknown;
/** Answers instead for requests that carry this token, after what happens meanwhile. */
let refusal: { of: string; status: number; code: string; meanwhile?: () => void } | undefined;
const tokenRequests = () => sent.filter(({ address }) => address === '/authorize.json');
const now = Date.parse('2040-03-06T12:30:00Z');
const expiry = now / 1000 + 60;

beforeEach(async () => {
  signIn(null);
  refusal = undefined;
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(Date, 'now').mockReturnValue(now);
  reply = { customer_id: 1 };
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, { method, headers, body } = {}) => {
    const address = String(url).slice(settings.PLENWICK_API_URL.length);
    const isToken = address === '/authorize.json';
    const request: Sent = { address, headers: headers as Sent['headers'] };
    if (method !== 'GET') request.method = method;
    if (body) request.body = JSON.parse(String(body));
    sent.push(request);
    const token = `${request.body?.firebase_id ?? 'guest'} ${tokenRequests().length}`;
    if (isToken) return Response.json({ token, expires_at: expiry });
    if (request.headers.Authorization !== `Bearer ${refusal?.of}`) return Response.json(reply);
    refusal?.meanwhile?.();
    return Response.json({ errors: { code: refusal?.code } }, { status: refusal?.status });
  });
  sent = [];
  // A new customer needs a new token, so that each test begins without one.
  await api.createCustomer({ company: 1, site_id: null, user: {} });
  sent = [];
});

const options = (orderType: Partial<OrderType>, latitude = -33.9): CustomerOrderOptions => ({
  orderType: orderType as OrderType,
  selectedDeliveryDetails: { place_id: 'p/1', address: '1 King St', coords: { lat: latitude, lng: 151.2 } } as never,
});
const version = `version=${device.appVersion}`;
const delivery = 'place_id=p%2F1';
const place = 'longitude=151.2&address=1%20King%20St';
const company = 1;
const ada = { company, customer_id: 5 };

test.each<[string, () => Promise<unknown>, Partial<Sent>]>([
  [
    'sites for pickup',
    () => api.fetchSites({ company, orderOptions: options({ type: 'pickup' }) }),
    { address: `company/1/sites.json?${version}` },
  ],
  [
    'sites for a delivery',
    () => api.fetchSites({ ...ada, siteId: '3', orderOptions: options({ type: 'other', based_on: 'delivery' }) }),
    {
      address: `company/1/sites.json?${version}&${delivery}&integration_site_id=3&latitude=-33.9&${place}&customer_id=5`,
    },
  ],
  [
    'sites for the checkout, on the equator',
    () => api.fetchSites({ company, siteId: 3, source: 'checkout', orderOptions: options({ type: 'delivery' }, 0) }),
    { address: `company/1/sites.json?${version}&${delivery}&site_id=3&${place}` },
  ],
  [
    'sites without an estimate',
    () => api.fetchSites({ company, ignoreUber: true, orderOptions: options({ type: 'delivery' }) }),
    { address: `company/1/sites.json?${version}` },
  ],
  [
    'the menu for a guest',
    () => api.fetchCatalog({ company, customer_id: null, site_id: '5' }),
    { address: 'company/1/catalog.json?site_id=5' },
  ],
  [
    'upsells for a guest',
    () => api.fetchUpSells(1, null),
    { address: `company/1/upsells.json?${version}&customer_id=null` },
  ],
  [
    'promotions',
    () => api.fetchPromotions({ ...ada, unlockedPromotions: [12, 40] }),
    { address: `company/1/promotions.json?customer_id=5&${version}&ids=12%2C40` },
  ],
  [
    'promotions for a guest',
    () => api.fetchPromotions({ company, customer_id: null }),
    { address: `company/1/promotions.json?customer_id=null&${version}` },
  ],
  [
    'statuses for a guest',
    () => api.getStatuses({ company, customer_id: null }),
    { address: 'company/1/statuses.json' },
  ],
  [
    'whoever is signed in',
    () => api.searchCustomer({ company, site_id: '3' }),
    { address: 'company/1/customer.json?site_id=3&firebase_id=' },
  ],
  [
    'a favourite gone',
    () => api.removeFavourite({ ...ada, product_id: 9 }),
    { method: 'DELETE', address: 'company/1/customer/5/favourite.json', body: { product_id: 9 } },
  ],
  [
    'a card without a name',
    () => api.createCard({ ...ada, card_token: 'tok', cardName: '' }),
    { method: 'POST', address: 'company/1/customer/5/cards.json', body: { source: 'tok', name: null } },
  ],
  [
    'an address gone',
    () => api.deleteAddress({ ...ada, address: { id: 2, name: 'Home' } as { id: number } }),
    { method: 'DELETE', address: 'company/1/customer/5/addresses.json', body: { id: 2 } },
  ],
  [
    'a reward',
    () => api.redeemReward({ company, customer_id: null, promotion_id: 7 }),
    { method: 'POST', address: 'company/1/redeem.json', body: { customer_id: null, code: null, id: 7 } },
  ],
  [
    'a guest’s orders',
    () => api.fetchOrders({ company, customer_id: null }),
    { address: 'company/1/customer/null/orders.json' },
  ],
  [
    'a card reader of no known type',
    () => api.connectPaymentTerminal({ kioskId: 4, readerId: 'R 1' }),
    { method: 'POST', address: 'kiosks/4/terminals.json', body: { reader_id: 'R 1' } },
  ],
  [
    'a kiosk’s home screen',
    () => api.getDynamicHomeForKiosk({ kioskId: 4, siteId: '3' }),
    { address: 'sites.json?kiosk_id=4&site_id=3&version=1.0.3' },
  ],
])('the request for %s', async (_name, ask, expected) => {
  await ask();
  const { headers, ...request } = sent.at(-1) as Sent;
  expect(request).toEqual(expected);
  expect(headers).toMatchObject({ Authorization: 'Bearer guest 1', 'App-Build-Version': settings.APP_BUILD_VERSION });
});

const bearer = async () => {
  await api.fetchCompany();
  return sent.at(-1)?.headers.Authorization;
};

test('a token serves one person, until shortly before its end by the server’s clock', async () => {
  signIn('ada');
  expect([await bearer(), await bearer()]).toEqual(['Bearer ada 1', 'Bearer ada 1']);
  signIn('ben');
  expect(await bearer()).toBe('Bearer ben 2');
  serverTime.set(expiry - 31);
  expect(await bearer()).toBe('Bearer ben 2');
  serverTime.set(expiry - 29);
  expect(await bearer()).toBe('Bearer ben 3');
  serverTime.set(now / 1000);
});

test.each([
  [401, 'ANY'],
  [200, 'EXPIRED_TOKEN'],
  [400, 'INVALID_TOKEN'],
])('a request whose token is refused with %s %s goes out once more, as it was', async (status, code) => {
  signIn('ada');
  refusal = { of: 'ada 1', status, code };
  const order = { idempotency_key: 'k' } as OrderPayload;
  const placed = await api.placeOrder({ company, order });
  expect(placed !== 'error' && (await placed.json())).toEqual(reply);
  const tries = sent.filter(({ address }) => address === 'company/1/orders.json');
  expect(tries.map(({ headers }) => headers.Authorization)).toEqual(['Bearer ada 1', 'Bearer ada 2']);
  expect(tries[1].body).toEqual(tries[0].body);
});

test('it does not go out again for somebody else, nor with a token that was not its own', async () => {
  signIn('ada');
  refusal = { of: 'ada 1', status: 401, code: 'EXPIRED_TOKEN', meanwhile: () => signIn('ben') };
  expect(await api.deleteCustomer(ada)).toBe('REQUEST_FAILED');
  await api.checkOut({ ...ada, site_id: null, accessToken: 'ada 1' });
  expect(sent.filter(({ address }) => address !== '/authorize.json')).toHaveLength(2);
});

test('a token that arrives after another person signed in does not serve that one', async () => {
  signIn('ada');
  const early = api.fetchCompany();
  signIn('ben');
  await early;
  await api.fetchCompany();
  expect(sent.at(-1)?.headers.Authorization).toBe('Bearer ben 2');
});

test.each([
  ['is asked for once more', 0, 1],
  ['is given up, with the order that waits for it, where the phone has slept meanwhile', 3 * 60 * 60_000, 0],
])('a token whose request met a connection that has gone %s', async (_case, slept, orders) => {
  signIn('ada');
  jest.mocked(fetch).mockImplementationOnce(async () => {
    jest.mocked(Date.now).mockReturnValue(now + slept);
    throw new TypeError('Network request failed');
  });
  await api.placeOrder({ company, order: {} as OrderPayload });
  expect(sent.filter(({ address }) => address === 'company/1/orders.json')).toHaveLength(orders);
});

test('null is no reply, and a bare value is one', async () => {
  reply = null;
  expect(await api.redeemReward(ada)).toBe('REQUEST_FAILED');
  expect(await api.fetchOrderStatus({ company, order_id: 1 })).toBeUndefined();
  expect(await api.fetchAppStatus(company)).toBeNull();
  reply = true;
  expect(await api.deleteCustomer(ada)).toBe(true);
});

test.each<[string, () => Promise<unknown>, unknown]>([
  ['promotions', () => api.fetchPromotions(ada), { promotions: [], locked_promotions: [] }],
  ['upsells', () => api.fetchUpSells(company, 5), []],
  ['alerts', () => api.getAlerts(company), []],
  ['statuses', () => api.getStatuses(ada), []],
  ['orders', () => api.fetchOrders(ada), []],
  ['messages', () => api.fetchNotifications({ ...ada, site_id: null }), []],
  ['forms', () => api.getForms(company), []],
])('a brand without %s may send null for them', async (list, ask, none) => {
  reply = { [list]: null };
  expect(await ask()).toEqual(none);
});

test('without its stores or its menu, a reply is none', async () => {
  reply = { sites: null, catalog: null };
  expect(await api.fetchSites({ company })).toBeNull();
  expect(await api.fetchCatalog({ company })).toBeNull();
});
