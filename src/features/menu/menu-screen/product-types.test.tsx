import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import type { CartLine } from '@/core/model/cart';
import type { Company } from '@/core/model/company';
import type { Category } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { enterOrderSession } from '@/core/setup/order-session';
import {
  filterOrderItems,
  saveMenu,
  setCompany,
  setLoader,
  setOrderSessionTimestamp,
  setSelectedStore,
  setShowMenu,
  setSites,
  setWalkthrough,
  updateKioskData,
  updateOrderItems,
  updateTheme,
} from '@/core/state/actions';
import { store } from '@/core/state/store';
import type { CategoryListProps } from '@/features/menu/category-list/category-list';
import { type MenuHostProps, ProductTypes } from './product-types';

const mockDraw = jest.fn();
jest.mock('@/features/menu/category-list/category-list', () => {
  const { memo } = jest.requireActual('react');
  return {
    CategoryList: memo(({ categories, onRefresh }: CategoryListProps) => {
      mockDraw();
      return (
        <>
          <p>{categories.map(({ name }) => name).join(', ')}</p>
          <button type="button" onClick={onRefresh}>
            Pull
          </button>
        </>
      );
    }),
  };
});

const sites = [{ id: 3, available: true }];
const category = (id: number, name: string) =>
  ({
    id,
    name,
    sites,
    products: [{ id: id * 10, name: '', category_id: id, sites, variations: [{ id: 1, name: '', sites }] }],
  }) as Category;
const newtown = { id: 3, name: 'Newtown', timezone: 'Australia/Sydney', order_types: [{ id: 1, type: 'pickup' }] };

const [pizza, coffee] = [10, 11].map((id) => [{ id, quantity: 1 }] as unknown as CartLine);

let fetchSystemTime: jest.SpiedFunction<typeof api.fetchSystemTime>;

beforeEach(() => {
  fetchSystemTime = jest.spyOn(api, 'fetchSystemTime').mockResolvedValue(1_780_000_000);
  jest.spyOn(api, 'checkIfShouldFetchMenu').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'fetchCatalog').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'fetchSites').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'fetchTheme').mockResolvedValue('REQUEST_FAILED');
  mockDraw.mockClear();
  store.dispatch(setCompany({ id: 9 } as Company));
  store.dispatch(setSites([newtown as Site]));
  store.dispatch(setSelectedStore(3));
  store.dispatch(saveMenu([category(1, 'Pizza'), category(2, 'Burgers')]));
  store.dispatch(setShowMenu(false));
  store.dispatch(setLoader({ show: false }));
  store.dispatch(updateKioskData({ enabled: false }));
  store.dispatch(setWalkthrough('mainCategoryTabs'));
  store.dispatch(setWalkthrough('checkout_button'));
});

const themeMenu = (menu: object) => store.dispatch(updateTheme({ config: { menu, order_session_timeout: 30 } }));
const menu = (props: MenuHostProps = {}) => (
  <Provider store={store}>
    <ProductTypes {...props} />
  </Provider>
);
const show = async (props?: MenuHostProps) => {
  const shown = render(menu(props));
  await act(async () => {});
  return shown;
};
const change = (...actions: ReturnType<typeof saveMenu>[]) =>
  act(async () => {
    for (const action of actions) store.dispatch(action);
  });

test('as a sheet it waits unseen, comes when asked and goes with Escape', async () => {
  themeMenu({});
  await show();
  expect(screen.queryByRole('dialog', { name: 'Menu' })).toBeNull();
  await change(setShowMenu(true));
  expect(screen.getByRole('dialog', { name: 'Menu' }).textContent).toContain('Pizza, Burgers');
  fireEvent.keyDown(document, { key: 'Escape' });
  expect(store.getState().showMenu).toBe(false);
  expect(screen.queryByRole('dialog', { name: 'Menu' })).toBeNull();
});

test('the chosen main category stays chosen, and what is not of the menu draws no list', async () => {
  themeMenu({ show_tab_menu: true, enable_category_tabs: true, enable_subcategory_tabs: true });
  await show();
  const list = () => screen.getByRole('button', { name: 'Pull' }).previousSibling?.textContent;
  expect(list()).toBe('Pizza');
  fireEvent.click(screen.getByRole('tab', { name: 'Burgers' }));
  expect(list()).toBe('Burgers');
  const drawn = mockDraw.mock.calls.length;
  await change(updateOrderItems([{ id: 1, quantity: 1 }] as unknown as CartLine), setWalkthrough('another'));
  expect(list()).toBe('Burgers');
  expect(mockDraw).toHaveBeenCalledTimes(drawn);
});

test('a new theme dresses the tabs that are in view', async () => {
  const tabs = { show_tab_menu: true, enable_category_tabs: true };
  themeMenu(tabs);
  await show();
  expect(screen.getAllByRole('tab')).toHaveLength(2);
  await act(async () => void themeMenu({ ...tabs, hidden_category_tabs: ['1'] }));
  expect(screen.getAllByRole('tab').map(({ textContent }) => textContent)).toEqual(['Burgers']);
  await act(async () => void themeMenu({ ...tabs, enable_category_tabs: false }));
  expect(screen.queryAllByRole('tab')).toEqual([]);
});

test('a new order begins with its type, which is asked once', async () => {
  themeMenu({ show_tab_menu: true });
  store.dispatch(setOrderSessionTimestamp(null));
  const ask = jest.spyOn(navigation, 'ask').mockResolvedValue(undefined);
  const { rerender } = await show({ isActive: false });
  expect(ask).not.toHaveBeenCalled();
  for (const isActive of [true, false, true]) await act(async () => rerender(menu({ isActive })));
  expect(ask.mock.calls).toEqual([['orderType', { newOrder: true }]]);
});

test.each([
  ['a dish', updateOrderItems(pizza)],
  ['a past order in the place of the cart', filterOrderItems([pizza])],
])('%s goes on with the order session, however long ago the menu was entered', async (_case, add) => {
  themeMenu({ show_tab_menu: true });
  const minute = 60_000;
  store.dispatch(setOrderSessionTimestamp(new Date(Date.now() - 20 * minute)));
  store.dispatch(filterOrderItems([coffee, coffee]));
  await show();
  await change(add);
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 11 * minute);
  expect(enterOrderSession()).toBe(false);
  expect(store.getState().orderItems).toContain(pizza);
});

test.each<[string, boolean, Category[], boolean, boolean]>([
  ['at first, while the customer waits for it', true, [], false, true],
  ['at first, behind another screen', false, [], false, false],
  ['again, with a menu on the device', true, [category(1, 'Pizza')], false, false],
  ["at the customer's wish", true, [category(1, 'Pizza')], true, true],
])('loading the menu %s covers the app or not', async (_case, isActive, stored, pulls, covers) => {
  themeMenu({ show_tab_menu: true });
  store.dispatch(saveMenu(stored));
  let wasCovered: boolean | undefined;
  jest.spyOn(api, 'checkIfShouldFetchMenu').mockImplementation(async () => {
    wasCovered = store.getState().loader.show;
    return 'REQUEST_FAILED';
  });
  await show({ isActive });
  if (pulls) await act(async () => fireEvent.click(screen.getByText('Pull')));
  expect([wasCovered, store.getState().loader.show]).toEqual([covers, false]);
});

test('sites that a start brings anew have the time asked for again', async () => {
  themeMenu({ show_tab_menu: true });
  await show();
  expect(fetchSystemTime).toHaveBeenCalledTimes(1);
  await change(setSites([{ ...newtown } as Site]));
  expect(fetchSystemTime).toHaveBeenCalledTimes(2);
});

test('a menu that the device keeps in pieces is fetched anew, as is a missing one when the menu is opened', async () => {
  themeMenu({});
  const fetchCatalog = jest.spyOn(api, 'fetchCatalog').mockResolvedValue('REQUEST_FAILED');
  store.dispatch(saveMenu([null] as unknown as Category[]));
  await show();
  expect(fetchCatalog).toHaveBeenCalledTimes(1);
  expect(store.getState().menu).toEqual([]);
  fetchCatalog.mockResolvedValue([category(5, 'Bowls')]);
  await change(setShowMenu(true));
  expect(screen.getByRole('dialog', { name: 'Menu' }).textContent).toContain('Bowls');
  expect(store.getState().loader.show).toBe(false);
});

test('a site that takes the place of a vanished one is judged by a time that is asked for again', async () => {
  themeMenu({});
  await show();
  await act(async () => {
    store.dispatch(setSites([{ ...newtown, id: 4 } as Site]));
    store.dispatch(setSelectedStore(4));
  });
  expect(fetchSystemTime).toHaveBeenCalledTimes(2);
});

test('a menu that could not be fetched says so, and can be tried again', async () => {
  themeMenu({ show_tab_menu: true });
  store.dispatch(saveMenu([]));
  await show();
  expect(screen.getByRole('alert').textContent).toContain("We couldn't load the menu.");
  jest.spyOn(api, 'fetchCatalog').mockResolvedValue([category(2, 'Burgers')]);
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'RETRY' })));
  expect(screen.queryByRole('alert')).toBeNull();
});

test('in a kiosk the bar has the cart, whatever the menu is elsewhere', async () => {
  themeMenu({});
  store.dispatch(updateKioskData({ enabled: true }));
  await show();
  expect(screen.getByText('Pizza, Burgers')).toBeTruthy();
  expect(screen.getByRole('button', { name: 'CHECKOUT' })).toBeTruthy();
  expect(screen.queryByRole('button', { name: /View cart/ })).toBeNull();
});
