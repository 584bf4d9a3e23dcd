import { getInitialNotification, onNotificationOpenedApp } from '@react-native-firebase/messaging';
import { deviceStorage } from '@/platform/storage';
import type { Push } from './contract';

jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  getInitialNotification: jest.fn(),
  onNotificationOpenedApp: jest.fn(),
}));

const { push }: { push: Push } = jest.requireActual('./index.ts');

beforeEach(() => deviceStorage.remove('followedMessages'));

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

test('Android: a tap that was followed while the app ran doesn’t hide the one that launches it anew', async () => {
  const [before, launching] = ['before', 'launching'].map((messageId) => ({ messageId, data: { route: messageId } }));
  jest.mocked(onNotificationOpenedApp).mockImplementation((_service, tell) => {
    tell(before as never);
    return () => {};
  });
  jest.mocked(getInitialNotification).mockResolvedValue(null);
  const opened = new Promise((resolve) => push.onOpened(resolve));
  expect(await opened).toEqual({ data: before.data });
  jest
    .mocked(getInitialNotification)
    .mockResolvedValueOnce(before as never)
    .mockResolvedValueOnce(launching as never);
  push.onOpened(() => {});
  expect(await push.getInitialMessage()).toEqual({ data: launching.data });
});

test('Android: a message isn’t followed again when the app comes back after the system had ended its process', async () => {
  const message = { messageId: 'followed', data: { route: 'menu' } };
  const launch = () => {
    jest
      .mocked(getInitialNotification)
      .mockResolvedValueOnce(message as never)
      .mockResolvedValue(null);
    let next = push;
    jest.isolateModules(() => {
      next = jest.requireActual('./index.ts').push;
    });
    next.onOpened(() => {});
    return next.getInitialMessage();
  };
  expect(await launch()).toEqual({ data: message.data });
  expect(await launch()).toBeNull();
});
