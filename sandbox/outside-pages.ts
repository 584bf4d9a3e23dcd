/*
 * Builds a small Hono app whose pages link to one another, so a choice is made just by following a
 * link. One template makes every page and also posts the page's address to the parent window. Only
 * the route that completes the Strava connection touches the sandbox's records. The digits-only
 * pattern on the customer route keeps it from catching /strava/error.
 */
import { type Context, Hono } from 'hono';
import { sameId } from '@/core/model/id';
import type { Sandbox } from './sandbox';

/** It tells the app in a browser where it is, which a phone's web view sees by itself. */
const page = (c: Context, title: string, choices: Record<string, string>) =>
  c.html(`<!doctype html><meta name="viewport" content="width=device-width"><title>${title}</title>
<script>parent.postMessage({ address: location.href }, '*')</script>
<body style="font: 18px/1.5 system-ui; max-width: 20em; margin: 4em auto; padding: 0 1em">
<h1 style="font-size: 1.4em">${title}</h1>
${Object.entries(choices)
  .map(([label, address]) => `<p><a href="${address}">${label}</a></p>`)
  .join('')}`);

/** Pages of other services that the app opens: they ask, and lead back. */
export const outsidePages = (sandbox: Sandbox) =>
  new Hono()
    .get('/strava/:customer{[0-9]+}', (c) =>
      page(c, "Share your runs with Tobbin's?", {
        Yes: `/strava/complete/${c.req.param('customer')}`,
        No: '/strava/error',
      }),
    )
    .get('/strava/complete/:customer', (c) => {
      const { accounts } = sandbox.records;
      const account = accounts.find(({ customer }) => sameId(customer.id, c.req.param('customer')));
      // Sets the flag on the found record itself. An unknown customer, or one without a strava
      // entry, changes nothing and still gets the same page.
      if (account?.customer.strava) account.customer.strava.connected = true;
      return page(c, 'Your runs count from now on.', {});
    })
    .get('/strava/error', (c) => page(c, 'Maybe another time.', {}))
    .get('/partner/:order', (c) => page(c, 'Your courier is on the way.', {}))
    .get('/survey', (c) => page(c, 'How was ordering here?', { Easy: '/survey/done', 'Not so easy': '/survey/done' }))
    .get('/survey/done', (c) => page(c, 'Thanks for telling us.', {}));
