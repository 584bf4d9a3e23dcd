import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { at, product } from '@/core/fixtures/dish';
import type { CartLine } from '@/core/model/cart';
import { filterOrderItems, saveMenu, setSelectedStore, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { ItemAdded } from './item-added';

const mints = product('Mints', [], { sites: at(1, { in_stock: true }) });
const [soup, quick] = [product('Soup', []), mints].map((each): CartLine => [{ ...each, quantity: 1 }]);
const deal = [{ id: 900, deal: true }] as unknown as CartLine;

test.each([
  [
    'three units',
    [
      [soup, soup],
      [soup, soup, soup],
    ],
    'Added to order',
  ],
  ['a deal', [[soup, deal]], 'Promotion added'],
  ['a line in the place of another', [[deal]], undefined],
  ['a removal', [[]], undefined],
  ["checkout's own offer", [[soup, quick]], undefined],
])('the notice for %s', async (_, carts, words) => {
  jest.useFakeTimers();
  store.dispatch(
    updateTheme({ config: { checkout: { quick_add: { show: true, category: '1', product: `${mints.id}` } } } }),
  );
  store.dispatch(setSelectedStore(1));
  store.dispatch(saveMenu([{ id: 1, name: 'All', sites: at(), products: [mints] }]));
  store.dispatch(filterOrderItems([soup]));
  render(
    <Provider store={store}>
      <ItemAdded />
    </Provider>,
  );
  for (const cart of carts) act(() => store.dispatch(filterOrderItems(cart)));
  await act(() => jest.advanceTimersByTimeAsync(200));
  expect(screen.queryByRole('status')?.textContent).toBe(words);
  await act(() => jest.advanceTimersByTimeAsync(1100));
  expect(screen.queryByRole('status')).toBeNull();
});
