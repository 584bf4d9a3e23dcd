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

export interface Auth {
  currentUser(): AuthUser | null;
  /** Calls back once soon after this call and after every sign-in and sign-out; answers how to stop. */
  onUserChanged(listener: (user: AuthUser | null) => void): () => void;
  signOut(): Promise<void>;
}
