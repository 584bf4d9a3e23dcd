import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { ActiveOrder, OrderStatusValue } from '@/core/model/order';
import { setActiveOrder } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { HomeTab } from './home-tab';

test.each<[OrderStatusValue, string]>([
  ['READY', 'Grab & go'],
  ['COMPLETED', 'Welcome back'],
])('an order to collect has a say in the greeting until it is over: %s', (status, title) => {
  jest.spyOn(Math, 'random').mockReturnValue(0.9);
  store.dispatch(setActiveOrder({ portal_id: 1, status, orderType: { id: 1, type: 'pickup' } } as ActiveOrder));
  render(
    <Provider store={store}>
      <HomeTab />
    </Provider>,
  );
  expect(screen.getAllByRole('heading')[0].textContent).toBe(title);
});
