import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';

/** The picture that the device shows while the app's code is loaded. A browser has the page's own content for that. */
export const splash = {
  keep: () => void preventAutoHideAsync().catch(() => {}),
  hide: () => void hideAsync().catch(() => {}),
};
