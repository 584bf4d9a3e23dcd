import { getInitialNotification, onNotificationOpenedApp } from '@react-native-firebase/messaging';
import type { Push } from './contract';

jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  getInitialNotification: jest.fn(),
  onNotificationOpenedApp: jest.fn(),
}));

const { push }: { push: Push } = jest.requireActual('./index.ts');

test('the tap that started the app counts once, although an iPhone tells of it twice', async () => {
  const [first, later] = ['first', 'later'].map((messageId) => ({ messageId, data: { route: messageId } }));
  jest.mocked(getInitialNotification).mockResolvedValue(first as never);
  jest.mocked(onNotificationOpenedApp).mockImplementation((_service, tell) => {
    for (const message of [first, later]) tell(message as never);
    return () => {};
  });
  const opened = jest.fn();
  push.onOpened(opened);
  expect(await push.getInitialMessage()).toEqual({ data: first.data });
  expect(opened.mock.calls).toEqual([[{ data: later.data }]]);
});
