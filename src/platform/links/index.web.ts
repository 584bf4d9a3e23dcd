import { Linking } from 'react-native';
import { onSandboxEvent } from '@/platform/sandbox/events';
import { startedBy } from '@/platform/sandbox/start';
import type { Links } from './contract';

/** A browser starts the app by its own address; links that arrive later come from the sandbox. */
export const links: Links = {
  getInitialLink: async () => ({ url: startedBy('link') ?? window.location.href }),
  onLink: (listener) => onSandboxEvent('link', listener),
  canOpen: async (url) => /^(https?|mailto|tel):/i.test(url),
  open: (url) => Linking.openURL(url),
};
