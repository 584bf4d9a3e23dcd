/*
 * Presses product cards and looks at the two places where a press can end: the onItemSelect
 * callback, or the order items in the store. Time is faked because the card ignores a quick second
 * tap and an added product reaches the cart only after a delay. Each test starts with an empty
 * cart, site 3 and an empty theme.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { Product } from '@/core/model/menu';
import { clearOrderItems, setSelectedStore, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { ListItem, type ListItemProps } from './list-item';
import type { ProductTile } from './product-tile';

const sites = [{ id: 3, available: true, price: 14 }];
const variation = (id: number, more: object = {}) => ({ id, name: `${id}`, sites, ...more });
/**
 * The default variation is deliberately not the first, so that taking the first one would fail,
 * and the third is sold at no site.
 */
const burger: Product = {
  id: 7,
  name: 'Burger',
  category_id: 2,
  sites,
  modifiers: [],
  variations: [variation(1), variation(2, { on_by_default: true }), variation(3, { sites: [] })],
};
/**
 * Written by hand: isSoldOut and unavailable don't follow from the product, so a test sets them
 * itself.
 */
const tileOf = (change: Partial<ProductTile> = {}): ProductTile => ({
  id: 7,
  product: burger,
  title: 'Burger',
  description: '',
  image: '',
  tags: [],
  price: '$14.00',
  isSoldOut: false,
  unavailable: null,
  punchCards: [],
  ...change,
});

const onItemSelect = jest.fn();
const show = (props: Partial<ListItemProps> = {}) =>
  render(<ListItem tile={tileOf()} category={2} isKiosk onItemSelect={onItemSelect} {...props} />);
/**
 * The pattern is tied to the start of the label, which keeps "Add Burger" out.
 */
const card = () => screen.getByRole('button', { name: /^Burger/ });
/**
 * Inside act, redraws caused by the timers are finished before the next expectation.
 */
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));
const cart = () => store.getState().orderItems;

beforeEach(() => {
  jest.useFakeTimers();
  onItemSelect.mockClear();
  store.dispatch(clearOrderItems());
  store.dispatch(setSelectedStore(3));
  store.dispatch(updateTheme({}));
});
afterEach(() => jest.useRealTimers());

test('a tap opens the product, and a second one at once does nothing', () => {
  show({ isKiosk: false });
  fireEvent.click(card());
  fireEvent.click(card());
  expect(onItemSelect).toHaveBeenCalledTimes(1);
  // The fake clock moves Date.now too, and a tap after exactly 1000 ms counts again.
  wait(1000);
  fireEvent.click(card());
  expect(onItemSelect).toHaveBeenCalledTimes(2);
});

test('what is in the dish is read out after its name and price', () => {
  show({ tile: tileOf({ description: 'Beef, cheddar, pickles' }) });
  expect(card().getAttribute('aria-label')).toBe('Burger, $14.00, Beef, cheddar, pickles');
});

test('a kiosk adds one unit of the default variation, however often it is pressed', () => {
  show();
  fireEvent.click(screen.getByRole('button', { name: 'Add Burger' }));
  fireEvent.click(screen.getByRole('button', { name: 'Add Burger' }));
  expect(cart()).toHaveLength(0);
  wait(800);
  expect(cart()).toEqual([
    [expect.objectContaining({ id: 7, categoryID: 2, selectedVariation: 2, quantity: 1, modifiers: [], notes: null })],
  ]);
  // Arrays must match in length here, so the other variations may not be in the cart's item.
  expect(cart()[0][0]).toMatchObject({ variations: [{ id: 2 }] });
  expect(onItemSelect).not.toHaveBeenCalled();
});

// The product is replaced before the press; a card that held on to its first one would add
// variation 2.
test('a kiosk adds what the card shows now', () => {
  const { rerender } = show();
  const renewed = { ...burger, variations: [variation(8)] };
  rerender(<ListItem tile={tileOf({ product: renewed })} category={2} isKiosk onItemSelect={onItemSelect} />);
  fireEvent.click(card());
  wait(800);
  expect(cart()[0][0]).toMatchObject({ selectedVariation: 8 });
});

/**
 * The default is out of stock at site 3 while variation 1 is left, yet the card must open the
 * product and not add the other size.
 */
const soldOut = variation(2, { on_by_default: true, sites: [{ ...sites[0], in_stock: false }] });

test.each<[string, Partial<ProductTile>]>([
  ['options to choose', { product: { ...burger, modifiers: [{}] as Product['modifiers'] } }],
  ['a group of products', { product: { ...burger, type: 'group' } }],
  ['nothing left', { isSoldOut: true }],
  ['its usual size sold out', { product: { ...burger, variations: [variation(1), soldOut] } }],
])('a kiosk opens a product with %s', (_, change) => {
  show({ tile: tileOf(change) });
  expect(screen.queryByRole('button', { name: /^Add/ })).toBeNull();
  fireEvent.click(card());
  // Gives a wrongly started add the time to reach the cart; without it the empty cart would prove
  // nothing.
  wait(800);
  expect(onItemSelect).toHaveBeenCalledTimes(1);
  expect(cart()).toHaveLength(0);
});

test('a product that the order type lacks can only be read about', () => {
  show({ tile: tileOf({ unavailable: 'Pickup only' }) });
  expect(screen.queryByRole('button', { name: /^Add/ })).toBeNull();
  fireEvent.click(card());
  wait(800);
  expect(onItemSelect).not.toHaveBeenCalled();
  expect(cart()).toHaveLength(0);
  expect(screen.getByText('Pickup only')).toBeTruthy();
});

// The card is still in a kiosk here, so the setting alone turns adding off.
test('a brand without quick adding', () => {
  store.dispatch(updateTheme({ config: { hide_quick_add: true } }));
  show();
  fireEvent.click(card());
  expect(onItemSelect).toHaveBeenCalledTimes(1);
});
