/*
 * Checks the text beside the coin with a real store, so the balance's calculation is tested along
 * with the drawing.
 */
import { render } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { CartLine } from '@/core/model/cart';
import type { Customer } from '@/core/model/customer';
import { setOrderItems, setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { RewardBalance } from './reward-balance';

// Points may come as text or number: 1250 less 500 is 750. Empty and null points show no balance,
// not -500.
test.each<[Customer['loyalty_points'], boolean, string]>([
  ['1250', false, '750'],
  [1250, true, ''],
  ['', false, ''],
  [null, false, ''],
])('%j points with 500 in the cart, disabled: %s', (loyalty_points, disabled, text) => {
  store.dispatch(setUser({ id: 7, loyalty_points }));
  store.dispatch(setOrderItems([[{ loyaltyPointsUsed: 500 }]] as unknown as CartLine[]));
  const { container } = render(
    <Provider store={store}>
      <RewardBalance disabled={disabled} />
    </Provider>,
  );
  expect(container.textContent).toBe(text);
});
