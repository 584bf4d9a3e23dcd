import { Linking } from 'react-native';
import { onSandboxEvent } from '@/platform/sandbox/events';
import { startedBy } from '@/platform/sandbox/start';
import { keepingOwnLinks } from './own-links';

/** A browser starts the app by its own address; links that arrive later come from the sandbox. */
export const links = keepingOwnLinks({
  getInitialLink: async () => ({ url: startedBy('link') ?? window.location.href }),
  onLink: (listener) => onSandboxEvent('link', listener),
  canOpen: async (url) => /^(https?|mailto|tel):/i.test(url),
  open: (url) => Linking.openURL(url),
  // No page may open a browser's settings.
  openSettings: async () =>
    window.alert("This page's permissions are behind the sign at the left of the browser's address bar."),
});
