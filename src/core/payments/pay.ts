import type { ChargeAttempt, Payment } from '@/core/model/order';
import type { PaymentType, SavedCard } from '@/core/model/payment';
import { store } from '@/core/state/store';
import { priceText } from '@/core/theme/price-text';
import { cardEntry } from '@/platform/card-entry';
import { applePayChargeStatus, payWithApplePay } from './apple-pay';
import { ewayChargeStatus, getEncryptedCardCVN, payWithEway } from './eway';
import { cardNotAdded, noMethod, providerFailed } from './messages';
import type { ChargeStatus, Due, PaymentCallbacks, PaymentResult, PaymentSource } from './payment';
import { payWithPaypal } from './paypal';
import { payAtReader, readerChargeStatus } from './reader';
import { refreshCards, saveEwayCard, saveToken } from './saved-cards';
import { fetchStripeToken } from './stripe';
import { digitsOf, parseExpiry, type TypedCard, twoDigits } from './typed-card';

const resultOf = (name: keyof Payment, value: string | undefined): PaymentResult =>
  value ? { paid: { [name]: value } } : { failed: providerFailed };

/** Pays with a new card. A guest's token is charged once; a signed-in customer's card is saved, and then charged. */
async function payByToken(
  fetchToken: () => Promise<string | undefined>,
  callbacks: PaymentCallbacks,
): Promise<PaymentResult> {
  if (!store.getState().user) return resultOf('token', await fetchToken());
  const card = await saveToken(fetchToken);
  if (!card) return { failed: cardNotAdded };
  // The card is saved and can pay, even if refreshing the customer's list fails.
  await refreshCards();
  callbacks.saved(card);
  return { paid: { token: card.id } };
}

const isSameCard = ({ number, expiry }: TypedCard, { last4, exp_month, exp_year }: SavedCard) => {
  const { month, year } = parseExpiry(expiry);
  return digitsOf(number).endsWith(last4) && Number(exp_month) === month && twoDigits(exp_year) === twoDigits(year);
};

/** Saves a signed-in customer's new card, once however often they try, and charges the typed one. */
async function payByNewEwayCard(due: Due, card: TypedCard, callbacks: PaymentCallbacks): Promise<PaymentResult> {
  const { user } = store.getState();
  if (user && !user.cards?.some((saved) => isSameCard(card, saved))) {
    if (!(await saveEwayCard(card))) return { failed: cardNotAdded };
    await refreshCards();
  }
  return payWithEway(due, card, callbacks);
}

async function payInSquareEntry({ total }: Due, callbacks: PaymentCallbacks): Promise<PaymentResult> {
  const nonce = await cardEntry.open(`Complete Order (${priceText(total)})`);
  return nonce === null ? 'cancelled' : payByToken(async () => nonce, callbacks);
}

/** Does what this kind of payment needs before the order can be sent: a token, the customer's consent, or the charge. */
export async function pay(due: Due, source: PaymentSource, callbacks: PaymentCallbacks): Promise<PaymentResult> {
  if (due.total === 0) return { paid: {} };
  switch (source.by) {
    case 'card':
      if (due.method === 'eway') return payByNewEwayCard(due, source.card, callbacks);
      return due.method === 'stripe'
        ? payByToken(() => fetchStripeToken(source.card), callbacks)
        : { failed: noMethod };
    case 'saved':
      if (due.method === 'eway') return resultOf('card_cvn', await getEncryptedCardCVN(source.code ?? ''));
      return { paid: { token: source.card.id } };
    case 'square':
      return payInSquareEntry(due, callbacks);
    case 'apple_pay':
      return payWithApplePay(due, callbacks);
    case 'paypal':
      return payWithPaypal(due, callbacks);
    case 'reader':
      return payAtReader(due, callbacks);
    case 'cash':
      return { paid: {} };
    case 'free':
    case 'unchosen':
      return { failed: noMethod };
  }
}

/** Whether the customer is charged before the order is sent. Other payments are charged by the backend, with the order. */
export const chargesFirst = ({ total, method }: Due, { by }: PaymentSource) =>
  total > 0 && (by === 'apple_pay' || by === 'reader' || (by === 'card' && method === 'eway'));

const chargeStatusBy = { eway: ewayChargeStatus, apple_pay: applePayChargeStatus, reader: readerChargeStatus };

export const chargeStatusOf = ({ of, code }: ChargeAttempt): Promise<ChargeStatus> => chargeStatusBy[of](code);

/** The payment type that the bill is made for. Undefined: the customer's present choice. */
export function billedAs({ by }: PaymentSource): PaymentType | undefined {
  if (by === 'free' || by === 'unchosen') return undefined;
  return by === 'cash' || by === 'paypal' || by === 'apple_pay' ? by : 'credit_card';
}
