/*
 * Plays eWAY's side of a card payment, with state held in the sandbox's records. A card value is
 * first swapped for a token, an access code is made for an amount, and the form post brings the
 * two together. The last route then reports the outcome for that code.
 */
import type { Context } from 'hono';
import { routes } from '../operations/routes';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { charge, chargeWith, giveOut } from './charges';
import { faceOf, isDeclined, replyFor } from './test-cards';

function authorise(c: Context, user: string | undefined, password = '') {
  // A missing user is refused before anything is compared. `/encrypt` passes no password, so its
  // header must encode the key followed by a bare colon.
  if (user && c.req.header('Authorization') === `Basic ${btoa(`${user}:${password}`)}`) return;
  throw new Refusal('INVALID_KEY', 'eWAY knows no such key.', 401);
}

export const eway = (sandbox: Sandbox) => {
  // Read anew on each request, so changed keys count at once.
  const keys = () => sandbox.records.company.payment_provider;
  return routes()
    .post('/encrypt', async (c) => {
      authorise(c, keys()?.pay_now_api_key);
      const { Items } = await c.req.json<{ Items: { Name: string; Value: string }[] }>();
      const encrypt = (value: string) => giveOut(sandbox.records, 'eCrypted:', { card: faceOf(value) });
      return c.json({ Items: Items.map(({ Name, Value }) => ({ Name, Value: encrypt(Value) })) });
    })
    .post('/AccessCodes', async (c) => {
      authorise(c, keys()?.api_key, keys()?.password);
      const { Payment } = await c.req.json<{ Payment: { TotalAmount: number } }>();
      // The amount arrives in cents: 4550 is kept as 45.5.
      const AccessCode = giveOut(sandbox.records, 'AC', { amount: Payment.TotalAmount / 100 });
      return c.json({ AccessCode, FormActionURL: `${sandbox.url}/eway/process` });
    })
    .post('/process', async (c) => {
      const { records } = sandbox;
      const form = await c.req.parseBody();
      const token = String(form.EWAY_ACCESSCODE);
      const asked = records.paymentTokens[token];
      const card = records.paymentTokens[String(form.EWAY_CARDNUMBER)]?.card;
      // Only a token from `/encrypt` leads to a card, so a plain card number ends here, as does an
      // amount of zero.
      if (!asked?.amount || !card) throw new Refusal('INVALID_FORM', "The card form can't be read.");
      // A decline stays with the access code, so a good card tried later on the same code isn't
      // charged.
      if (isDeclined(card)) asked.declined = true;
      // An access code serves for one transaction.
      else if (!asked.declined && !chargeWith(records, token))
        charge(records, { token, by: 'eway', amount: asked.amount });
      return replyFor(card, c, {});
    })
    .get('/AccessCode/:code', (c) => {
      authorise(c, keys()?.api_key, keys()?.password);
      const { records } = sandbox;
      const code = c.req.param('code');
      const taken = chargeWith(records, code);
      // A transaction that was declined has its number too.
      const TransactionID = taken?.id ?? (records.paymentTokens[code]?.declined ? records.lastId : null);
      return c.json({ Errors: null, TransactionID, TransactionStatus: Boolean(taken) });
    });
};
