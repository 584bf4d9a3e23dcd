import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { burger, inWords, line, promotion, shop } from '@/core/fixtures/shop';
import * as actions from '@/core/state/actions';
import { store } from '@/core/state/store';
import * as calm from '@/ui/motion/calm';
import { loadSheets } from '@/ui/sheet';
import { DealModal } from './deal-modal';

beforeAll(loadSheets);

test.each([
  ['slides away', 300],
  ['is gone at once', 0],
])('a deal goes in once at a double tap, which nothing beneath gets where the sheet %s', (_case, travelTime) => {
  jest.useFakeTimers();
  jest.spyOn(calm, 'travelTime').mockReturnValue(travelTime);
  const { site, menu, user } = shop();
  const deal = promotion('Five off', 'dollar_discount', -5);
  store.dispatch(actions.setSites([site]));
  store.dispatch(actions.setSelectedStore('1'));
  store.dispatch(actions.saveMenu(menu));
  store.dispatch(actions.setUser(user));
  store.dispatch(actions.setPromotions([deal]));
  store.dispatch(actions.filterOrderItems([line(burger)]));
  const close = jest.fn();
  render(
    <Provider store={store}>
      <DealModal selectedDeal={deal} close={close} />
    </Provider>,
  );
  const tap = () => fireEvent.click(screen.getByRole('button', { name: 'Apply Promotion', hidden: true }));
  tap();
  act(() => jest.advanceTimersByTime(250));
  expect(close).not.toHaveBeenCalled();
  tap();
  act(() => jest.advanceTimersByTime(1000));
  expect(close).toHaveBeenCalledTimes(1);
  expect(inWords(store.getState().orderItems)).toBe('Burger Five off');
});
