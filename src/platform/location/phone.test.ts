import { Alert, Platform } from 'react-native';

const mockStatus = jest.fn();
const mockAsk = jest.fn(async () => ({ granted: true }));
jest.mock('expo-location', () => ({
  PermissionStatus: { DENIED: 'denied' },
  getForegroundPermissionsAsync: async () => mockStatus(),
  requestForegroundPermissionsAsync: mockAsk,
}));

const { location } = jest.requireActual<typeof import('./index')>('./index.ts');

test.each([
  ['was never asked', { status: 'undetermined', canAskAgain: true }, undefined, true],
  ['refused once, and sees the reason', { status: 'denied', canAskAgain: true }, 'OK', true],
  ['refused once, and does so again', { status: 'denied', canAskAgain: true }, 'Cancel', false],
])('on Android the position is asked for of somebody who %s', async (_who, status, choice, isAsked) => {
  jest.replaceProperty(Platform, 'OS', 'android' as never);
  const alert = jest
    .spyOn(Alert, 'alert')
    .mockImplementation((_title, _text, buttons) => buttons?.find(({ text }) => text === choice)?.onPress?.());
  mockAsk.mockClear();
  mockStatus.mockReturnValue(status);
  mockAsk.mockResolvedValue({ granted: true });
  expect(await location.requestPermission()).toBe(isAsked);
  expect([alert.mock.calls.length, mockAsk.mock.calls.length]).toEqual([choice ? 1 : 0, isAsked ? 1 : 0]);
});
