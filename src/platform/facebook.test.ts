import { Platform } from 'react-native';
import { LoginManager } from 'react-native-fbsdk-next';
import { facebook } from './facebook';

jest.mock('react-native-fbsdk-next', () => ({
  LoginManager: { logInWithPermissions: jest.fn() },
  AuthenticationToken: { getAuthenticationTokenIOS: async () => ({ authenticationToken: 'proof' }) },
  AppEventsLogger: {
    logEvent: () => {
      throw new Error('The SDK was not initialised');
    },
  },
}));
jest.mock('@/platform/settings', () => ({ settings: { FACEBOOK_APP_ID: '1' } }));
jest.mock('@/platform/crypto', () => ({
  randomId: () => 'nonce',
  sha256: async (text: string) => `hash of ${text}`,
}));

test('a report that fails stops nobody', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  facebook.logEvent('fb_mobile_add_to_cart', 1, 'AUD', {});
  expect(warn).toHaveBeenCalled();
});

test('an iPhone proves who somebody is without tracking them', async () => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  const logIn = jest.mocked(LoginManager.logInWithPermissions).mockResolvedValue({ isCancelled: false });
  expect(await facebook.logIn()).toEqual({ token: 'proof', nonce: 'nonce' });
  expect(logIn.mock.calls).toEqual([[expect.anything(), 'limited', 'hash of nonce']]);
});
