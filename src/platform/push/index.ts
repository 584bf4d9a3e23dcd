import {
  AuthorizationStatus,
  type FirebaseMessagingTypes,
  getInitialNotification,
  getMessaging,
  getToken,
  hasPermission,
  onMessage,
  onNotificationOpenedApp,
  requestPermission,
} from '@react-native-firebase/messaging';
import { PermissionsAndroid, Platform } from 'react-native';
import { deviceStorage } from '@/platform/storage';
import type { Push, PushMessage } from './contract';

const granted = (status: FirebaseMessagingTypes.AuthorizationStatus) =>
  status === AuthorizationStatus.AUTHORIZED || status === AuthorizationStatus.PROVISIONAL;

const asMessage = ({ data }: FirebaseMessagingTypes.RemoteMessage) => ({ data }) as PushMessage;

const hasText = ({ notification }: FirebaseMessagingTypes.RemoteMessage) =>
  Boolean(notification?.title || notification?.body);

type Message = FirebaseMessagingTypes.RemoteMessage;

/** The message whose notification launched the app, if one did. */
let first: Promise<Message | null> = Promise.resolve(null);

const followedKey = 'followedMessages';

/**
 * Ids of messages that were followed. Android tells of them again when it launches the app anew in a process that has
 * lived on, and when it brings the app back after it had ended the process.
 */
const followed = () => (deviceStorage.read(followedKey) ?? '').split(' ');

const follow = (message: Message) => {
  deviceStorage.write(followedKey, [...followed().slice(-20), message.messageId].join(' '));
  return asMessage(message);
};

/** The tap that launched the app comes after one that is told again. */
const findFirst = async (): Promise<Message | null> => {
  const message = await getInitialNotification(getMessaging());
  return message?.messageId && followed().includes(message.messageId) ? findFirst() : message;
};

export const push: Push = {
  requestNotifications: async () =>
    Platform.OS !== 'android' ||
    (await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.POST_NOTIFICATIONS)) ===
      PermissionsAndroid.RESULTS.GRANTED,
  hasPermission: async () => granted(await hasPermission(getMessaging())),
  requestPermission: async () => granted(await requestPermission(getMessaging())),
  getToken: async () => (await getToken(getMessaging())) || null,
  // On iOS Firebase decides what shows while the app is open, the app's own notifications included, and knows one
  // answer for all: that of firebase.json.
  onMessage: (listener) =>
    onMessage(getMessaging(), async (message) =>
      listener({ ...asMessage(message), isShown: Platform.OS === 'ios' && hasText(message) }),
    ),
  onOpened: (listener) => {
    first = findFirst().catch(() => null);
    return onNotificationOpenedApp(getMessaging(), async (message) => {
      // An iPhone tells of the tap that started the app here too.
      const isFirst = (await first)?.messageId === message.messageId;
      if (!isFirst) listener(follow(message));
    });
  },
  getInitialMessage: async () => {
    const message = await first;
    return message && follow(message);
  },
};
