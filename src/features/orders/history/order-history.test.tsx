import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import { pastOrder } from '@/core/fixtures/past';
import { burger, line, shop } from '@/core/fixtures/shop';
import type { Company } from '@/core/model/company';
import type { Theme } from '@/core/model/theme';
import { setCompany, setOrderHistory, setUser, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { OrderHistory } from './order-history';

const stored = pastOrder([line(burger)], shop());

function show(history = [stored]) {
  jest.spyOn(api, 'fetchOrders').mockResolvedValue('REQUEST_FAILED');
  jest.spyOn(api, 'fetchCatalog').mockResolvedValue([]);
  store.dispatch(updateTheme({ config: { order_history: { enable_quick_reordering: true } } } as Theme));
  store.dispatch(setCompany({ id: 1 } as Company));
  store.dispatch(setUser({ id: 1 }));
  store.dispatch(setOrderHistory(history));
  render(
    <Provider store={store}>
      <OrderHistory close={jest.fn()} />
    </Provider>,
  );
}

test.each([
  [[stored], 'Pickup from Quay'],
  [[], 'No orders yet'],
])('a failed request leaves the stored orders (%#)', async (history, text) => {
  show(history);
  expect(await screen.findByText(text)).toBeTruthy();
});

test('the mode that the brand begins with outlasts a change of the customer’s record, and can be switched off', async () => {
  show();
  await screen.findByText('Reorder');
  act(() => void store.dispatch(setUser({ id: 1, verified_number: '0491570156' })));
  expect(screen.getByText('Reorder')).toBeTruthy();
  fireEvent.click(screen.getByRole('switch'));
  expect(screen.queryByText('Reorder')).toBeNull();
});

test('every past order has its row, the newest first', async () => {
  show(
    Array.from({ length: 6 }, (_, at) => ({ ...stored, id: at + 1, site: { ...stored.site, name: `Site ${at + 1}` } })),
  );
  await screen.findByText('Pickup from Site 6');
  const titles = screen.getAllByText(/^Pickup from/).map(({ textContent }) => textContent);
  expect(titles).toEqual([1, 2, 3, 4, 5, 6].map((at) => `Pickup from Site ${at}`));
});
