import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { ActiveOrder, OrderHistoryEntry, OrderStatusReply } from '@/core/model/order';
import type { Promotion } from '@/core/model/promotion';
import { removeActiveOrder, setActiveOrder, setCompany, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { followActiveOrders } from './active-orders';

const order = (screen?: string) =>
  ({
    portal_id: 81,
    pos_id: 5,
    status: 'ACCEPTED',
    orderType: { id: 1, type: 'pickup', order_confirmation_screen: screen },
  }) as ActiveOrder;

let fetchOrderStatus: jest.SpiedFunction<typeof api.fetchOrderStatus>;
let stop: () => void;

beforeEach(() => {
  jest.useFakeTimers();
  fetchOrderStatus = jest.spyOn(api, 'fetchOrderStatus').mockResolvedValue(undefined);
  store.dispatch(setCompany({ id: 9 } as Company));
  stop = followActiveOrders();
});
afterEach(() => {
  stop();
  jest.useRealTimers();
});

test.each<[string, string | undefined, OrderStatusReply | undefined, Partial<ActiveOrder> | null]>([
  ['a new status', undefined, { status: 'READY', pos_order_id: 6 }, { status: 'READY', pos_id: 6 }],
  ['no reply', undefined, undefined, { status: 'ACCEPTED', pos_id: 5 }],
  ['a reply without a status', undefined, { pos_order_id: 6 }, { status: 'ACCEPTED', pos_id: 5 }],
  ['the end of a receipt', 'receipt', { status: 'COMPLETED' }, null],
  ['a refusal after a receipt', 'receipt', { status: 'DECLINED' }, { status: 'DECLINED' }],
  ['the end without any screen', undefined, { status: 'COMPLETED' }, null],
  [
    'a refusal on the status page',
    'order_status',
    { status: 'DECLINED', title: 'Sorry' },
    { status: 'DECLINED', rejectedTitle: 'Sorry' },
  ],
])('%s', async (_case, screen, reply, expected) => {
  store.dispatch(setActiveOrder(order(screen)));
  fetchOrderStatus.mockResolvedValue(reply);
  await jest.advanceTimersByTimeAsync(200);
  expect(fetchOrderStatus).toHaveBeenCalledWith({ company: 9, order_id: 81 });
  expect(store.getState().activeOrders).toMatchObject(expected ? [expected] : []);
});

test('the order of a customer who has signed out goes at its end', async () => {
  store.dispatch(setActiveOrder({ ...order('order_status'), leftBy: 5 }));
  fetchOrderStatus.mockResolvedValue({ status: 'COMPLETED' });
  await jest.advanceTimersByTimeAsync(200);
  expect(store.getState().activeOrders).toEqual([]);
});

test('an order that ends joins the past ones, once', async () => {
  const entry = { id: 81, order_status: 'completed' } as OrderHistoryEntry;
  const fetchOrders = jest.spyOn(api, 'fetchOrders').mockResolvedValue([entry]);
  store.dispatch(setUser({ id: 7 }));
  store.dispatch(setActiveOrder(order('order_status')));
  await jest.advanceTimersByTimeAsync(200);
  expect(fetchOrders).not.toHaveBeenCalled();
  fetchOrderStatus.mockResolvedValue({ status: 'COMPLETED' });
  await jest.advanceTimersByTimeAsync(60_000);
  expect(fetchOrders).toHaveBeenCalledTimes(1);
  expect(store.getState().orderHistory).toEqual([entry]);
  store.dispatch(setUser(false));
});

test('the coins and deals of a declined order are the customer’s again, wherever they are in the app', async () => {
  jest.spyOn(api, 'fetchOrders').mockResolvedValue([]);
  jest.spyOn(api, 'fetchCustomer').mockResolvedValue({ id: 7, loyalty_points: 300 });
  const promotions = [{ id: 'once', claimed: false } as Promotion];
  jest.spyOn(api, 'fetchPromotions').mockResolvedValue({ promotions, locked_promotions: [] });
  store.dispatch(setUser({ id: 7, loyalty_points: 0 }));
  store.dispatch(setActiveOrder(order('order_status')));
  fetchOrderStatus.mockResolvedValue({ status: 'DECLINED' });
  await jest.advanceTimersByTimeAsync(200);
  expect(store.getState()).toMatchObject({ user: { loyalty_points: 300 }, promotions });
  store.dispatch(setUser(false));
});

test('what is over is asked about no more', async () => {
  store.dispatch(setActiveOrder(order('order_status')));
  fetchOrderStatus.mockResolvedValue({ status: 'COMPLETED' });
  await jest.advanceTimersByTimeAsync(60_000);
  expect(fetchOrderStatus).toHaveBeenCalledTimes(1);
});

test('a late reply brings no order back, and the same news change nothing', async () => {
  store.dispatch(setActiveOrder(order()));
  fetchOrderStatus.mockResolvedValue({ status: 'PREPARING' });
  await jest.advanceTimersByTimeAsync(200);
  const known = store.getState().activeOrders;
  await jest.advanceTimersByTimeAsync(20_000);
  expect(fetchOrderStatus).toHaveBeenCalledTimes(2);
  expect(store.getState().activeOrders).toBe(known);

  fetchOrderStatus.mockImplementation(async () => {
    store.dispatch(removeActiveOrder(81));
    return { status: 'READY' };
  });
  await jest.advanceTimersByTimeAsync(20_000);
  expect(fetchOrderStatus).toHaveBeenCalledTimes(3);
  expect(store.getState().activeOrders).toEqual([]);
});

test('two screens share one poll, which ends with the last of them', async () => {
  store.dispatch(setActiveOrder(order()));
  const stopSecond = followActiveOrders();
  await jest.advanceTimersByTimeAsync(200);
  expect(fetchOrderStatus).toHaveBeenCalledTimes(1);
  stop();
  stop();
  await jest.advanceTimersByTimeAsync(20_000);
  expect(fetchOrderStatus).toHaveBeenCalledTimes(2);
  stopSecond();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(fetchOrderStatus).toHaveBeenCalledTimes(2);
});

test('a quicker follower is served at once and sets the pace for as long as it follows', async () => {
  store.dispatch(setActiveOrder(order('order_status')));
  await jest.advanceTimersByTimeAsync(5000);
  fetchOrderStatus.mockClear();
  const stopPage = followActiveOrders({ every: 15_000, after: 0 });
  await jest.advanceTimersByTimeAsync(0);
  expect(fetchOrderStatus).toHaveBeenCalledTimes(1);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(fetchOrderStatus).toHaveBeenCalledTimes(5);
  stopPage();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(fetchOrderStatus).toHaveBeenCalledTimes(8);
});

test('on a line slower than the poll replies count, but not one that was overtaken', async () => {
  store.dispatch(setActiveOrder(order('order_status')));
  const replies: ((reply: OrderStatusReply) => void)[] = [];
  fetchOrderStatus.mockImplementation(() => new Promise((resolve) => replies.push(resolve)));
  await jest.advanceTimersByTimeAsync(61_000);
  const statusAfter = async (request: number, reply: OrderStatusReply) => {
    replies[request](reply);
    await jest.advanceTimersByTimeAsync(0);
    return store.getState().activeOrders[0].status;
  };
  expect(await statusAfter(3, {})).toBe('ACCEPTED');
  expect(await statusAfter(0, { status: 'PREPARING' })).toBe('PREPARING');
  expect(await statusAfter(2, { status: 'READY' })).toBe('READY');
  expect(await statusAfter(1, { status: 'PREPARING' })).toBe('READY');
});
