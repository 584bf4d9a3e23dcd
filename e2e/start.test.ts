/*
 * Starts the app under conditions that it doesn't choose: no reply from the backend, an update
 * notice, a lost network, a tapped notification or a menu that can't be drawn. The sandbox or a
 * route on the page brings the trouble about, and the journey then checks what the person sees and
 * how they get out of it. Whatever has to be met by the start itself is set up before the page is
 * opened.
 */
import { expect, knowsTheApp, sandbox, setOffline, start, test } from './sandbox';

test('without a connection to the backend the person can try again', async ({ page }) => {
  await knowsTheApp(page);
  await sandbox('misbehave', { path: 'sites', how: 'silent' });
  await page.goto('/');
  await expect(page.getByText('No connection')).toBeVisible();
  // The backend has to answer again before the button is pressed, or the retry would end where the
  // start did.
  await sandbox('behave');
  await page.getByRole('button', { name: 'RETRY' }).click();
  await expect(page.getByRole('button', { name: 'Order now' })).toBeVisible();
  await expect(page.getByText('No connection')).toHaveCount(0);
});

test('an optional update can wait, a required one can’t', async ({ page }) => {
  await sandbox('notice', { notice: 'optional' });
  await page.goto('/');
  await page.getByRole('button', { name: 'Not now' }).click();
  await expect(page.getByRole('button', { name: 'Order now' })).toBeVisible();

  await sandbox('notice', { notice: 'required' });
  // The notice changed while the app was running; the reload makes a new start that meets the
  // required one.
  await page.reload();
  await expect(page.getByRole('button', { name: 'Update' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Not now' })).toHaveCount(0);
});

test('a customer stays signed in until they sign out', async ({ page }) => {
  await start(page, 'Mia');
  const coins = page.getByRole('button', { name: 'Rewards, 2840 points' });
  await expect(coins).toBeVisible();
  // The reload leaves only what the device has stored, so the sign-in must have been kept there.
  await page.reload();
  await expect(coins).toBeVisible();
  await sandbox('sign-in', { customer: null });
  await expect(page.getByRole('button', { name: 'Join us' })).toBeVisible();
  await expect(coins).toHaveCount(0);
});

test('a message leads to its category', async ({ page }) => {
  await knowsTheApp(page);
  await page.goto('/');
  await page.getByRole('button', { name: 'Order now' }).click();
  // The dish only has to be in the page, not in sight. It shows that the menu has arrived, so the
  // message finds its category.
  await expect(page.getByText('Margherita', { exact: true })).toBeAttached();
  // Each value is a text, even the "true" and the props, which are JSON within the message. The
  // app has to parse them before it can find category 20.
  const data = {
    message_title: 'Pizza night',
    message_body: 'Two for one until nine.',
    message_confirm: 'Show me',
    show_modal: 'true',
    route: 'productItems',
    props: JSON.stringify({ payload_department_key: '20' }),
  };
  await sandbox('message', { kind: 'message', data });
  await expect(page.getByText('Pizza night')).toBeVisible();
  await page.getByRole('button', { name: 'Show me' }).click();
  await expect(page.getByText('Choose an item')).toBeVisible();
});

test('“No connection” covers the app while the device is offline, and goes by itself', async ({ page }) => {
  await knowsTheApp(page);
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Order now' })).toBeVisible();
  await setOffline(page, true);
  await expect(page.getByText('No connection')).toBeVisible();
  // Nothing is pressed after this: the notice has to leave on the event alone.
  await setOffline(page, false);
  await expect(page.getByText('No connection')).toHaveCount(0);
});

test('a start from a tapped notification is one start, and leads to the category', async ({ page }) => {
  await knowsTheApp(page);
  let askedForSites = 0;
  page.on('request', (request) => {
    // The browser may send an OPTIONS request ahead of one to another origin. Counting it would
    // make two out of a single start.
    if (request.method() !== 'OPTIONS' && request.url().includes('sites')) askedForSites += 1;
  });
  const data = { route: 'productItems', props: JSON.stringify({ payload_department_key: '20' }) };
  // The JSON holds quotes and braces, so it is encoded to reach the app as one parameter.
  await page.goto(`/?message=${encodeURIComponent(JSON.stringify(data))}`);
  await expect(page.getByText('Choose an item')).toBeVisible();
  expect(askedForSites).toBe(1);
});

test('a menu that can’t be drawn takes neither the home along nor the next start, once the backend has mended it', async ({
  page,
}) => {
  await knowsTheApp(page);
  // The route reads this flag at each request, so turning it mends the menu without taking the
  // route away.
  let isBroken = true;
  await page.route('**/catalog.json*', async (route) => {
    if (!isBroken) return route.continue();
    // A page can't draw a record where it expects a text.
    const sites = [{ id: 1, available: true, price: 9 }];
    const dish = {
      id: 2,
      category_id: 1,
      name: 'Pizza',
      description: { en: 'Hot' },
      sites,
      variations: [{ id: 3, sites }],
    };
    // The app and its backend have different origins, and the browser would keep the reply from
    // the app without this header.
    await route.fulfill({
      headers: { 'access-control-allow-origin': '*' },
      json: { catalog: [{ id: 1, name: 'Pizza', sites, products: [dish] }] },
    });
  });
  const orderNow = page.getByRole('button', { name: 'Order now' });
  const retry = page.getByRole('button', { name: 'RETRY' });
  await page.goto('/');
  // The first crash starts the app again, with an apology; after a second one it waits.
  await orderNow.click();
  await page.getByRole('button', { name: 'Tap Here To Continue' }).click();
  await orderNow.click();
  await expect(retry).toBeVisible();
  // Mended before the press, so the next start fetches the sandbox's real menu.
  isBroken = false;
  await retry.click();
  await orderNow.click();
  // The broken menu had only a Pizza category, so a Burgers tab can only come from the mended one.
  await expect(page.getByRole('tab', { name: 'Burgers' })).toBeVisible();
});
