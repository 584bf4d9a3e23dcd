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
import type { Push, PushMessage } from './contract';

const granted = (status: FirebaseMessagingTypes.AuthorizationStatus) =>
  status === AuthorizationStatus.AUTHORIZED || status === AuthorizationStatus.PROVISIONAL;

const asMessage = ({ data }: FirebaseMessagingTypes.RemoteMessage) => ({ data }) as PushMessage;

const hasText = ({ notification }: FirebaseMessagingTypes.RemoteMessage) =>
  Boolean(notification?.title || notification?.body);

type Message = FirebaseMessagingTypes.RemoteMessage;

/** The message whose notification launched the app, if one did. */
let first: Promise<Message | null> = Promise.resolve(null);
/** Android launches the app anew in a process that has lived on, and then tells again of taps that came since. */
const followed = new Set<string | undefined>();

const follow = (message: Message) => {
  followed.add(message.messageId);
  return asMessage(message);
};

/** The tap that launched the app comes after one that is told again. */
const findFirst = async (): Promise<Message | null> => {
  const message = await getInitialNotification(getMessaging());
  return message && followed.has(message.messageId) ? findFirst() : message;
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
