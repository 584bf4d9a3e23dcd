/** @jest-environment node */
import { auth as standIn } from '@/platform/auth';
import type { Auth, AuthUser, CodeNews } from '@/platform/auth/contract';
import { sandboxForTests } from '../for-tests';
import { samplePassword } from './people';

// Built from no values at first. sandboxForTests later assigns the running sandbox's settings into
// this same object, so modules that already hold it see the port.
jest.mock('@/platform/settings', () => ({ settings: jest.requireActual('@/platform/settings/read').readBrand({}) }));
jest.mock('@/platform/auth/providers', () => ({}));

/** What the phones' service refuses with, whatever it is asked. */
let mockRefusal: string;
// Jest lifts this call above the imports and lets its factory name only outer variables that begin
// with `mock`. `mockRefusal` is read when a function is called, so each row can set its own.
jest.mock('@react-native-firebase/auth', () => {
  const refuse = async () => Promise.reject({ code: mockRefusal });
  const known = {
    getAuth: () => ({ currentUser: {} }),
    EmailAuthProvider: { credential: () => ({}) },
    PhoneAuthProvider: { credential: () => ({}) },
  };
  // A member that isn't in `known` becomes a function that rejects, so whichever service function
  // a step reaches, it fails with the row's code.
  return new Proxy(known, { get: (members, name: keyof typeof known) => members[name] ?? refuse });
});
/**
 * Loaded by its file's path, beside `standIn`, so that one step can run against both
 * implementations.
 */
const phones: Auth = jest.requireActual('../../src/platform/auth/index.ts').auth;

const { tell } = sandboxForTests();

/**
 * The first news settles the promise, and stopping then drops any later news. The digits come from
 * the newest text, so nothing else may be texted in between.
 */
async function textedTo(number: string): Promise<[id: string, digits: string]> {
  let stop = () => {};
  const news = await new Promise<CodeNews>((resolve) => (stop = standIn.textCode(number, resolve)));
  stop();
  const { signingIn } = await tell('signing-in');
  return [news.kind === 'sent' ? news.id : '', signingIn.texts[0].digits];
}

// Each test starts with Ava signed in, because changing a password, linking a number and deleting
// a user need somebody signed in.
beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  await tell('reset');
  await standIn.signInWithPassword('ava@example.com', samplePassword);
});

const mia = { email: 'mia@example.com', number: '+61491570156' };
const free = '+61491570110';

test.each<[string, string, (auth: Auth) => Promise<unknown>]>([
  ['auth/invalid-credential', 'auth/wrong-password', (auth) => auth.signInWithPassword(mia.email, 'secret-guess')],
  ['auth/invalid-credential', 'auth/wrong-password', (auth) => auth.changePassword('secret-guess', 'another')],
  ['auth/invalid-email', 'auth/invalid-email', (auth) => auth.signInWithPassword('mia', 'secret-guess')],
  ['auth/user-not-found', 'auth/user-not-found', (auth) => auth.sendPasswordReset('who@example.com')],
  ['auth/weak-password', 'auth/weak-password', (auth) => auth.createAccount('new@example.com', '123')],
  ['auth/email-already-in-use', 'auth/email-already-in-use', (auth) => auth.createAccount(mia.email, 'secret-guess')],
  ['auth/invalid-verification-id', 'auth/invalid-verification-id', (auth) => auth.linkCode('none', '123456')],
  [
    'auth/invalid-verification-code',
    'auth/invalid-verification-code',
    async (auth) => auth.signInWithCode((await textedTo(free))[0], '000000'),
  ],
  [
    'auth/credential-already-in-use',
    'auth/credential-already-in-use',
    async (auth) => auth.linkCode(...(await textedTo(mia.number))),
  ],
  [
    'auth/session-expired',
    'auth/code-expired',
    async (auth) => {
      // Must come before the text is asked for: whether a code is expired is settled when it is
      // made.
      await tell('signing-in', { code: 'expired' });
      return auth.linkCode(...(await textedTo(free)));
    },
  ],
  [
    'auth/network-request-failed',
    'auth/network-error',
    async (auth) => {
      await tell('misbehave', { path: 'identity', how: 'silent' });
      return auth.deleteUser();
    },
  ],
  [
    'auth/invalid-credential',
    'auth/unknown',
    async (auth) => {
      await tell('misbehave', { path: 'identity', how: 'refused' });
      return auth.signInWith({ credential: 'google' });
    },
  ],
])('what the service calls %s is %s, on phones and in the sandbox', async (said, code, step) => {
  mockRefusal = said;
  expect([await step(phones), await step(standIn)]).toEqual([code, code]);
  // The guessed passwords contain "secret", so a warning that repeated one would fail here.
  expect(JSON.stringify(jest.mocked(console.warn).mock.calls)).not.toContain('secret');
});

test('a code opens the account that has its number, once, and only a change of person is reported', async () => {
  const reported: (AuthUser | null)[] = [];
  const stop = standIn.onUserChanged((user) => reported.push(user));
  // Ava is signed in already, so neither this nor the number linked below adds a second report of
  // her.
  await standIn.signInWithPassword('ava@example.com', samplePassword);
  expect(await standIn.linkCode(...(await textedTo(free)))).toMatchObject({ phoneNumber: free });
  const code = await textedTo(mia.number);
  await standIn.signInWithCode(...code);
  await standIn.signOut();
  await standIn.signOut();
  // The code went to Mia's sign-in above. The two sign-outs in between give a single report of
  // nobody.
  expect(await standIn.signInWithCode(...code)).toBe('auth/code-expired');
  stop();
  expect(reported.map((user) => user?.id)).toEqual(['sandbox-ava', 'sandbox-mia', undefined]);
});
