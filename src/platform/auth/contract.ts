import type { AuthCode } from './codes';

/** Somebody who is signed in to the authentication service. */
export type AuthUser = {
  id: string;
  displayName: string | null;
  email: string | null;
  phoneNumber: string | null;
  photoUrl: string | null;
  /** The ways to sign in that are linked to the account. */
  providers: { id: string; email: string | null }[];
};

export type Provider = 'google' | 'facebook' | 'apple';

/** A provider's word for who somebody is. It is a secret, and signs nobody in by itself. */
export type Identity = {
  credential: unknown;
  /** Apple gives them the first time alone, and empty ones after that. */
  names?: { givenName: string; familyName: string };
};

/** What becomes of a texted code. One request can tell several of these, some of them late. */
export type CodeNews =
  | { kind: 'sent'; id: string }
  /** The phone has read the message by itself. Nobody is signed in by that, and nothing is linked. */
  | { kind: 'proven' }
  | { kind: 'failed' };

/** Nothing here rejects but `signOut`: a refusal is answered as its code. */
export interface Auth {
  currentUser(): AuthUser | null;
  /** Calls back once soon after this call and whenever the person changes; answers how to stop. */
  onUserChanged(listener: (user: AuthUser | null) => void): () => void;
  /** Resolves also where nobody is signed in. */
  signOut(): Promise<void>;

  signInWithPassword(email: string, password: string): Promise<AuthUser | AuthCode>;
  /** Signs the new person in. */
  createAccount(email: string, password: string): Promise<AuthUser | AuthCode>;
  sendPasswordReset(email: string): Promise<'done' | AuthCode>;
  /** Has whoever is signed in prove their present password first. */
  changePassword(current: string, next: string): Promise<'done' | AuthCode>;
  /** Deletes whoever is signed in, which signs them out. Usually refused long after the sign-in. */
  deleteUser(): Promise<'done' | AuthCode>;

  /** Whether this build and this device can ask the provider. */
  offers(provider: Provider): boolean;
  /** Opens the provider's own screens. "no-email": the person kept their address back. */
  identify(provider: Provider): Promise<Identity | 'cancelled' | 'no-email' | AuthCode>;
  signInWith(identity: Identity): Promise<AuthUser | AuthCode>;

  /** Texts a code to a number such as +61491570156; answers how to stop hearing of it. */
  textCode(number: string, tell: (news: CodeNews) => void): () => void;
  /** Signs in whoever has the number: a full account where it is linked to one. */
  signInWithCode(id: string, digits: string): Promise<AuthUser | AuthCode>;
  /** Makes the number that of whoever is signed in, in place of an earlier one. */
  linkCode(id: string, digits: string): Promise<AuthUser | AuthCode>;
}
