/*
 * Puts the backend together from its subjects. Hono runs what matches in the order it was added,
 * so the order here is a rule: misbehaviour first, then the two routes that work without an access
 * token, then the token check, the company check and the subjects. A route added above the token
 * check is reached without a token.
 */
import { sameId } from '@/core/model/id';
import { followOrders } from '../ordering/progress';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { catalogue } from './catalogue';
import { counter } from './counter';
import { customers } from './customers';
import { kiosks } from './kiosks';
import { orders } from './orders';
import { payments } from './payments';
import { promotions } from './promotions';
import { routes } from './routes';
import { support } from './support';
import { giveToken, isClientId, isCrashlogKey, readToken } from './tokens';
import { wallet } from './wallet';

/** The backend as the app knows it. */
export const operations = (sandbox: Sandbox) => {
  const backend = routes()
    .use(sandbox.misbehaviour.spoil)
    .post('/authorize', async (c) => c.json(giveToken(await c.req.json(), sandbox.clock)))
    .post('/crashlog', async (c) => {
      if (!isCrashlogKey(c.req.header('Authorization'))) throw new Refusal('INVALID_TOKEN', 'The key is wrong.', 401);
      sandbox.records.crashes.push(await c.req.text());
      return c.json({ received: true });
    })
    .use(async (c, next) => {
      const authorization = c.req.header('Authorization');
      // A payment intent may come with the client id in place of an access token. Such a request
      // counts as nobody signed in; the same header on another path goes to readToken.
      const isApplePay = c.req.path.endsWith('/paymentintent') && isClientId(authorization);
      c.set('firebaseId', isApplePay ? undefined : readToken(authorization, sandbox.clock));
      // Runs before the handlers of the subjects, so they read the orders as this call leaves
      // them.
      followOrders(sandbox);
      await next();
    })
    .use('/company/:company/*', async (c, next) => {
      // Holds for paths below a company. The kiosk paths and /sites name none and pass by this
      // check.
      if (!sameId(c.req.param('company'), sandbox.records.company.id)) {
        throw new Refusal('INVALID_COMPANY', 'There is no such company.');
      }
      await next();
    });
  // Mounted last, because middleware covers only what is added after it.
  for (const subject of [catalogue, customers, wallet, orders, promotions, counter, payments, kiosks, support]) {
    backend.route('/', subject(sandbox));
  }
  return backend;
};
