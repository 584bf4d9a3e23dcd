/*
 * Holds two marks at once to show that a queued step runs only when the count is back at zero.
 */
import { beginUninterrupted, isUninterrupted, whenInterruptible } from './under-way';

test('a step waits until the last payment or order has ended', () => {
  const step = jest.fn();
  whenInterruptible(step);
  expect(step).toHaveBeenCalledTimes(1);

  const [endPayment, endOrder] = [beginUninterrupted(), beginUninterrupted()];
  whenInterruptible(step);
  endPayment();
  // Ending the same payment twice mustn't take away the order's mark.
  endPayment();
  expect([isUninterrupted(), step.mock.calls.length]).toEqual([true, 1]);
  endOrder();
  expect([isUninterrupted(), step.mock.calls.length]).toEqual([false, 2]);
});
