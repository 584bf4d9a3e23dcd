import { selectedSite } from '@/core/catalogue/site';
import type { Message } from '@/core/model/checkout-message';
import { countryOf } from '@/core/model/site';
import { signedInId } from '@/core/session/customer';
import { store } from '@/core/state/store';
import { applePay } from '@/platform/apple-pay';
import { settings } from '@/platform/settings';
import {
  type ChargeCallbacks,
  type ChargeStatus,
  type Due,
  type PaymentResult,
  providerKeys,
  withPaymentTimeout,
} from './payment';
import { askProvider } from './provider-request';

const uhOh = (detail?: string): Message => ({
  title: 'Uh oh!',
  body: detail || 'Something went wrong. Please try again.',
});

const providerKey = () => providerKeys()?.key ?? '';

export const checkIfApplePaySupported = () =>
  applePay.isSupported(providerKey()).catch((cause) => {
    console.warn('Apple Pay support error', cause);
    return false;
  });

/** Unlike every other request to the backend, this one is authorised with the app's client id, not an access token. */
const askForIntent = ({ total, orderTypeId, siteId }: Due) =>
  askProvider<{ client_secret: string }>(
    'createApplePayPayment',
    `${settings.PLENWICK_API_URL}company/${store.getState().company?.id}/paymentintent.json`,
    {
      method: 'POST',
      headers: {
        Accept: 'application/json',
        'Content-Type': 'application/json',
        Authorization: `Bearer ${settings.ACCESS_TOKEN}`,
      },
      body: JSON.stringify({
        order_total: total,
        customer_id: signedInId() ?? '',
        order_type_id: orderTypeId,
        site_id: siteId,
      }),
    },
  );

export async function applePayChargeStatus(clientSecret: string): Promise<ChargeStatus> {
  const charge = await withPaymentTimeout(
    applePay.chargeOf(providerKey(), clientSecret).catch(() => 'REQUEST_FAILED' as const),
  );
  if (typeof charge === 'object') return { payment_intent_id: charge.intentId };
  if (charge === 'REQUEST_FAILED') return 'unknown';
  return charge === 'open' ? charge : 'not-charged';
}

/**
 * Charges before the order is sent. An intent charges only once: while an earlier payment may still arrive, as after a
 * minute without a network, the new one is made with the same intent.
 */
export async function payWithApplePay(due: Due, callbacks: ChargeCallbacks): Promise<PaymentResult> {
  const { openAttempt } = callbacks;
  const clientSecret = openAttempt?.of === 'apple_pay' ? openAttempt.code : (await askForIntent(due))?.client_secret;
  if (!clientSecret) return { failed: uhOh() };

  callbacks.saveAttempt({ of: 'apple_pay', code: clientSecret });
  const outcome = await applePay
    .pay({
      providerKey: providerKey(),
      clientSecret,
      amount: due.total.toFixed(2),
      companyName: store.getState().company?.name ?? '',
      country: countryOf(selectedSite()),
    })
    .catch(() => ({ detail: undefined, answered: false }));
  // The earlier payment may still arrive, whatever became of this one.
  const end = () => openAttempt || callbacks.dropAttempt();
  if (outcome === 'cancelled') {
    end();
    return outcome;
  }
  if ('intentId' in outcome) return { paid: { payment_intent_id: outcome.intentId } };

  console.warn('Apple Pay error', outcome.detail);
  const charge = await applePayChargeStatus(clientSecret);
  if (charge === 'unknown') return charge;
  if (typeof charge === 'object') return { paid: charge };
  if (outcome.answered) end();
  return { failed: uhOh(outcome.detail) };
}
