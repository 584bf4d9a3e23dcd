/*
 * Orders at a table, whose code either starts the app through a link or is scanned by its camera.
 * Both ways use the same made-up link, differing only in how it gets in, and both must end at the
 * Fitzroy store or its table without further questions about where to eat.
 */
import { button, press } from './ordering';
import { expect, knowsTheApp, sandbox, test } from './sandbox';

/**
 * The text comes with pluses for spaces and an opening mark for bold. The app has to show it as
 * "You are at table 7".
 */
const code = (site: number) =>
  `https://links.tobbins.test/code?site_id=${site}&order_type_id=3&data=table-7&description=You+are+at+[b]table+7`;

test('the code on a table starts the app, the menu opens at that store, and checkout names the table', async ({
  page,
}) => {
  await knowsTheApp(page);
  await sandbox('theme', { home: 'tabs', order_session_timeout: 30 });
  // The link has ampersands of its own. Unencoded, they would cut it off after site_id.
  await page.goto(`/?link=${encodeURIComponent(code(2))}`);
  await expect(page.getByText('You are at table 7')).toBeVisible();
  await expect(page.getByText('Table 7', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'Start Order' }).click();
  await expect(page.getByText('Margherita', { exact: true })).toBeVisible();
  // A dialog here would mean that the menu still asks for something the code has already told.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByText(/Dine in/).first()).toBeVisible();
  await page.getByRole('tab', { name: 'Burgers' }).click();
  await page.getByText('The Tobbin', { exact: true }).click();
  await press(page, 'Add to order');
  await press(page, 'No thanks');
  await press(page, 'View cart, 1 item');
  await expect(button(page, 'Table number Table 7')).toBeVisible();
});

test('a customer who has let the camera be used after all scans their table', async ({ page }) => {
  const scan = page.getByRole('button', { name: 'Scan Now' });
  await knowsTheApp(page);
  await sandbox('theme', { order_session_timeout: 30 });
  await sandbox('camera', { camera: 'refused' });
  await page.goto('/');
  await page.getByRole('button', { name: 'Order now' }).click();
  await scan.click();
  await expect(page.getByText('Allow camera access')).toBeVisible();
  await page.getByRole('button', { name: 'CONTACT SUPPORT' }).click();

  await sandbox('camera', { camera: 'allowed' });
  await scan.click();
  await expect(page.getByText('Scan your QR Code')).toBeVisible();
  // This address only mentions the right host in its query. The scanner has to pass it over and
  // still take the next code.
  await sandbox('code', { text: 'https://elsewhere.test/?x=links.tobbins.test' });
  await sandbox('code', { text: code(2) });
  await page.getByRole('button', { name: 'Start Order' }).click();
  await expect(page.getByText(/Dine in from .*Fitzroy/)).toBeInViewport();
  await expect(page.getByRole('dialog', { name: 'Hey there' })).toHaveCount(0);
  // Once the table is known there is nothing left to scan.
  await expect(scan).toHaveCount(0);
});
