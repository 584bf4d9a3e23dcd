import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { Site } from '@/core/model/site';
import { setSelectedStore, setShowMenu, setSites, setUserSelectedLocalStore, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { region } from '@/core/theme/region';
import { StartPrompts } from '@/features/home/start-prompts';
import { TabsLayout } from './tabs-layout';

// The menu screen has tests of its own.
jest.mock('@/features/menu/menu-screen/product-types', () => ({
  ProductTypes: ({ isActive }: { isActive: boolean }) => `Menu${isActive ? ', in view' : ''}`,
}));
jest.mock('@/features/order-setup/sites/store-selector-map-view', () => ({ StoreSelectorMapView: () => 'Map' }));

const tab = (key: string, title: string) => ({ key, title, icon: 'home' });
const site = (id: number, country: string = region) => ({ id, country }) as Site;

const show = () =>
  render(
    <Provider store={store}>
      <TabsLayout />
    </Provider>,
  );

const selected = () => screen.getByRole('tab', { selected: true }).textContent;
const dispatch = (step: ReturnType<typeof setShowMenu>) => act(async () => void store.dispatch(step));

beforeAll(() => StartPrompts.load());
beforeEach(() => {
  store.dispatch(setUserSelectedLocalStore(false));
  store.dispatch(setSites([site(1), site(2)]));
  store.dispatch(setSelectedStore(1));
  const tabs = [tab('move', 'Move'), tab('product_type', 'Order'), tab('unheard', 'New')];
  store.dispatch(updateTheme({ config: { menu: { show_tab_menu: true, tabs } } }));
});

test.each([undefined, 'home', [null]])('without tabs the home is empty: %j', (tabs) => {
  store.dispatch(updateTheme({ config: { menu: { tabs } } }));
  show();
  expect(screen.queryAllByRole('tab')).toHaveLength(0);
});

test('the order tab is made when it is first selected, and shows the map until a site is settled', async () => {
  const { container } = show();
  expect(container.textContent).not.toContain('Map');
  fireEvent.click(screen.getByText('Order'));
  await screen.findByText('Map');
  fireEvent.click(screen.getByText('New'));
  expect(selected()).toBe('New');
  await dispatch(setUserSelectedLocalStore(true));
  expect(container.textContent).toContain('Menu');
});

test('one site in the region needs no map', async () => {
  store.dispatch(setSites([site(1), site(2, 'NZ')]));
  const { container } = show();
  fireEvent.click(screen.getByText('Order'));
  expect(container.textContent).toContain('Menu, in view');
});

test('who asks for the menu through the store gets the order tab', async () => {
  show();
  expect(selected()).toBe('Move');
  await dispatch(setShowMenu(true));
  expect(selected()).toBe('Order');
  expect(store.getState().showMenu).toBe(false);
});

test('the menu is in view when its tab is, wherever that stands', async () => {
  store.dispatch(setUserSelectedLocalStore(true));
  const tabs = [tab('product_type', 'Order'), tab('move', 'Move')];
  store.dispatch(updateTheme({ config: { menu: { show_tab_menu: true, tabs } } }));
  show();
  await screen.findByText('Menu, in view');
  fireEvent.click(screen.getByText('Move'));
  expect(screen.queryByText('Menu, in view')).toBeNull();
});
