import { expect, sandbox, start, test } from './sandbox';

test('a customer without a card is asked for one, mends it and saves it; the device keeps nothing of it', async ({
  page,
}) => {
  await sandbox('theme', { home: 'tabs', collect_payment_on_start: true });
  await start(page, 'Noah');
  await page.reload();

  const number = page.getByLabel('Card number');
  await number.fill('4000000000000069');
  // The focus goes on by itself.
  await page.keyboard.type('0445123');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Unable to add card')).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(number).toHaveValue('4000 0000 0000 0069');

  await number.fill('5555555555554444');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(number).toBeHidden();
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/5555 ?5555|4000 ?0000/);
});
