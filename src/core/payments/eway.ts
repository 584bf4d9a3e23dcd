import type { ChargeAttempt } from '@/core/model/order';
import type { EncryptedCardData } from '@/core/model/payment';
import { settings } from '@/platform/settings';
import { providerFailed } from './messages';
import {
  type ChargeCallbacks,
  type ChargeStatus,
  type Due,
  type PaymentResult,
  providerKeys,
  withPaymentTimeout,
} from './payment';
import { askProvider } from './provider-request';
import { digitsOf, parseExpiry, storedExpiry, type TypedCard, twoDigits } from './typed-card';

/** eWAY requires an address to redirect to after its card form. The app never shows that page. */
const redirectUrl = 'https://www.eway.com.au';

const basic = (user = '', password = '') => `Basic ${btoa(`${user}:${password}`)}`;

const apiAuthorisation = () => basic(providerKeys()?.api_key, providerKeys()?.password);

const post = <Reply>(name: string, path: string, Authorization: string, body: object) =>
  askProvider<Reply>(name, `${settings.EWAY_URL}${path}`, {
    method: 'POST',
    headers: { Accept: 'application/json', 'Content-Type': 'application/json', Authorization },
    body: JSON.stringify(body),
  });

type Item = { Name: string; Value: string };

async function encrypt(values: { card?: string; CVN: string }): Promise<Partial<typeof values>> {
  const reply = await post<{ Items: Item[] }>('encrypt', 'encrypt', basic(providerKeys()?.pay_now_api_key), {
    Method: 'eCrypt',
    Items: Object.entries(values).map(([Name, Value]) => ({ Name, Value })),
  });
  return Object.fromEntries((reply?.Items ?? []).map(({ Name, Value }) => [Name, Value]));
}

/** Encrypts the security code of a saved card, which the backend charges with the order. */
export const getEncryptedCardCVN = async (code: string) => (await encrypt({ CVN: code })).CVN || undefined;

export async function encryptCard({ number, expiry, code }: TypedCard): Promise<EncryptedCardData | undefined> {
  const { card, CVN } = await encrypt({ card: digitsOf(number), CVN: code });
  return card && CVN ? { number: card, cvn: CVN, ...storedExpiry(expiry) } : undefined;
}

type AccessCode = { AccessCode: string; FormActionURL: string };

const askForAccessCode = (total: number) =>
  post<AccessCode>('askForAccessCode', 'AccessCodes', apiAuthorisation(), {
    Payment: { TotalAmount: Math.round(total * 100) },
    RedirectUrl: redirectUrl,
    Method: 'ProcessPayment',
    TransactionType: 'Purchase',
  });

/** Charges the card. Answers whether eWAY received the form, which doesn't say whether the payment succeeded. */
async function sendCardForm(address: string, fields: Record<string, string>) {
  const body = new FormData();
  for (const [name, value] of Object.entries(fields)) body.append(name, value);
  // Without a Content-Type: one set by hand would lack the boundary between the fields.
  const reply = await withPaymentTimeout(
    fetch(address, { method: 'POST', body }).catch(() => 'REQUEST_FAILED' as const),
  );
  return reply !== 'REQUEST_FAILED' && reply.status < 500;
}

type Transaction = { Errors: string | null; TransactionID: string | number | null; TransactionStatus: boolean };

const fetchTransaction = (accessCode: string) =>
  askProvider<Transaction>('fetchTransaction', `${settings.EWAY_URL}AccessCode/${accessCode}`, {
    headers: { Accept: 'application/json', Authorization: apiAuthorisation() },
  });

/** `isFormOut`: the card form had no reply. While eWAY doesn't know of it either, it may still arrive. */
async function statusOf(accessCode: string, isFormOut: boolean): Promise<ChargeStatus> {
  const { Errors, TransactionID, TransactionStatus } = (await fetchTransaction(accessCode)) ?? {};
  if (Errors === undefined && TransactionStatus !== false) return 'unknown';
  if (TransactionStatus !== false && Errors === null && TransactionID) return { token: TransactionID };
  return isFormOut && !TransactionID ? 'open' : 'not-charged';
}

export const ewayChargeStatus = (accessCode: string, openForm?: string) => statusOf(accessCode, openForm !== undefined);

/**
 * eWAY charges once for an access code. While an earlier card form may still arrive, the new one is sent with the same
 * code, so that only one of them charges.
 */
const accessCodeFor = async (total: number, before: ChargeAttempt | undefined) =>
  before?.of === 'eway' && before.openForm
    ? { AccessCode: before.code, FormActionURL: before.openForm }
    : askForAccessCode(total);

/** Charges a new card, before the order is sent. */
export async function payWithEway(due: Due, card: TypedCard, callbacks: ChargeCallbacks): Promise<PaymentResult> {
  const encrypted = await encryptCard(card);
  const access = encrypted && (await accessCodeFor(due.total, callbacks.openAttempt));
  if (!encrypted || !access?.AccessCode || !access.FormActionURL) return { failed: providerFailed };

  const { month, year } = parseExpiry(card.expiry);
  callbacks.saveAttempt({ of: 'eway', code: access.AccessCode, openForm: access.FormActionURL });
  const answered = await sendCardForm(access.FormActionURL, {
    EWAY_ACCESSCODE: access.AccessCode,
    EWAY_PAYMENTTYPE: 'Credit Card',
    EWAY_CARDNAME: due.payer,
    EWAY_CARDNUMBER: encrypted.number,
    EWAY_CARDEXPIRYMONTH: twoDigits(month),
    EWAY_CARDEXPIRYYEAR: twoDigits(year),
    EWAY_CARDCVN: encrypted.cvn,
  });
  const charge = await statusOf(access.AccessCode, !answered);
  if (typeof charge === 'object') return { paid: charge };
  if (charge !== 'not-charged') return 'unknown';
  callbacks.dropAttempt();
  return { failed: providerFailed };
}
