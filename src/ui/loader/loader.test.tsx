import { act, render, screen } from '@testing-library/react';
import { setLoader } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { Loader } from '.';

const showLoader = () => store.dispatch(setLoader({ show: true }));
const hideLoader = () => store.dispatch(setLoader({ show: false }));

const isShown = () => screen.queryByRole('progressbar') !== null;
const pass = (milliseconds: number) => act(async () => void jest.advanceTimersByTime(milliseconds));
const change = (step: () => void) => act(async () => step());

test('follows the store, also where it changed during a fade', async () => {
  jest.useFakeTimers();
  render(<Loader store={store} />);
  expect(isShown()).toBe(true);

  await change(hideLoader);
  await pass(100);
  await change(showLoader);
  await pass(1000);
  expect(isShown()).toBe(true);

  await change(hideLoader);
  await change(showLoader);
  await change(hideLoader);
  await pass(1000);
  expect(isShown()).toBe(false);

  await change(showLoader);
  expect(isShown()).toBe(true);
});

test('goes at once where it had not come into view yet', async () => {
  jest.useFakeTimers();
  await change(hideLoader);
  render(<Loader store={store} />);
  await change(showLoader);
  await pass(100);
  expect(isShown()).toBe(true);
  await change(hideLoader);
  await pass(1);
  expect(isShown()).toBe(false);
});
