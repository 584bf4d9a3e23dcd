import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { storeSite } from '@/core/catalogue/site';
import type { CartLine } from '@/core/model/cart';
import type { Category } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { clearOrderItems, setSites, updateOrderItems } from '@/core/state/actions';
import { initialState, type StoreInfoModalState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { loadSheets } from '@/ui/sheet';
import { StoreInfoModal } from './store-info-modal';

const site = (id: number, name: string, phone?: string) =>
  ({
    id,
    name,
    phone,
    latitude: -33,
    longitude: 151,
    hours: { special: { [id]: {} } },
    order_types: [],
  }) as unknown as Site;
const [harbour, hills] = [site(1, 'Harbour', '+61 2 5550 1234'), site(2, 'Hills')];

const show = (request: Partial<StoreInfoModalState>) =>
  render(
    <Provider store={store}>
      <StoreInfoModal {...initialState.storeInfoModal} storeConfirmButtonText="See it" {...request} close={() => {}} />
    </Provider>,
  );
async function press(name: string) {
  fireEvent.click(screen.getByRole('button', { name }));
  await act(() => jest.advanceTimersByTimeAsync(500));
}

beforeAll(loadSheets);
beforeEach(() => {
  jest.useFakeTimers();
  store.dispatch(setSites([harbour, hills]));
  storeSite(harbour);
  store.dispatch(clearOrderItems());
  store.dispatch(updateOrderItems([{ id: 1, quantity: 1 }] as unknown as CartLine));
});
afterEach(() => jest.useRealTimers());

test('changing the store empties the cart, takes its hours, and leaves the app uncovered', async () => {
  show({ storeID: '2' });
  expect(screen.queryByRole('button', { name: /^Call/ })).toBeNull();
  await press('Change store');
  expect(store.getState()).toMatchObject({
    orderItems: [],
    selectedStore: '2',
    openingHours: hills.hours,
    loader: { show: false },
  });
});

test("the selected store can't be changed to itself", async () => {
  show({ storeID: 1 });
  screen.getByRole('button', { name: 'Call Harbour' });
  await press('See it');
  expect(store.getState().orderItems).toHaveLength(1);
});

test('a category opens with what the selected store sells, and nothing else changes', async () => {
  const open = jest.spyOn(navigation, 'open').mockImplementation();
  const products = [1, 2].map((id) => ({ id, sites: [{ id, available: true }] }));
  const categories = [{ id: 7, name: 'Pizza', products }] as Category[];
  show({ storeID: 2, routeToCategory: 'yes', routeToCategoryId: '7', categories });
  await press('Change store');
  expect(open).toHaveBeenCalledWith('productItems', expect.objectContaining({ products: [products[0]] }));
  expect(store.getState()).toMatchObject({ selectedStore: '1', orderItems: [expect.anything()] });
});
