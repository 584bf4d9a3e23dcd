import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { CartLine } from '@/core/model/cart';
import type { Product } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import type { ProductItemsProps } from '@/core/navigation/scenes';
import { clearOrderItems, setSelectedStore, setSites, updateOrderItems, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { ProductItems } from './product-items';

const sites = [{ id: 3, available: true, price: 12 }];
const product = (id: number, name: string, more: Partial<Product> = {}): Product => ({
  id,
  name,
  category_id: 1,
  image: '',
  sites,
  variations: [{ id: 1, name: '', sites }],
  ...more,
});
const pizza = product(1, 'Pizza');
const drinks = product(2, 'Drinks', { type: 'group', variations: [] });
const products = [
  pizza,
  drinks,
  product(3, 'Secret', { group_exclusive: true }),
  product(4, 'Gone', { variations: [] }),
];

const open = jest.fn();
const close = jest.fn();
const show = (props: Partial<ProductItemsProps> = {}) =>
  render(
    <Provider store={store}>
      <ProductItems close={close} categoryID={1} products={products} {...props} />
    </Provider>,
  );
const cards = () => screen.getAllByRole('button').map((card) => card.getAttribute('aria-label'));
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));
const add = () => act(() => void store.dispatch(updateOrderItems([{ id: 1, quantity: 1 }] as unknown as CartLine)));

beforeEach(() => {
  jest.useFakeTimers();
  open.mockClear();
  close.mockClear();
  jest.spyOn(navigation, 'open').mockImplementation(open);
  store.dispatch(clearOrderItems());
  store.dispatch(setSites([{ id: 3 } as Site]));
  store.dispatch(setSelectedStore(3));
  store.dispatch(updateTheme({}));
});
afterEach(() => jest.useRealTimers());

test('lists what the site offers, with its own price', () => {
  show({ promotion_price: 5 });
  expect(cards()).toEqual(['Back', 'Pizza, $12.00', 'Drinks, $12.00']);
});

test('shows no price for what is free', () => {
  show({ promotion_price: '0.00' });
  expect(cards()).toEqual(['Back', 'Pizza', 'Drinks']);
});

test("hands a promotion's terms on, and leaves once the product is in the cart", () => {
  const terms = { fromPromotions: true, promotion_id: 8, promotion_price: 5, charge_for_modifiers: false };
  show({ ...terms, categoryID: null });
  fireEvent.click(screen.getByRole('button', { name: /Pizza/ }));
  expect(open).toHaveBeenCalledWith('customiseItem', expect.objectContaining({ ...terms, product: pizza }));
  fireEvent.click(screen.getByRole('button', { name: /Drinks/ }));
  expect(store.getState().productGroupModal).toMatchObject({ selectedGroup: drinks, data: terms });
  add();
  expect(close).not.toHaveBeenCalled();
  wait(300);
  expect(close).toHaveBeenCalledTimes(1);
});

test('stays open for a category, and opens the product that a message named', () => {
  show({ payload_product_key: '1' });
  wait(0);
  expect(open).toHaveBeenCalledWith('customiseItem', expect.objectContaining({ product: pizza }));
  add();
  wait(300);
  expect(close).not.toHaveBeenCalled();
});
