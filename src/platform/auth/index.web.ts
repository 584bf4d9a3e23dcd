import { onSandboxEvent } from '@/platform/sandbox/events';
import { settings } from '@/platform/settings';
import { deviceStorage } from '@/platform/storage';
import { attempt, ofPassword } from './codes';
import type { Auth, AuthUser, CodeNews, Identity } from './contract';

/** In a browser, people sign in through the sandbox; in a brand's own build nobody can. */
const key = 'sandbox.signed-in';

const remembered = (): AuthUser | null => {
  if (!settings.sandbox) return null;
  try {
    return JSON.parse(deviceStorage.read(key) ?? 'null');
  } catch {
    return null;
  }
};

let user = remembered();
const listeners = new Set<(user: AuthUser | null) => void>();

function become<Next extends AuthUser | null>(next: Next) {
  const isAnother = next?.id !== user?.id;
  user = next;
  if (next) deviceStorage.write(key, JSON.stringify(next));
  else deviceStorage.remove(key);
  if (isAnother) for (const listener of [...listeners]) listener(next);
  return next;
}

onSandboxEvent('sign-in', (event) => become(event.user));

/** Asks the sandbox, and fails as the phones' service does. */
async function ask<Answer>(operation: string, body: object): Promise<Answer> {
  if (!settings.sandbox) throw { code: 'auth/not-here' };
  const address = new URL(`/identity/${operation}`, settings.PLENWICK_API_URL);
  const reply = await fetch(address, { method: 'POST', body: JSON.stringify({ asking: user?.id, ...body }) })
    .then((response) => response.json())
    .catch(() => ({ errors: { code: 'auth/network-request-failed' } }));
  if (!reply.answer) throw reply.errors ?? { code: 'auth/internal-error' };
  return reply.answer;
}

const signIn = (operation: string, body: object) => ask<AuthUser>(operation, body).then(become);

export const auth: Auth = {
  currentUser: () => user,
  onUserChanged: (listener) => {
    listeners.add(listener);
    queueMicrotask(() => listeners.has(listener) && listener(user));
    return () => listeners.delete(listener);
  },
  signOut: async () => void become(null),

  signInWithPassword: (email, password) => attempt(() => signIn('password', { email, password }), ofPassword),
  createAccount: (email, password) => attempt(() => signIn('create', { email, password })),
  sendPasswordReset: (email) => attempt(() => ask<'done'>('reset', { email })),
  changePassword: (current, next) => attempt(() => ask<'done'>('change', { current, next }), ofPassword),
  deleteUser: () =>
    attempt(async () => {
      await ask('delete', {});
      become(null);
      return 'done' as const;
    }),

  offers: () => settings.sandbox,
  identify: (provider) => attempt(() => ask<Identity | 'cancelled' | 'no-email'>('identify', { provider })),
  signInWith: ({ credential }) => attempt(() => signIn('provider', { credential })),

  textCode: (number, tell) => {
    let isHeard = true;
    let timers: ReturnType<typeof setTimeout>[] = [];
    void attempt(() => ask<{ news: CodeNews; after: number }[]>('text', { number })).then((story) => {
      if (!isHeard) return;
      if (typeof story === 'string') tell({ kind: 'failed' });
      else timers = story.map(({ news, after }) => setTimeout(() => tell(news), after));
    });
    return () => {
      isHeard = false;
      timers.forEach(clearTimeout);
    };
  },
  signInWithCode: (id, digits) => attempt(() => signIn('code', { id, digits })),
  linkCode: (id, digits) =>
    attempt(async () => {
      const linked = await ask<AuthUser>('link', { id, digits });
      return linked.id === user?.id ? become(linked) : linked;
    }),
};
