import { Platform } from 'react-native';
import {
  AccessToken,
  AEMReporterIOS,
  AppEventsLogger,
  AuthenticationToken,
  LoginManager,
  Settings,
} from 'react-native-fbsdk-next';
import { quietly } from '@/platform/analytics/quietly';
import { randomId, sha256 } from '@/platform/crypto';
import { settings } from '@/platform/settings';

type Parameters = Record<string, string | number>;

/** Where the brand has no Facebook app, any touch of the SDK ends in an error, so only this file touches it. */
const isThere = settings.FACEBOOK_APP_ID !== '';

/** An iPhone gives an access token only to apps that may track the person. This one proves who it is to Firebase too. */
async function iosToken(nonce: string) {
  const answer = await AuthenticationToken.getAuthenticationTokenIOS();
  return answer && { token: answer.authenticationToken, nonce };
}

async function androidToken() {
  const answer = await AccessToken.getCurrentAccessToken();
  return answer && { token: answer.accessToken, nonce: undefined };
}

/** The phones' Facebook SDK. */
export const facebook = {
  isThere,
  start({ track }: { track: boolean }) {
    if (!isThere) return;
    if (track) Settings.setAdvertiserTrackingEnabled(true);
    Settings.initializeSDK();
  },
  logEvent(event: string, value: number, currency: string, parameters: Parameters) {
    if (!isThere) return;
    void quietly(() => {
      AppEventsLogger.logEvent(event, value, parameters);
      AEMReporterIOS.logAEMEvent(event, value, currency, parameters);
    });
  },
  logPurchase(value: number, currency: string, parameters: Parameters) {
    if (!isThere) return;
    void quietly(() => {
      AppEventsLogger.logPurchase(value, currency, parameters);
      AEMReporterIOS.logAEMEvent('fb_mobile_purchase', value, currency, parameters);
    });
  },
  async logIn() {
    const nonce = randomId();
    const answer = await LoginManager.logInWithPermissions(['public_profile', 'email'], 'limited', await sha256(nonce));
    if (answer.isCancelled) return 'cancelled';
    if (answer.declinedPermissions?.includes('email')) return 'no-email';
    return (await (Platform.OS === 'ios' ? iosToken(nonce) : androidToken())) ?? 'cancelled';
  },
  /** Facebook forgets on this device who it was. */
  logOut: () => LoginManager.logOut(),
};
