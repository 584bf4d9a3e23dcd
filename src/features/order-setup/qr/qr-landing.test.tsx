import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import { setOrderOptions, storeSite } from '@/core/catalogue/site';
import type { Company } from '@/core/model/company';
import type { Category } from '@/core/model/menu';
import type { OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import type { QrLandingProps } from '@/core/navigation/scenes';
import { enterOrderSession } from '@/core/setup/order-session';
import * as actions from '@/core/state/actions';
import { store } from '@/core/state/store';
import { loadSheets } from '@/ui/sheet';
import { QRLanding } from './qr-landing';

const pickup: OrderType = { id: 1, type: 'pickup' };
const data = [
  { id: 5, name: 'Table', type: 'text' },
  { id: 6, name: 'Cutlery', type: 'checkbox' },
];
const dineIn: OrderType = { id: 3, type: 'pickup', collect_data: true, data };
const delivery: OrderType = { ...dineIn, id: 2, type: 'delivery' };
const site = (id: number) =>
  ({ id, timezone: 'UTC', hours: { special: { [id]: {} } }, order_types: [pickup, dineIn, delivery] }) as Site;
const [here, there] = [site(1), site(2)];

const close = jest.fn();
const table = { id: '5', value: '12' };
const show = (link: Partial<QrLandingProps> = {}) =>
  render(
    <Provider store={store}>
      <QRLanding image="" description="" site_id="2" orderTypeId="3" data={[table]} close={close} {...link} />
    </Provider>,
  );
const start = () => screen.getByRole('button', { name: 'Start Order' });
const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
let bringMenu: (menu: Category[]) => void;

beforeAll(loadSheets);
beforeEach(() => {
  jest.useFakeTimers();
  close.mockClear();
  jest.spyOn(api, 'fetchSystemTime').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'fetchCatalog').mockReturnValue(new Promise((resolve) => (bringMenu = resolve)));
  store.dispatch(actions.setCompany({ id: 1, name: 'Tobbin' } as Company));
  store.dispatch(actions.updateTheme({ config: { order_session_timeout: 30 } }));
  store.dispatch(actions.setSites([here, there]));
  store.dispatch(actions.setShowMenu(false));
  store.dispatch(actions.setUserSelectedLocalStore(false));
  store.dispatch(actions.setOrderTypeData({ 1: [] }));
  storeSite(here, pickup);
});
afterEach(() => jest.useRealTimers());

test('site, type and table are stored at once, and a late menu undoes nothing that was chosen since', async () => {
  show();
  fireEvent.click(start());
  expect(store.getState()).toMatchObject({
    selectedStore: '2',
    openingHours: there.hours,
    userSelectedLocalStore: true,
    customerOrderOptions: { orderType: dineIn, fromQrLanding: true },
    loader: { show: true },
  });
  expect(store.getState().orderTypeData).toEqual({
    3: [expect.objectContaining({ id: 5, value: '12' }), expect.objectContaining({ id: 6, value: false })],
  });
  // The menu doesn't ask for type and site again.
  expect(enterOrderSession()).toBe(false);

  await wait(2300);
  expect(close).toHaveBeenCalledTimes(1);
  expect(store.getState().showMenu).toBe(true);

  act(() => setOrderOptions({ orderType: pickup }));
  const menu = [{ id: 9, name: 'Pizza', sites: [] }];
  await act(async () => bringMenu(menu));
  expect(store.getState()).toMatchObject({
    menu,
    customerOrderOptions: { orderType: pickup },
    loader: { show: false },
  });
});

test('at the selected site nothing is fetched, and it counts as settled', () => {
  show({ site_id: '1' });
  fireEvent.click(start());
  expect(api.fetchCatalog).not.toHaveBeenCalled();
  expect(store.getState()).toMatchObject({ userSelectedLocalStore: true, customerOrderOptions: { orderType: dineIn } });
});

test('cancelling stores nothing', async () => {
  show();
  const before = store.getState();
  fireEvent.click(screen.getByRole('button', { name: 'Cancel' }));
  await wait(3000);
  expect(close).toHaveBeenCalledTimes(1);
  expect(store.getState()).toBe(before);
});

test.each([
  ['an input is empty', { data: [{ id: '5', value: ' ' }, table] }],
  ['it is a delivery', { orderTypeId: '2' }],
])("the order can't be started where %s", (_case, link) => {
  show(link);
  expect(start().getAttribute('aria-disabled')).toBe('true');
});

test('a tick box that the link has filled is ticked, and a tap clears it', () => {
  show({ data: [table, { id: '6', value: 'yes' }] });
  fireEvent.click(screen.getByRole('checkbox', { checked: true }));
  expect(screen.getByRole('checkbox').getAttribute('aria-checked')).toBe('false');
});
