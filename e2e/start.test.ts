import { expect, knowsTheApp, sandbox, setOffline, start, test } from './sandbox';

test('without a connection to the backend the person can try again', async ({ page }) => {
  await knowsTheApp(page);
  await sandbox('misbehave', { path: 'sites', how: 'silent' });
  await page.goto('/');
  await expect(page.getByText('No connection')).toBeVisible();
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
  await page.reload();
  await expect(page.getByRole('button', { name: 'Update' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Not now' })).toHaveCount(0);
});

test('a customer stays signed in until they sign out', async ({ page }) => {
  await start(page, 'Mia');
  const coins = page.getByRole('button', { name: 'Rewards, 2840 points' });
  await expect(coins).toBeVisible();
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
  await expect(page.getByText('Margherita')).toBeAttached();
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
  await setOffline(page, false);
  await expect(page.getByText('No connection')).toHaveCount(0);
});

test('a start from a tapped notification is one start, and leads to the category', async ({ page }) => {
  await knowsTheApp(page);
  let askedForSites = 0;
  page.on('request', (request) => {
    if (request.method() !== 'OPTIONS' && request.url().includes('sites')) askedForSites += 1;
  });
  const data = { route: 'productItems', props: JSON.stringify({ payload_department_key: '20' }) };
  await page.goto(`/?message=${encodeURIComponent(JSON.stringify(data))}`);
  await expect(page.getByText('Choose an item')).toBeVisible();
  expect(askedForSites).toBe(1);
});
