import { Platform } from 'react-native';

const mockRefused = jest.fn();
jest.mock('@stripe/stripe-terminal-react-native', () => ({
  requestNeededAndroidPermissions: async () => ({ error: mockRefused() }),
}));

const { askReaderPermissions } = jest.requireActual<typeof import('./index')>('./index.tsx');

test.each([
  [null, 'granted'],
  [{ 'android.permission.ACCESS_COARSE_LOCATION': 'denied' }, 'no-location'],
  [{ 'android.permission.BLUETOOTH_CONNECT': 'denied' }, 'no-bluetooth'],
  [{ 'android.permission.BLUETOOTH_SCAN': 'never_ask_again' }, 'no-bluetooth'],
])('an Android tablet that refuses %j answers "%s"', async (refused, answer) => {
  jest.replaceProperty(Platform, 'OS', 'android' as never);
  mockRefused.mockReturnValue(refused);
  expect(await askReaderPermissions()).toBe(answer);
});
