import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import { burger, halves, line, shop } from '@/core/fixtures/shop';
import type { Company } from '@/core/model/company';
import type { ActiveOrder, OrderStatusReply } from '@/core/model/order';
import type { OrderType } from '@/core/model/order-type';
import { removeActiveOrder, setActiveOrder, setCompany, setSites, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { advertising } from '@/platform/advertising';
import { links } from '@/platform/links';
import * as live from '@/platform/live-database';
import { loadSheets } from '@/ui/sheet';
import { OrderConfirmed } from './order-confirmed';

jest.mock('@/platform/live-database');
jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));

const pickup: OrderType = { id: 1, name: 'Pickup', type: 'pickup', order_confirmation_screen: 'order_status' };
const tracked = {
  orderType: { ...pickup, type: 'delivery' },
  firebase_path: 'o/81',
  deliveryAddress: '1 Lane, Australia',
};

let fetchOrderStatus: jest.SpiedFunction<typeof api.fetchOrderStatus>;

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const shows = (text: string | RegExp) => screen.queryAllByText(text).length > 0;
const press = (name: string) => fireEvent.click(screen.getByLabelText(name));
const stored = () => store.getState().activeOrders;

async function open(reply: OrderStatusReply | undefined, more: Partial<ActiveOrder> = {}, modalMode = false) {
  const figures = { order: [line(burger), halves], totalOrderPrice: 37, storeName: 'Corner', paymentMethod: 'cash' };
  const order = { portal_id: 81, pos_id: 5, site_id: '1', orderType: pickup, ...figures, ...more } as ActiveOrder;
  store.dispatch(setActiveOrder(order));
  fetchOrderStatus.mockResolvedValue(reply);
  const page = render(
    <Provider store={store}>
      <OrderConfirmed order={order} modalMode={modalMode} close={() => page.unmount()} />
    </Provider>,
  );
  await pass(0);
}

async function nextReply(reply: OrderStatusReply | undefined) {
  fetchOrderStatus.mockResolvedValue(reply);
  await pass(15_000);
}

beforeAll(loadSheets);
beforeEach(() => {
  jest.useFakeTimers();
  fetchOrderStatus = jest.spyOn(api, 'fetchOrderStatus');
  jest.spyOn(api, 'fetchOrders').mockResolvedValue([]);
  store.dispatch(setCompany({ id: 9 } as Company));
  store.dispatch(setSites([shop().site]));
});
afterEach(() => jest.useRealTimers());

test('the card waits for the first reply, a long wait is explained, and no later one without a status wipes it', async () => {
  await open(undefined);
  expect(['Subtotal', 'Your order has been placed'].map(shows)).toEqual([false, false]);
  await nextReply(undefined);
  expect(['Subtotal', 'Your order has been placed'].map(shows)).toEqual([false, true]);
  await nextReply({});
  expect(['Confirming your order', 'Your order has been placed'].map(shows)).toEqual([true, false]);
  await nextReply({ status: 'READY', pos_order_id: 6 });
  await nextReply({});
  expect(['Your order is ready for collection', 'Order 6', 'Order #6'].map(shows)).toEqual([true, true, true]);
});

test.each<[OrderStatusReply['status'], string, number]>([
  ['READY', 'Track your order', 1],
  ['DECLINED', 'Order rejected', 0],
  ['COMPLETED', 'You earned 370 Tobbin Coins.', 0],
])('whoever leaves an order that is %s ends its poll, and forgets it once it is over', async (status, text, left) => {
  await open({ status }, { points_earned: 370 });
  expect(shows(text)).toBe(true);
  press('Close');
  await pass(60_000);
  expect(stored()).toHaveLength(left);
  expect(fetchOrderStatus).toHaveBeenCalledTimes(1);
});

test('the balance is fetched when the order’s coins are booked', async () => {
  const fetchCustomer = jest.spyOn(api, 'fetchCustomer').mockResolvedValue({ id: 1, loyalty_points: 100 });
  store.dispatch(setUser({ id: 1, loyalty_points: 100 }));
  await open({ status: 'READY' }, { points_earned: 370 });
  fetchCustomer.mockResolvedValue({ id: 1, loyalty_points: 470 });
  await nextReply({ status: 'COMPLETED' });
  expect(store.getState().user).toMatchObject({ loyalty_points: 470 });
  act(() => void store.dispatch(setUser(false)));
});

test('a receipt asks for nothing, and stays as it is when the store forgets its order', async () => {
  await open(undefined, { orderType: { ...pickup, order_confirmation_screen: 'receipt' }, status: 'COMPLETED' });
  act(() => void store.dispatch(removeActiveOrder(81)));
  await pass(60_000);
  expect([/^Thanks for ordering/, 'Subtotal', 'Leave a review'].map(shows)).toEqual([true, true, true]);
  expect(screen.queryByRole('alert')).toBeNull();
  expect(fetchOrderStatus).not.toHaveBeenCalled();
});

test('an order whose store has left the list since is followed by the name and address that it holds', async () => {
  store.dispatch(setSites([]));
  await open({ status: 'PREPARING' }, { storeAddress: '1 Quay Street, Sydney' });
  expect(['Pickup from Corner', '1 Quay Street, Sydney', 'Subtotal'].map(shows)).toEqual([true, true, true]);
});

test('only an order that was just placed is reported', async () => {
  const logPurchase = jest.spyOn(advertising, 'logPurchase');
  await open({});
  press('Close');
  await open({}, {}, true);
  await nextReply({ status: 'READY' });
  const report = { fb_content_id: '["11"]', fb_num_items: 2, order_type: 'Pickup', payment_method: 'cash' };
  expect(logPurchase.mock.calls).toEqual([[37, 'AUD', expect.objectContaining(report)]]);
});

test('a review that fails keeps its words for another try', async () => {
  const sendReview = jest.spyOn(api, 'sendReview').mockResolvedValueOnce('REQUEST_FAILED').mockResolvedValue('SUCCESS');
  await open({ status: 'COMPLETED' });
  press('Leave a review');
  await pass(500);
  for (const name of ['1 star', '1 star', 'Send your review', '4 stars']) press(name);
  fireEvent.change(screen.getByLabelText('Comments'), { target: { value: 'Good' } });
  for (const isRefused of [true, false]) {
    press('Send your review');
    press('Send your review');
    await pass(1000);
    expect([/^Something went wrong/, 'Thank you for your feedback'].map(shows)).toEqual([isRefused, !isRefused]);
  }
  expect(sendReview.mock.calls).toEqual(Array(2).fill([{ company: 9, order_id: 81, rating: 4, comment: 'Good' }]));
  expect(stored()).toMatchObject([{ reviewed: true }]);
});

test('Back leaves the page with its review sheet', async () => {
  await open({ status: 'COMPLETED' });
  expect(screen.getAllByText(/^order complete/i)).toHaveLength(1);
  press('Leave a review');
  await pass(500);
  act(() => void dispatchEvent(new PopStateEvent('popstate', { state: 0 })));
  expect([shows('Order complete!'), stored()]).toEqual([false, []]);
});

test('a delivery partner’s page can be opened in a tab, since some show nothing in a frame', async () => {
  const openLink = jest.spyOn(links, 'open').mockResolvedValue();
  await open({ status: 'DELIVERING' }, { ...tracked, order_tracking_url: 'https://partner.test/81' });
  press('Open in a new tab');
  await pass(0);
  expect(openLink).toHaveBeenCalledWith('https://partner.test/81');
});

describe('a tracked delivery', () => {
  const listeners = new Map<string, (value: unknown) => void>();
  const tell = (record: object) =>
    act(() => {
      for (const [child, value] of Object.entries(record)) listeners.get(`o/81/${child}`)?.(value);
    });
  const driving = { driver_coords: { lat: '-33.9', lng: 151.2 }, bearing: 90, status: 'tracking' };
  const showsDriver = () => screen.queryByLabelText('Your driver on the map') !== null;

  function database(customer_map_enabled: unknown) {
    const record = { customer_map_enabled, address_coords: { latitude: -33.8, longitude: 151.2 } };
    jest.spyOn(live, 'connectLiveDatabase').mockResolvedValue({
      once: async (path) => record[path.replace('o/81/', '') as keyof typeof record] ?? null,
      on: (path, listener) => {
        listeners.set(path, listener);
        return () => listeners.delete(path);
      },
    });
  }

  test('shows its driver in the place of the receipt, until they arrive', async () => {
    database(true);
    await open({ status: 'READY' }, tracked);
    tell({ ...driving, status: 'pending' });
    expect([showsDriver(), shows('Delivering to 1 Lane')]).toEqual([false, true]);
    tell({ driver_coords: null, status: 'nearby' });
    expect([showsDriver(), shows('Subtotal')]).toEqual([true, false]);
    tell({ status: 'completed' });
    expect([showsDriver(), shows('Your order has arrived')]).toEqual([false, true]);
    press('Close');
    expect(listeners.size).toBe(0);
  });

  test('shows no driver once the order is over, whatever their record says', async () => {
    database(true);
    await open({ status: 'READY' }, tracked);
    tell(driving);
    await nextReply({ status: 'DECLINED' });
    expect([showsDriver(), shows('Subtotal')]).toEqual([false, true]);
  });

  test('shows no driver where the map is switched off', async () => {
    database('true');
    await open({ status: 'READY' }, tracked);
    tell(driving);
    expect(showsDriver()).toBe(false);
  });

  test('is not listened to after its page has gone', async () => {
    let answer = (_: boolean) => {};
    database(new Promise((resolve) => (answer = resolve)));
    await open({ status: 'READY' }, tracked);
    press('Close');
    answer(true);
    await pass(0);
    expect(listeners.size).toBe(0);
  });
});
