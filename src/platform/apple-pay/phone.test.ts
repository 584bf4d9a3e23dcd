import { confirmPlatformPayPayment, retrievePaymentIntent } from '@stripe/stripe-react-native';

jest.mock('@stripe/stripe-react-native', () => ({
  initStripe: jest.fn(),
  retrievePaymentIntent: jest.fn(),
  confirmPlatformPayPayment: jest.fn(async () => ({ paymentIntent: { id: 'pi_1' } })),
  PlatformPay: { PaymentType: {} },
}));

const { applePay } = jest.requireActual<typeof import('./index')>('./index.tsx');

test.each([
  ['US', { paymentIntent: { currency: 'usd' } }, 'USD'],
  ['AU', { error: { code: 'Failed' } }, 'AUD'],
])('Apple’s sheet asks for the money of a merchant in %s', async (country, intent, currencyCode) => {
  jest.mocked(retrievePaymentIntent).mockResolvedValue(intent as never);
  const payment = { providerKey: 'pk', clientSecret: 'secret', amount: '12.50', companyName: 'Slice', country };
  expect(await applePay.pay(payment)).toEqual({ intentId: 'pi_1' });
  expect(confirmPlatformPayPayment).toHaveBeenLastCalledWith('secret', {
    applePay: expect.objectContaining({ merchantCountryCode: country, currencyCode }),
  });
});
