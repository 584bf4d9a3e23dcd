import type { ChargeAttempt, Payment } from '@/core/model/order';
import type { PaymentType, SavedCard } from '@/core/model/payment';
import { store } from '@/core/state/store';
import { priceText } from '@/core/theme/price-text';
import { cardEntry } from '@/platform/card-entry';
import { applePayChargeStatus, payWithApplePay } from './apple-pay';
import { ewayChargeStatus, getEncryptedCardCVN, payWithEway } from './eway';
import { cardNotAdded, noMethod, providerFailed } from './messages';
import type { ChargeCallbacks, ChargeStatus, Due, PaymentCallbacks, PaymentResult, PaymentSource } from './payment';
import { payWithPaypal } from './paypal';
import { payAtReader, readerChargeStatus } from './reader-payment';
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
async function payByNewEwayCard(due: Due, card: TypedCard, callbacks: ChargeCallbacks): Promise<PaymentResult> {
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

type Way<Callbacks> = (callbacks: Callbacks) => Promise<PaymentResult>;

/** The backend charges, with the order. Such a way can't store a charge attempt, so it can't charge by itself. */
const byBackend = (pay: Way<PaymentCallbacks>) => ({ pay, chargesFirst: false });

/** The app has the provider charge, before it sends the order. */
const byApp = (pay: Way<ChargeCallbacks>) => ({ pay, chargesFirst: true });

/** Every way to pay, and who charges. */
function wayOf(due: Due, source: PaymentSource) {
  switch (source.by) {
    case 'card':
      if (due.method === 'eway') return byApp((callbacks) => payByNewEwayCard(due, source.card, callbacks));
      if (due.method !== 'stripe') return byBackend(async () => ({ failed: noMethod }));
      return byBackend((callbacks) => payByToken(() => fetchStripeToken(source.card), callbacks));
    case 'saved':
      return byBackend(async () =>
        due.method === 'eway'
          ? resultOf('card_cvn', await getEncryptedCardCVN(source.code ?? ''))
          : { paid: { token: source.card.id } },
      );
    case 'square':
      return byBackend((callbacks) => payInSquareEntry(due, callbacks));
    case 'apple_pay':
      return byApp((callbacks) => payWithApplePay(due, callbacks));
    case 'paypal':
      return byBackend((callbacks) => payWithPaypal(due, callbacks));
    case 'reader':
      return byApp((callbacks) => payAtReader(due, callbacks));
    case 'cash':
      return byBackend(async () => ({ paid: {} }));
    case 'free':
    case 'unchosen':
      return byBackend(async () => ({ failed: noMethod }));
  }
}

/** Does what this kind of payment needs before the order can be sent: a token, the customer's consent, or the charge. */
export const pay = async (due: Due, source: PaymentSource, callbacks: ChargeCallbacks): Promise<PaymentResult> =>
  due.total === 0 ? { paid: {} } : wayOf(due, source).pay(callbacks);

/** Whether the customer is charged before the order is sent. */
export const chargesFirst = (due: Due, source: PaymentSource) => due.total > 0 && wayOf(due, source).chargesFirst;

export function chargeStatusOf(attempt: ChargeAttempt): Promise<ChargeStatus> {
  switch (attempt.of) {
    case 'eway':
      return ewayChargeStatus(attempt.code, attempt.openForm);
    case 'apple_pay':
      return applePayChargeStatus(attempt.code);
    case 'reader':
      return readerChargeStatus(attempt.code);
  }
}

/** The payment type that the bill is made for. Undefined: the customer's present choice. */
export function billedAs({ by }: PaymentSource): PaymentType | undefined {
  if (by === 'free' || by === 'unchosen') return undefined;
  return by === 'cash' || by === 'paypal' || by === 'apple_pay' ? by : 'credit_card';
}
