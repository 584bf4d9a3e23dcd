/*
 * Trades a typed card for a Stripe token with one form-encoded POST, and answers undefined where
 * no token came, so callers check the result instead of catching errors.
 */
import { settings } from '@/platform/settings';
import { providerKeys } from './payment';
import { askProvider } from './provider-request';
import { parseExpiry, type TypedCard } from './typed-card';

/** Exchanges a card for a token that pays once, or is saved. No money is taken. */
export async function fetchStripeToken({ number, expiry, code }: TypedCard): Promise<string | undefined> {
  // "04 / 31" becomes month 4 and year 2031, so the two-digit year goes out in full.
  const { month, year } = parseExpiry(expiry);
  const fields = { 'card[number]': number, 'card[exp_month]': month, 'card[exp_year]': year, 'card[cvc]': code };
  const reply = await askProvider<{ id: string }>('fetchStripeToken', `${settings.STRIPE_URL}tokens`, {
    method: 'POST',
    headers: {
      Accept: 'application/json',
      'Content-Type': 'application/x-www-form-urlencoded',
      Authorization: `Bearer ${providerKeys()?.key}`,
    },
    body: Object.entries(fields)
      .map((pair) => pair.map(encodeURIComponent).join('='))
      .join('&'),
  });
  // An empty id counts as no token too.
  return reply?.id || undefined;
}
