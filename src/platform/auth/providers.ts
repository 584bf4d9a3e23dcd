import { appleAuth, appleAuthAndroid } from '@invertase/react-native-apple-authentication';
import { AppleAuthProvider, FacebookAuthProvider, GoogleAuthProvider } from '@react-native-firebase/auth';
import { GoogleSignin } from '@react-native-google-signin/google-signin';
import { Platform } from 'react-native';
import { AccessToken, LoginManager } from 'react-native-fbsdk-next';
import { randomId } from '@/platform/crypto';
import { settings } from '@/platform/settings';
import type { Identity, Provider } from './contract';

type Way = { isOffered(): boolean; identify(): Promise<Identity | 'cancelled' | 'no-email'> };

const google: Way = {
  isOffered: () => Boolean(settings.APP_WEB_CLIENT_ID),
  identify: async () => {
    GoogleSignin.configure({ iosClientId: settings.APP_IOS_CLIENT_ID, webClientId: settings.APP_WEB_CLIENT_ID });
    // Android would take the last account again without asking who this is.
    await GoogleSignin.signOut().catch(() => {});
    if ((await GoogleSignin.signIn()).type === 'cancelled') return 'cancelled';
    const { idToken, accessToken } = await GoogleSignin.getTokens();
    return { credential: GoogleAuthProvider.credential(idToken, accessToken) };
  },
};

const facebook: Way = {
  isOffered: () => Boolean(settings.FACEBOOK_APP_ID),
  identify: async () => {
    if ((await LoginManager.logInWithPermissions(['public_profile', 'email'])).isCancelled) return 'cancelled';
    const token = await AccessToken.getCurrentAccessToken();
    if (!token) return 'cancelled';
    if (token.declinedPermissions.includes('email')) return 'no-email';
    return { credential: FacebookAuthProvider.credential(token.accessToken) };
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
  facebook,
  apple: Platform.OS === 'ios' ? appleOnIos : appleOnAndroid,
};
