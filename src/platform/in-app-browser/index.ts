import { dismissAuthSession, openAuthSessionAsync } from 'expo-web-browser';
import { Platform } from 'react-native';
import type { InAppBrowser } from './contract';

export const inAppBrowser: InAppBrowser = {
  leadsBack: true,
  async openAuth(url) {
    const result = await openAuthSessionAsync(url, null, {
      preferEphemeralSession: true,
      createTask: false,
      showTitle: false,
      enableBarCollapsing: true,
      enableDefaultShareMenuItem: false,
    });
    return result.type === 'success' ? result.url : null;
  },
  closeAuth() {
    // Android's goes with the link that leads back, and can't be closed from here.
    if (Platform.OS === 'ios') dismissAuthSession();
  },
};
