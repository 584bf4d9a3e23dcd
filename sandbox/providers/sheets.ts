/*
 * Serves the pages on which a customer pays with PayPal or Apple Pay or enters a card for Square.
 * A GET draws a form, and its POST goes to the same address, query included, so the amount or the
 * secret survives the step. The choice then becomes a message to the parent window. Tokens and
 * charges go into the sandbox's records, where the other endpoints find them.
 */
import type { Context } from 'hono';
import { html, raw } from 'hono/html';
import { routes } from '../operations/routes';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { charge, chargeWith, giveOut } from './charges';
import { faceOf, isExpired } from './test-cards';

/**
 * The first button of a form gets the black look, so the order of the choices decides which one
 * stands out.
 */
const style = `body { font: 16px/1.4 system-ui; margin: 0 auto; padding: 24px; max-width: 420px }
h1 { font-size: 22px; margin: 0 0 16px }
button, input { display: block; box-sizing: border-box; width: 100%; height: 48px; margin: 8px 0; padding: 0 16px;
  font: inherit; border: 1px solid #ccc; border-radius: 24px; background: white }
button:first-of-type { margin-top: 20px; background: black; color: white; border: 0; font-weight: 600 }
[role=alert] { color: #c00 }`;

/**
 * `raw` keeps the stylesheet from being escaped; a plain string as title or content is still
 * escaped.
 */
const page = (c: Context, title: string, content: unknown) =>
  c.html(html`<!doctype html><meta name="viewport" content="width=device-width"><title>${title}</title>
<style>${raw(style)}</style><h1>${title}</h1>${content}`);

/** Each button sends its name as `choice`. */
const form = (content: unknown, choices: Record<string, string>) =>
  html`<form method="post">${content}${Object.entries(choices).map(
    ([choice, label]) => html`<button name="choice" value="${choice}">${label}</button>`,
  )}</form>`;

/** Tells the app that has laid the page over itself; on a phone, `link` leads back to it. */
const answer = (c: Context, value: unknown, link?: string) =>
  page(
    c,
    'Done',
    html`${link && html`<a href="${link}">Back to the app</a>`}
<script>parent.postMessage(${raw(JSON.stringify(value))}, '*')</script>`,
  );

/**
 * Two decimals in any case: 12.5 becomes $12.50.
 */
const dollars = (amount = 0) => `$${amount.toFixed(2)}`;

/** What the providers show a customer themselves. */
export const sheets = (sandbox: Sandbox) => {
  // The secret is the payment's id with `_secret` behind it. Only an unknown payment is refused;
  // one with an amount of 0 passes.
  const intentOf = (c: Context) => {
    const id = c.req.query('secret')?.replace(/_secret$/, '') ?? '';
    const amount = sandbox.records.paymentTokens[id]?.amount;
    if (amount === undefined) throw new Refusal('INVALID_INTENT', 'There is no such payment.');
    return { id, amount };
  };
  // Draws the first form as well as the one after a refused number, which differs only in the text
  // of the alert. The label of the save button comes from the query.
  const cardEntry = (c: Context, problem?: string) =>
    page(
      c,
      'Square',
      form(
        html`<input name="number" aria-label="Card number" placeholder="Card number" inputmode="numeric">
<p role="alert">${problem}</p>`,
        { save: c.req.query('button') ?? '', cancel: 'Cancel' },
      ),
    );

  return routes()
    .get('/paypal/approve', (c) => {
      const amount = dollars(Number(c.req.query('total')));
      return page(c, 'PayPal', form(`Pay Tobbin's ${amount}?`, { pay: 'Pay', fail: 'Go wrong', cancel: 'Cancel' }));
    })
    .post('/paypal/approve', async (c) => {
      const { choice } = await c.req.parseBody();
      if (choice === 'cancel') return answer(c, null);
      // Going wrong makes `id` false, so no token is given out and the failure link is chosen
      // below.
      const id = choice === 'pay' && giveOut(sandbox.records, 'PP', { amount: Number(c.req.query('total')) });
      const link = id ? `korvani://paypal_success?order_id=${id}&authorization_id=AU${id}` : 'korvani://paypal_failure';
      // The same link goes out twice: as the message for a page laid over the app, and as the way
      // back on a phone.
      return answer(c, link, link);
    })
    .get('/square/entry', (c) => cardEntry(c))
    .post('/square/entry', async (c) => {
      const { choice, number } = await c.req.parseBody();
      if (choice === 'cancel') return answer(c, null);
      const card = faceOf(String(number));
      // A refused number brings the form back instead of an answer, so the app goes on waiting
      // while the customer tries again.
      if (!card || isExpired(card)) return cardEntry(c, card ? 'This card has expired.' : 'This is no card number.');
      return answer(c, giveOut(sandbox.records, 'cnon:', { card }));
    })
    .get('/apple-pay/sheet', (c) => {
      const choices = { pay: 'Pay', decline: 'Decline', lose: 'Take the money, report an error', cancel: 'Cancel' };
      return page(c, 'Apple Pay', form(`Pay ${c.req.query('to')} $${c.req.query('amount')}?`, choices));
    })
    .post('/apple-pay/sheet', async (c) => {
      const { choice } = await c.req.parseBody();
      // Cancelling and declining come before the payment is looked up, so they neither need a
      // valid secret nor leave a charge.
      if (choice === 'cancel') return answer(c, 'cancelled');
      if (choice === 'decline') return answer(c, { detail: 'Your card was declined.', answered: true });
      const { id, amount } = intentOf(c);
      // A payment that has a charge already isn't charged again when the form is sent twice.
      if (!chargeWith(sandbox.records, id)) charge(sandbox.records, { token: id, by: 'apple_pay', amount });
      // `lose` has charged as well, but its empty answer doesn't say so; the app can learn it from
      // `/apple-pay/intent`.
      return answer(c, choice === 'pay' ? { intentId: id } : {});
    })
    .get('/apple-pay/intent', (c) => {
      const { id } = intentOf(c);
      return c.json({ id, paid: Boolean(chargeWith(sandbox.records, id)) });
    });
};
