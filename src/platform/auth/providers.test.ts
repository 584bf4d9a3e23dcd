import { GoogleSignin } from '@react-native-google-signin/google-signin';
import { facebook } from '@/platform/facebook';
import { settings } from '@/platform/settings';
import { signOutOfProviders } from './providers';

jest.mock('@/platform/settings', () => ({ settings: {} }));
jest.mock('@react-native-firebase/auth', () => ({}));
jest.mock('@invertase/react-native-apple-authentication', () => ({ appleAuth: {}, appleAuthAndroid: {} }));
jest.mock('@react-native-google-signin/google-signin', () => ({
  GoogleSignin: { configure: jest.fn(), signOut: jest.fn() },
}));
jest.mock('@/platform/facebook', () => ({ facebook: { isThere: false, logOut: jest.fn() } }));

test('only the providers that the brand has are signed out of, and none holds the others up', async () => {
  jest.spyOn(console, 'warn').mockReturnValue();
  const google = jest.mocked(GoogleSignin.signOut).mockRejectedValue(new Error('Out of reach'));
  const logOut = jest.mocked(facebook.logOut);
  signOutOfProviders();
  expect([google.mock.calls.length, logOut.mock.calls.length]).toEqual([0, 0]);
  Object.assign(settings, { APP_WEB_CLIENT_ID: 'google' });
  Object.assign(facebook, { isThere: true });
  signOutOfProviders();
  expect([google.mock.calls.length, logOut.mock.calls.length]).toEqual([1, 1]);
});
