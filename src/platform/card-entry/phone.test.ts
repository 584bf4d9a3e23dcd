import { Platform } from 'react-native';
import { SQIPCardEntry } from 'react-native-square-in-app-payments';
import { appState, type ForegroundState } from '@/platform/app-state';

jest.mock('react-native-square-in-app-payments', () => ({
  SQIPCore: { setSquareApplicationId: jest.fn() },
  SQIPCardEntry: { startCardEntryFlow: jest.fn() },
}));

const { cardEntry } = jest.requireActual<typeof import('./index')>('./index.ts');

test.each([
  ['as cancelled', undefined, null],
  ['with the card that was entered', 'nonce', 'nonce'],
])('Android: a card form that the system has closed without a word ends %s', async (_, nonce, expected) => {
  jest.useFakeTimers();
  jest.replaceProperty(Platform, 'OS', 'android' as never);
  jest.spyOn(appState, 'current').mockReturnValue('active');
  let come: (state: ForegroundState) => void = () => {};
  jest.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    come = listener;
    return () => {};
  });
  const end = cardEntry.open('Pay');
  const [, onNonce] = jest.mocked(SQIPCardEntry.startCardEntryFlow).mock.lastCall ?? [];
  if (nonce) onNonce?.({ nonce } as never);
  come('active');
  await jest.advanceTimersByTimeAsync(2000);
  expect(await end).toBe(expected);
  jest.useRealTimers();
});
