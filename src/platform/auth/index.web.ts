import { onSandboxEvent } from '@/platform/sandbox/events';
import { deviceStorage } from '@/platform/storage';
import type { Auth, AuthUser } from './contract';

/** In a browser, people sign in through the sandbox; in a brand's own build nobody can. */
const key = 'sandbox.signed-in';

const remembered = (): AuthUser | null => {
  try {
    return JSON.parse(deviceStorage.read(key) ?? 'null');
  } catch {
    return null;
  }
};

let user = remembered();
const listeners = new Set<(user: AuthUser | null) => void>();

const change = (next: AuthUser | null) => {
  user = next;
  if (next) deviceStorage.write(key, JSON.stringify(next));
  else deviceStorage.remove(key);
  for (const listener of [...listeners]) listener(next);
};

onSandboxEvent('sign-in', (event) => change(event.user));

export const auth: Auth = {
  currentUser: () => user,
  onUserChanged: (listener) => {
    listeners.add(listener);
    queueMicrotask(() => listeners.has(listener) && listener(user));
    return () => listeners.delete(listener);
  },
  signOut: async () => change(null),
};
