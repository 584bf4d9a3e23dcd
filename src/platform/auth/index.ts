import { type FirebaseAuthTypes, getAuth, onAuthStateChanged, signOut } from '@react-native-firebase/auth';
import type { Auth, AuthUser } from './contract';

const asAuthUser = (user: FirebaseAuthTypes.User | null): AuthUser | null =>
  user && {
    id: user.uid,
    displayName: user.displayName,
    email: user.email,
    phoneNumber: user.phoneNumber,
    photoUrl: user.photoURL,
    providers: user.providerData.map(({ providerId, email }) => ({ id: providerId, email: email ?? null })),
  };

export const auth: Auth = {
  currentUser: () => asAuthUser(getAuth().currentUser),
  onUserChanged: (listener) => onAuthStateChanged(getAuth(), (user) => listener(asAuthUser(user))),
  signOut: () => signOut(getAuth()),
};
