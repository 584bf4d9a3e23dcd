import { act, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { setLoader, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { Overlays } from './overlays';

const open = () =>
  render(
    <Provider store={store}>
      <Overlays />
    </Provider>,
  );

test('a start that is over at once never shows the loader, and what loads later does', async () => {
  act(() => void store.dispatch(updateTheme({ config: {} })));
  open();
  act(() => void store.dispatch(setLoader({ show: false })));
  await act(async () => void (await new Promise((resolve) => setTimeout(resolve, 1000))));
  expect(screen.queryByLabelText('Loading')).toBeNull();
  act(() => void store.dispatch(setLoader({ show: true })));
  expect(await screen.findByLabelText('Loading')).toBeTruthy();
  act(() => void store.dispatch(setLoader({ show: false })));
  await waitFor(() => expect(screen.queryByLabelText('Loading')).toBeNull());
});

test('nor does a first start whose theme comes late, just before its end', async () => {
  const pass = (milliseconds: number) =>
    act(async () => void (await new Promise((resolve) => setTimeout(resolve, milliseconds))));
  store.dispatch(updateTheme({}));
  act(() => void store.dispatch(setLoader({ show: true })));
  open();
  await pass(500);
  act(() => void store.dispatch(updateTheme({ config: {} })));
  await pass(100);
  expect(screen.queryByLabelText('Loading')).toBeNull();
  act(() => void store.dispatch(setLoader({ show: false })));
  await pass(500);
  expect(screen.queryByLabelText('Loading')).toBeNull();
});
