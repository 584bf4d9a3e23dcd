import {
  confirmPlatformPayPayment,
  initStripe,
  isPlatformPaySupported,
  PaymentIntent,
  PlatformPay,
  PlatformPayButton,
  PlatformPayError,
  retrievePaymentIntent,
} from '@stripe/stripe-react-native';
import { Platform } from 'react-native';
import { currency } from '@/platform/currency';
import { settings } from '@/platform/settings';
import type { APButtonProps, ApplePay } from './contract';

const possible = Platform.OS === 'ios' && settings.MERCHANT_ID !== '';

const prepare = (publishableKey: string) => initStripe({ publishableKey, merchantIdentifier: settings.MERCHANT_ID });

export const applePay: ApplePay = {
  possible,
  async isSupported(providerKey) {
    if (!possible) return false;
    await prepare(providerKey);
    return isPlatformPaySupported();
  },
  async pay({ providerKey, clientSecret, amount, companyName, country }) {
    await prepare(providerKey);
    // What will be charged, whatever symbol the prices have.
    const intent = (await retrievePaymentIntent(clientSecret)).paymentIntent;
    const { paymentIntent, error } = await confirmPlatformPayPayment(clientSecret, {
      applePay: {
        merchantCountryCode: country,
        currencyCode: intent?.currency.toUpperCase() ?? currency,
        cartItems: [{ paymentType: PlatformPay.PaymentType.Immediate, label: companyName, amount }],
      },
    });
    if (paymentIntent) return { intentId: paymentIntent.id };
    return error.code === PlatformPayError.Canceled
      ? 'cancelled'
      : { detail: error.localizedMessage, answered: Boolean(error.type) };
  },
  async chargeOf(providerKey, clientSecret) {
    await prepare(providerKey);
    const { paymentIntent, error } = await retrievePaymentIntent(clientSecret);
    if (!paymentIntent) throw new Error(error.code);
    const { Succeeded, RequiresCapture, Processing, Canceled } = PaymentIntent.Status;
    if (paymentIntent.status === Processing) throw new Error('The payment is still under way');
    if ([Succeeded, RequiresCapture].includes(paymentIntent.status)) return { intentId: paymentIntent.id };
    return paymentIntent.status === Canceled ? 'cancelled' : 'open';
  },
};

/** Apple's own button. */
export const APButton = (props: APButtonProps) => (
  <PlatformPayButton
    {...props}
    appearance={PlatformPay.ButtonStyle.Black}
    type={PlatformPay.ButtonType.Default}
    borderRadius={20}
    style={{ width: '100%', height: 35 }}
  />
);
