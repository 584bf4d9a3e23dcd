const known = [
  'auth/invalid-email',
  'auth/user-not-found',
  'auth/wrong-password',
  'auth/weak-password',
  'auth/email-already-in-use',
  'auth/network-error',
  'auth/credential-already-in-use',
  'auth/provider-already-linked',
  'auth/invalid-verification-code',
  'auth/invalid-verification-id',
  'auth/code-expired',
  /** A brand's own build, in a browser. */
  'auth/not-here',
] as const;

/** The refusals that the app tells apart. */
export type AuthCode = (typeof known)[number] | 'auth/unknown';

type Meanings = Record<string, AuthCode>;

/** What the service says today for what it once said otherwise. */
const renamed: Meanings = {
  'auth/network-request-failed': 'auth/network-error',
  'auth/session-expired': 'auth/code-expired',
};

/** Where a password is checked, the service doesn't say which half was wrong. */
export const ofPassword: Meanings = {
  'auth/invalid-credential': 'auth/wrong-password',
  'auth/invalid-login-credentials': 'auth/wrong-password',
};

/** What a step of the service gives, or the code of its failure. Only the code is logged: the rest may quote a secret. */
export async function attempt<T>(step: () => Promise<T>, meanings: Meanings = {}): Promise<T | AuthCode> {
  try {
    return await step();
  } catch (cause) {
    const code = String((cause as { code?: unknown } | null)?.code);
    console.warn('The authentication service refused:', code);
    return meanings[code] ?? renamed[code] ?? known.find((each) => each === code) ?? 'auth/unknown';
  }
}
