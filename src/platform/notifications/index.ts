import { File, Paths } from 'expo-file-system';
import * as ExpoNotifications from 'expo-notifications';
import { Platform } from 'react-native';
import type { Notifications } from './contract';

// Without this, nothing is shown while the app is open.
ExpoNotifications.setNotificationHandler({
  handleNotification: async () => ({
    shouldShowBanner: true,
    shouldShowList: true,
    shouldPlaySound: true,
    shouldSetBadge: false,
  }),
});

/** iOS attaches files only. A picture that can't be had leaves the text. */
const attachments = async (picture: string) => {
  try {
    const file = await File.downloadFileAsync(picture, Paths.cache, { idempotent: true });
    return [{ identifier: 'picture', url: file.uri, type: null }];
  } catch {
    return [];
  }
};

export const notifications: Notifications = {
  createChannel: async ({ id, name }) => {
    await ExpoNotifications.setNotificationChannelAsync(id, {
      name,
      importance: ExpoNotifications.AndroidImportance.DEFAULT,
    });
  },
  display: async ({ title, body, channel, picture }) => {
    await ExpoNotifications.scheduleNotificationAsync({
      content: {
        title: title ?? null,
        body: body ?? null,
        ...(Platform.OS === 'ios' && picture && { attachments: await attachments(picture) }),
      },
      trigger: Platform.OS === 'android' ? { channelId: channel } : null,
    });
  },
};
