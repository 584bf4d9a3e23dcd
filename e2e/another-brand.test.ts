import { press } from './ordering';
import { expect, test } from './sandbox';

test.use({ firstStart: true });

test('a guest of a brand in France, with one store, no coins and a bare theme, orders from the first start on', async ({
  page,
}) => {
  await page.addInitScript(() => {
    const ask = window.fetch;
    window.fetch = async (...request) => {
      const reply = await ask(...request);
      if (!reply.headers.get('content-type')?.includes('json')) return reply;
      const record = await reply.json();
      if (record?.theme) record.theme.json = { config: { currency_symbol: '€' } };
      if (record?.promotions) record.promotions = null;
      if (record?.sites) record.sites = [{ ...record.sites[0], country: 'FR', loyalty: null }];
      return new Response(JSON.stringify(record), reply);
    };
  });
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Country code, +33' })).toBeVisible();
  await press(page, 'SKIP THIS STEP');
  await expect(page.getByText('Pay with the App')).toHaveCount(0);
  await press(page, 'Order online');
  await page.getByText('Margherita', { exact: true }).click();
  await press(page, 'Add to order');
  await expect(page.getByRole('dialog', { name: 'Goes well with pizza' })).toBeVisible();
  await page.keyboard.press('Escape');
  await press(page, 'GOT IT!');
  await press(page, 'View cart, 1 item');
  await press(page, /^Checkout/);
  await press(page, 'Continue as a guest');
  const details = {
    'First Name': 'Zoé',
    'Last Name': 'Petit',
    'Email Address': 'zoe@example.fr',
    'Mobile Number': '06 12 34 56 78',
  };
  for (const [label, text] of Object.entries(details)) await page.getByRole('textbox', { name: label }).fill(text);
  await press(page, 'Continue to Payment');
  await page.getByRole('radio', { name: 'Pay with cash' }).click();
  await press(page, /^Place order/);
  await expect(page.getByRole('heading', { name: /^Order #/ })).toBeVisible();
  await expect(page.getByText('€21.50').last()).toBeVisible();
  await expect(page.getByText('$')).toHaveCount(0);
});
