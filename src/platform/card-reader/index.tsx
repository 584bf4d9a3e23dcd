import { requestNeededAndroidPermissions, StripeTerminalProvider } from '@stripe/stripe-terminal-react-native';
import { PermissionsAndroid, Platform } from 'react-native';
import type { AskReaderPermissions, CardReaderProviderProps } from './contract';

/** Of the reader's error messages. */
const locale = { type: 'hardcoded', locale: 'en-US' } as const;

export const CardReaderProvider = ({ fetchToken, children }: CardReaderProviderProps) => (
  <StripeTerminalProvider logLevel="verbose" localeConfig={locale} tokenProvider={fetchToken as () => Promise<string>}>
    {children}
  </StripeTerminalProvider>
);

/** Android 12, the first to ask for Bluetooth. */
const asksForBluetooth = 31;

export const askReaderPermissions: AskReaderPermissions = async () => {
  if (Platform.OS !== 'android') return 'granted';
  const { error } = await requestNeededAndroidPermissions({
    accessFineLocation: {
      title: 'Location Permission',
      message: 'Stripe Terminal needs access to your location',
      buttonPositive: 'Accept',
    },
  });
  if (error) return 'no-location';
  if (Platform.Version < asksForBluetooth) return 'granted';
  const answer = await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.BLUETOOTH_SCAN, {
    title: 'Bluetooth Permission',
    message: 'Stripe Terminal needs access to your bluetooth',
    buttonPositive: 'Accept',
  });
  return answer === PermissionsAndroid.RESULTS.GRANTED ? 'granted' : 'no-bluetooth';
};
