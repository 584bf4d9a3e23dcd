import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { SignedInCustomer } from '@/core/model/customer';
import type { MenuRow } from '@/core/model/menu';
import type { OrderHistoryEntry } from '@/core/model/order';
import { saveMenu, setOrderHistory, setSelectedCategory, setUser, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { CategoryTabs } from './category-tabs';
import { MainCategoryTabs } from './main-category-tabs';

const categories = ['Pizza', 'Burgers', 'Fish &amp; Chips', 'Drinks'].map(
  (name, id) => ({ id, list_id: id, name, sites: [] }) as MenuRow,
);
const onTabSelect = jest.fn();
const names = () => screen.getAllByRole('tab').map(({ textContent }) => textContent);
const selected = () => screen.getByRole('tab', { selected: true }).textContent;
const scrollTo = (category: number) => act(() => void store.dispatch(setSelectedCategory(category)));
const show = () =>
  render(
    <Provider store={store}>
      <CategoryTabs categories={categories} onTabSelect={onTabSelect} />
    </Provider>,
  );

beforeEach(() => {
  onTabSelect.mockClear();
  store.dispatch(setSelectedCategory(0));
  store.dispatch(setUser(false));
  store.dispatch(setOrderHistory([{ order: { items: [{ category_id: 3, name: 'Cola' }] } } as OrderHistoryEntry]));
  store.dispatch(updateTheme({ config: { menu: { menu_reorder: true, hidden_category_tabs: ['1'] } } }));
});

test('the tabs follow the list; a category without one leaves them alone', () => {
  show();
  expect(names()).toEqual(['Pizza', 'Fish & Chips', 'Drinks']);
  scrollTo(2);
  expect(selected()).toBe('Fish & Chips');
  scrollTo(1);
  expect(selected()).toBe('Fish & Chips');
  fireEvent.click(screen.getByRole('tab', { name: 'Drinks' }));
  expect(onTabSelect).toHaveBeenCalledWith(3);
});

test('the last order comes first for those who have one, while the menu has something of it', () => {
  store.dispatch(setUser({ id: 1 } as SignedInCustomer));
  store.dispatch(saveMenu([]));
  show();
  expect(names()[0]).toBe('Pizza');
  act(() => void store.dispatch(saveMenu(categories)));
  expect(names()[0]).toBe('Order Again');
  fireEvent.click(screen.getByRole('tab', { name: 'Drinks' }));
  expect(onTabSelect).toHaveBeenCalledWith(4);
  scrollTo(3);
  expect(selected()).toBe('Fish & Chips');
});

test('main categories', () => {
  const { rerender } = render(<MainCategoryTabs categories={categories} selected={2} onTabSelect={onTabSelect} />);
  expect(selected()).toBe('Fish & Chips');
  fireEvent.click(screen.getByRole('tab', { name: 'Drinks' }));
  expect(onTabSelect).toHaveBeenCalledWith(3);
  rerender(<MainCategoryTabs categories={categories} onTabSelect={onTabSelect} disabled />);
  fireEvent.click(screen.getByRole('tab', { name: 'Drinks' }));
  expect(onTabSelect).toHaveBeenCalledTimes(1);
});
