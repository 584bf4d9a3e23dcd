import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import type { ActiveOrder, OrderStatusReply } from '@/core/model/order';
import { removeActiveOrder, setActiveOrder, setCompany } from '@/core/state/actions';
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
  ['the end of a receipt', 'receipt', { status: 'DECLINED' }, null],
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
