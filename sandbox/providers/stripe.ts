/*
 * Exchanges a card for a token, as Stripe's API does: it checks the key, then the number and the
 * security code, then the expiry, and the first failure decides the error code.
 */
import { routes } from '../operations/routes';
import type { Sandbox } from '../sandbox';
import { giveOut } from './charges';
import { faceOf, isExpired, replyFor } from './test-cards';

const error = (code: string) => ({ error: { code } });

export const stripe = (sandbox: Sandbox) =>
  routes().post('/v1/tokens', async (c) => {
    const { records } = sandbox;
    const key = records.company.payment_provider?.key;
    if (c.req.header('Authorization') !== `Bearer ${key}`) return c.json(error('api_key_invalid'), 401);
    const form = new URLSearchParams(await c.req.text());
    const face = faceOf(form.get('card[number]') ?? '');
    if (!face || !form.get('card[cvc]')) return c.json(error('incorrect_number'), 402);
    // The last four digits decide this, not the date in the form.
    if (isExpired(face)) return c.json(error('expired_card'), 402);
    const expiry = { exp_month: Number(form.get('card[exp_month]')), exp_year: Number(form.get('card[exp_year]')) };
    // The token exists before the reply is delayed or dropped, so a card ending in 0119 leaves one
    // behind though the caller hears nothing.
    return replyFor(face, c, { id: giveOut(records, 'tok_', { card: { ...face, ...expiry } }) });
  });
