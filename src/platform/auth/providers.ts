import { appleAuth, appleAuthAndroid } from '@invertase/react-native-apple-authentication';
import { AppleAuthProvider, FacebookAuthProvider, GoogleAuthProvider } from '@react-native-firebase/auth';
import { GoogleSignin } from '@react-native-google-signin/google-signin';
import { Platform } from 'react-native';
import { randomId } from '@/platform/crypto';
import { facebook } from '@/platform/facebook';
import { settings } from '@/platform/settings';
import type { Identity, Provider } from './contract';

type Way = {
  isOffered(): boolean;
  identify(): Promise<Identity | 'cancelled' | 'no-email'>;
  /** Ends the provider's own sign-in on this device. What the person has allowed the app stays allowed. */
  signOut?(): Promise<unknown>;
};

const google: Way = {
  isOffered: () => Boolean(settings.APP_WEB_CLIENT_ID),
  signOut: async () => {
    // Android refuses every call before this one.
    GoogleSignin.configure({ iosClientId: settings.APP_IOS_CLIENT_ID, webClientId: settings.APP_WEB_CLIENT_ID });
    return GoogleSignin.signOut();
  },
  identify: async () => {
    // Android would take the last account again without asking who this is.
    await google.signOut?.().catch(() => {});
    if ((await GoogleSignin.signIn()).type === 'cancelled') return 'cancelled';
    const { idToken, accessToken } = await GoogleSignin.getTokens();
    return { credential: GoogleAuthProvider.credential(idToken, accessToken) };
  },
};

const byFacebook: Way = {
  isOffered: () => facebook.isThere,
  signOut: async () => facebook.logOut(),
  identify: async () => {
    const answer = await facebook.logIn();
    return typeof answer === 'string'
      ? answer
      : { credential: FacebookAuthProvider.credential(answer.token, answer.nonce) };
  },
};

const appleOnIos: Way = {
  isOffered: () => appleAuth.isSupported,
  identify: async () => {
    const { user, identityToken, nonce, fullName } = await appleAuth.performRequest({
      requestedOperation: appleAuth.Operation.LOGIN,
      requestedScopes: [appleAuth.Scope.FULL_NAME, appleAuth.Scope.EMAIL],
    });
    if ((await appleAuth.getCredentialStateForUser(user)) !== appleAuth.State.AUTHORIZED) return 'cancelled';
    return {
      credential: AppleAuthProvider.credential(identityToken, nonce),
      names: { givenName: fullName?.givenName ?? '', familyName: fullName?.familyName ?? '' },
    };
  },
};

const appleOnAndroid: Way = {
  isOffered: () => Boolean(settings.APPLE_SERVICE_ID && appleAuthAndroid.isSupported),
  identify: async () => {
    const [nonce, state] = [randomId(), randomId()];
    appleAuthAndroid.configure({
      clientId: settings.APPLE_SERVICE_ID,
      redirectUri: settings.APPLE_REDIRECT_URI,
      responseType: appleAuthAndroid.ResponseType.ALL,
      scope: appleAuthAndroid.Scope.ALL,
      nonce,
      state,
    });
    const answer = await appleAuthAndroid.signIn();
    // Another state is the answer to somebody else's question.
    if (answer.state !== state || !answer.id_token) return 'cancelled';
    return { credential: AppleAuthProvider.credential(answer.id_token, nonce) };
  },
};

/** The providers' own screens on a phone. */
export const providers: Record<Provider, Way> = {
  google,
  facebook: byFacebook,
  apple: Platform.OS === 'ios' ? appleOnIos : appleOnAndroid,
};

/** Nobody waits for this: it is over before the next person can ask a provider, and the app's own sign-out counts. */
export function signOutOfProviders() {
  for (const [name, way] of Object.entries(providers)) {
    if (!way.signOut || !way.isOffered()) continue;
    way.signOut().catch((cause) => console.warn(`Signing out of ${name} failed`, cause));
  }
}
