import { render, screen } from '@testing-library/react';
import type { CartLine } from '@/core/model/cart';
import type { Theme } from '@/core/model/theme';
import { navigation } from '@/core/navigation';
import { filterOrderItems, setTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { KioskOrderConfirmation } from './order-confirmation';

const thank = () => render(<KioskOrderConfirmation storeName="Surry Hills" customerName="Ada & Bo" email="" />);

test('the cart is empty at once, and the kiosk goes home after 15 seconds', () => {
  jest.useFakeTimers();
  const restart = jest.spyOn(navigation, 'restart').mockImplementation();
  store.dispatch(filterOrderItems([[{ id: 1 }] as unknown as CartLine]));
  thank();
  expect([store.getState().orderItems, screen.queryByTitle('Survey')]).toEqual([[], null]);
  jest.advanceTimersByTime(14_999);
  expect(restart).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(restart).toHaveBeenCalledWith({ redirect: true });
  jest.useRealTimers();
});

test('a name reaches the survey as one value', () => {
  store.dispatch(
    setTheme({ config: { show_tally: true, tally_form_url: 'https://forms.test/a' } } as unknown as Theme),
  );
  thank();
  expect(screen.getByTitle('Survey').getAttribute('src')).toBe(
    'https://forms.test/a?store=Surry%20Hills&name=Ada%20%26%20Bo&email=',
  );
});
