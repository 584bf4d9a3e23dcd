import { Linking, Platform } from 'react-native';
import { keepingOwnLinks } from './own-links';

/** Android opens these, but doesn't tell an app who takes them. */
const untold = /^(tel|mailto):/i;

export const links = keepingOwnLinks({
  getInitialLink: async () => {
    const url = await Linking.getInitialURL();
    return url ? { url } : null;
  },
  onLink: (listener) => {
    const subscription = Linking.addEventListener('url', listener);
    return () => subscription.remove();
  },
  canOpen: async (url) => (Platform.OS === 'android' && untold.test(url)) || Linking.canOpenURL(url),
  open: (url) => Linking.openURL(url),
  openSettings: () => Linking.openSettings(),
});
