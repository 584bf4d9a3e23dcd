import { expect, knowsTheApp, sandbox, test } from './sandbox';

test('a new customer is shown around, opens the menu and finds a drink', async ({ page }) => {
  const understood = page.getByText('GOT IT!');
  await page.goto('/');
  await understood.click();
  // In a hurry, too.
  await page.getByRole('button', { name: 'Order now' }).dblclick();
  await expect(page.getByText('Two slices and a salad')).toBeVisible();
  await understood.click();
  await page.getByRole('tab', { name: 'Cold drinks' }).click();
  await page.getByText('Soft drink', { exact: true }).click();
  await expect(page.getByText('Sugar-free cola')).toBeVisible();
});

test('the menu is there at once the next time, and keeps to the hours', async ({ page }) => {
  await knowsTheApp(page);
  await sandbox('theme', { home: 'tabs' });
  await page.goto('/');
  await page.getByRole('tab', { name: 'Order' }).click();
  await expect(page.getByText('Two slices and a salad')).toBeVisible();
  await expect(page.getByText('Eggs on toast')).toHaveCount(0);

  const breakfast = '2026-11-11T08:30:00+11:00';
  await sandbox('clock', { time: breakfast });
  await page.clock.setSystemTime(new Date(breakfast));
  await page.reload();
  await page.getByRole('tab', { name: 'Order' }).click();
  await expect(page.getByText('Eggs on toast')).toBeVisible();
});

test('Back closes what lies on top, one at a time, and stays in the app', async ({ page }) => {
  await knowsTheApp(page);
  await page.goto('/');
  await page.getByRole('button', { name: 'Order now' }).click();
  await page.getByRole('tab', { name: 'Cold drinks' }).click();
  await page.getByText('Soft drink', { exact: true }).click();
  await expect(page.getByText('Sugar-free cola')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Sugar-free cola')).toBeHidden();
  await expect(page.getByText('Soft drink', { exact: true })).toBeInViewport();
  await page.goBack();
  await expect(page.getByRole('dialog', { name: 'Menu' })).toBeHidden();
  await expect(page.getByRole('button', { name: 'Order now' })).toBeVisible();
});
