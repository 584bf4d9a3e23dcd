import {
  createUserWithEmailAndPassword,
  deleteUser,
  EmailAuthProvider,
  type FirebaseAuthTypes,
  getAuth,
  linkWithCredential,
  onAuthStateChanged,
  PhoneAuthProvider,
  reauthenticateWithCredential,
  sendPasswordResetEmail,
  signInWithCredential,
  signInWithEmailAndPassword,
  signOut,
  unlink,
  updatePassword,
  verifyPhoneNumber,
} from '@react-native-firebase/auth';
import { attempt, ofPassword } from './codes';
import type { Auth, AuthUser, CodeNews } from './contract';
import { providers, signOutOfProviders } from './providers';

const asAuthUser = (user: FirebaseAuthTypes.User): AuthUser => ({
  id: user.uid,
  displayName: user.displayName,
  email: user.email,
  phoneNumber: user.phoneNumber,
  photoUrl: user.photoURL,
  providers: user.providerData.map(({ providerId, email }) => ({ id: providerId, email: email ?? null })),
});

const userOf = ({ user }: FirebaseAuthTypes.UserCredential) => asAuthUser(user);

const done = () => 'done' as const;

function signedIn() {
  const user = getAuth().currentUser;
  if (!user) throw { code: 'auth/no-current-user' };
  return user;
}

const newsOf = ({ state, verificationId }: FirebaseAuthTypes.PhoneAuthSnapshot): CodeNews => {
  // "timeout": the phone has given up reading the message by itself.
  if (state === 'sent' || state === 'timeout') return { kind: 'sent', id: verificationId };
  return { kind: state === 'verified' ? 'proven' : 'failed' };
};

/** Seconds for which Android watches for the message. */
const watchesFor = 60;

/** While it watches, Android texts the same number again only when it is told to. */
let texted = '';

export const auth: Auth = {
  currentUser: () => {
    const user = getAuth().currentUser;
    return user && asAuthUser(user);
  },
  onUserChanged: (listener) => onAuthStateChanged(getAuth(), (user) => listener(user && asAuthUser(user))),
  signOut: async () => {
    signOutOfProviders();
    if (getAuth().currentUser) await signOut(getAuth());
  },

  signInWithPassword: (email, password) =>
    attempt(() => signInWithEmailAndPassword(getAuth(), email, password).then(userOf), ofPassword),
  createAccount: (email, password) =>
    attempt(() => createUserWithEmailAndPassword(getAuth(), email, password).then(userOf)),
  sendPasswordReset: (email) => attempt(() => sendPasswordResetEmail(getAuth(), email).then(done)),
  changePassword: (current, next) =>
    attempt(async () => {
      const user = signedIn();
      await reauthenticateWithCredential(user, EmailAuthProvider.credential(user.email ?? '', current));
      return updatePassword(user, next).then(done);
    }, ofPassword),
  deleteUser: () =>
    attempt(async () => {
      await deleteUser(signedIn());
      signOutOfProviders();
      return done();
    }),

  offers: (provider) => providers[provider].isOffered(),
  identify: (provider) => attempt(providers[provider].identify),
  signInWith: ({ credential }) =>
    attempt(() => signInWithCredential(getAuth(), credential as FirebaseAuthTypes.AuthCredential).then(userOf)),

  textCode: (number, tell) => {
    // The service's own listener can't be stopped.
    let isHeard = true;
    const isAgain = number === texted;
    texted = number;
    verifyPhoneNumber(getAuth(), number, watchesFor, isAgain).on(
      'state_changed',
      (snapshot) => isHeard && tell(newsOf(snapshot)),
      ({ code }) => console.warn('No code was texted:', code),
    );
    return () => {
      isHeard = false;
    };
  },
  signInWithCode: (id, digits) =>
    attempt(() => signInWithCredential(getAuth(), PhoneAuthProvider.credential(id, digits)).then(userOf)),
  linkCode: (id, digits) =>
    attempt(async () => {
      const user = signedIn();
      // It fails where no number is linked; where one stays, the link says so.
      await unlink(user, PhoneAuthProvider.PROVIDER_ID).catch(() => {});
      return linkWithCredential(user, PhoneAuthProvider.credential(id, digits)).then(userOf);
    }),
};
