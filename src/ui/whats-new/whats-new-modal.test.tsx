/*
 * Takes the modal through two announcements in a row, using the real store, fake timers and a
 * mocked sheet. The store and the mounted modal carry over from the first round to the second, so
 * the later expectations build on the earlier ones.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useImperativeHandle as mockUseHandle } from 'react';
import { Provider } from 'react-redux';
import { setLoader, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import type { ButtonProps } from '@/ui/button';
import type { SheetProps } from '@/ui/sheet';
import { WhatsNewModal } from './whats-new-modal';

jest.mock('@/ui/sheet', () => {
  const Sheet = ({ ref, onClosed, children }: SheetProps) => {
    // Closing reports back through onClosed only after 300 ms, so nothing is recorded until the
    // timers are advanced. The handle is rebuilt when onClosed changes, or close would call an
    // outdated one.
    mockUseHandle(ref, () => ({ close: () => void setTimeout(() => onClosed?.(), 300), closing: false }), [onClosed]);
    return children;
  };
  const Title = ({ children }: { children: React.ReactNode }) => children;
  const Action = ({ title, onPress }: ButtonProps) => (
    <button type="button" onClick={onPress}>
      {title}
    </button>
  );
  return { Sheet: Object.assign(Sheet, { Title, Body: Title, Action }) };
});

const onClose = jest.fn();

const announce = (key: string, title?: string) =>
  store.dispatch(updateTheme({ config: { newFeatures: { key, title, items: [{ title: 'Reorder in one tap' }] } } }));

/**
 * The async act also lets pending promises and the renders they cause finish before the next
 * expectation.
 */
const pass = (milliseconds: number) => act(async () => void jest.advanceTimersByTime(milliseconds));

beforeEach(() => {
  jest.useFakeTimers();
  onClose.mockReset();
  store.dispatch(setLoader({ show: false }));
});

test('each announcement is shown with its own texts, and closed, recorded and reported once', async () => {
  announce('spring');
  render(
    <Provider store={store}>
      <WhatsNewModal onClose={onClose} />
    </Provider>,
  );
  await pass(2000);
  expect(screen.getByText("What's new?")).toBeTruthy();
  fireEvent.click(screen.getByText('Continue'));
  await pass(2000);
  expect(store.getState().userHasSeenNewFeatures).toEqual(['spring']);
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Continue')).toBeNull();

  act(() => void announce('summer', 'Hello summer'));
  // While the loader shows, the modal renders nothing; hiding it makes the modal read the key
  // again, now 'summer', which is not yet among the seen ones.
  await act(async () => void store.dispatch(setLoader({ show: true })));
  await act(async () => void store.dispatch(setLoader({ show: false })));
  await pass(2000);
  expect(screen.getByText('Hello summer')).toBeTruthy();
  fireEvent.click(screen.getByText('Continue'));
  await pass(2000);
  expect(store.getState().userHasSeenNewFeatures).toEqual(['spring', 'summer']);
  expect(onClose).toHaveBeenCalledTimes(2);
});
