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

let first: Promise<FirebaseMessagingTypes.RemoteMessage | null> | undefined;

/** The message whose notification started the app, if one did. */
const firstMessage = () => {
  first ??= getInitialNotification(getMessaging()).catch(() => null);
  return first;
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
    const first = firstMessage();
    return onNotificationOpenedApp(getMessaging(), async (message) => {
      // An iPhone tells of the tap that started the app here too.
      const isFirst = (await first)?.messageId === message.messageId;
      if (!isFirst) listener(asMessage(message));
    });
  },
  getInitialMessage: async () => {
    const message = await firstMessage();
    return message && asMessage(message);
  },
};
