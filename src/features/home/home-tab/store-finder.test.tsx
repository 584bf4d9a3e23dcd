import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { CartLine } from '@/core/model/cart';
import type { Site } from '@/core/model/site';
import { setSelectedStore, setSites, setUserSelectedLocalStore, updateOrderItems } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { region } from '@/core/theme/region';
import { StoreFinder } from './store-finder';

const site = (id: number, name: string, country: string = region) =>
  ({ id, name, country, order_types: [{ id, type: 'pickup' }], timezone: 'Australia/Perth' }) as Site;

const show = (...sites: Site[]) => {
  store.dispatch(setUserSelectedLocalStore(false));
  store.dispatch(setSites(sites));
  store.dispatch(setSelectedStore(1));
  render(
    <Provider store={store}>
      <StoreFinder />
    </Provider>,
  );
};

const stores = () => ['North', 'South', 'Abroad'].filter((name) => screen.queryByText(name));

test('the stores around are there to choose from, then only the chosen one', async () => {
  show(site(1, 'North'), site(2, 'South'), site(3, 'Abroad', 'NZ'));
  expect(stores()).toEqual(['North', 'South']);
  fireEvent.click(screen.getByText('South'));
  expect(stores()).toEqual(['South']);
  const { selectedStore, userSelectedLocalStore, customerOrderOptions } = store.getState();
  expect([selectedStore, userSelectedLocalStore, customerOrderOptions.orderType.id]).toEqual(['2', true, 2]);

  fireEvent.click(screen.getByText('Change'));
  expect(stores()).toEqual(['North', 'South']);
  fireEvent.click(screen.getByText('North'));
  await act(async () => void store.dispatch(updateOrderItems([{ id: 1 }] as unknown as CartLine)));
  expect(screen.queryByText('Change')).toBeNull();
});

test('the only store around is the customer’s', () => {
  show(site(1, 'North'), site(3, 'Abroad', 'NZ'));
  expect(stores()).toEqual(['North']);
  expect(screen.getByText('Your store')).toBeTruthy();
  expect(screen.queryByText('Change')).toBeNull();
});
