import { onSandboxEvent } from '@/platform/sandbox/events';
import { startedBy } from '@/platform/sandbox/start';
import { settings } from '@/platform/settings';
import type { Push } from './contract';

/** A browser gets its messages from the sandbox, and none in a brand's own build. */
export const push: Push = {
  requestNotifications: async () => settings.sandbox,
  hasPermission: async () => settings.sandbox,
  requestPermission: async () => settings.sandbox,
  getToken: async () => (settings.sandbox ? 'sandbox-browser' : null),
  onMessage: (listener) => onSandboxEvent('message', listener),
  onOpened: (listener) => onSandboxEvent('opened-message', listener),
  getInitialMessage: async () => {
    const data = startedBy('message');
    return data ? { data: JSON.parse(data) } : null;
  },
};
