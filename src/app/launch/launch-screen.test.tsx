import { act, render } from '@testing-library/react';
import { useImperativeHandle as mockUseHandle } from 'react';
import { setLoader, setUser, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import type { AnimationPlayerProps } from '@/ui/animation-player';
import { LaunchScreen } from './launch-screen';

const mockPlay = jest.fn();
let mockLaunch: AnimationPlayerProps | null = null;

jest.mock('@/ui/animation-player', () => ({
  AnimationPlayer: (props: AnimationPlayerProps) => {
    const isLaunch = props.loop === false;
    if (isLaunch) mockLaunch = props;
    mockUseHandle(props.ref, () => ({ play: mockPlay, pause() {}, reset() {} }));
    return <i>{isLaunch ? 'launch' : 'waiting'}</i>;
  },
}));

const launching = { config: { custom_loading_animation: true, launch_screens: { keys: [{ id: 3, key: 'gold' }] } } };

beforeEach(() => {
  jest.useFakeTimers();
  mockPlay.mockReset();
  mockLaunch = null;
  store.dispatch(setUser(false));
  store.dispatch(updateTheme(launching));
  store.dispatch(setLoader({ show: true }));
});

const mount = async () => {
  const { container } = render(<LaunchScreen store={store} />);
  await act(async () => {});
  return container;
};
const after = (milliseconds: number) => act(async () => void jest.advanceTimersByTime(milliseconds));
const hide = () => act(async () => void store.dispatch(setLoader({ show: false })));

test('the launch plays once, two seconds after the loader first hid, and leaves the app free', async () => {
  const container = await mount();
  await hide();
  expect(container.textContent).toBe('waitinglaunch');
  await act(async () => void store.dispatch(setLoader({ show: true })));
  await hide();
  await after(1999);
  expect(mockPlay).not.toHaveBeenCalled();
  await after(1);
  expect(mockPlay.mock.calls).toEqual([[60, 130]]);
  await act(async () => mockLaunch?.onEnd?.());
  expect(container.innerHTML).toBe('');
  await act(async () => void store.dispatch(setLoader({ show: true })));
  await hide();
  await act(async () => void store.dispatch(setUser({ id: 5, status_id: '3' })));
  await after(10_000);
  expect(container.innerHTML).toBe('');
  expect(mockPlay).toHaveBeenCalledTimes(1);
});

test("it has the colour of the customer's level, and keeps it while it plays", async () => {
  await mount();
  await act(async () => void store.dispatch(setUser({ id: 5, status_id: '3' })));
  await hide();
  await after(2000);
  const playing = mockLaunch?.source;
  expect(playing).toMatchObject({ nm: '05_LoadingScreen_Gold', op: 130, fr: 60, w: 880, h: 1920 });
  const config = { ...launching.config, launch_screens: { keys: [{ id: 3, key: 'black' }] } };
  await act(async () => void store.dispatch(updateTheme({ config })));
  await act(async () => void store.dispatch(setUser({ id: 5, status_id: '3', first_name: 'Kim' })));
  expect(mockLaunch?.source).toBe(playing);
});

test('an animation that never reports its end does not keep the app covered', async () => {
  const container = await mount();
  await hide();
  await after(5000);
  expect(container.innerHTML).toBe('');
});

test('a theme that arrives after the loader first hid brings no launch', async () => {
  store.dispatch(updateTheme({}));
  const container = await mount();
  await hide();
  await act(async () => void store.dispatch(updateTheme(launching)));
  await act(async () => void store.dispatch(setUser({ id: 5 })));
  await act(async () => void store.dispatch(setLoader({ show: true })));
  await hide();
  expect(container.innerHTML).toBe('');
});
