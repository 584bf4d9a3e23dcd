import type { Locator, Page } from '@playwright/test';
import { expect, knowsTheApp, sandbox, test } from './sandbox';

const press = (within: Page | Locator, name: string | RegExp) => within.getByRole('button', { name }).last().click();

async function openMenu(page: Page) {
  await knowsTheApp(page);
  await page.goto('/');
  await press(page, 'Order now');
}

async function add(page: Page, from: Locator, dish: string) {
  await press(from, new RegExp(`^${dish}`));
  const editor = page.getByRole('dialog', { name: dish });
  await press(editor, /^Add to order/);
  await expect(editor).toHaveCount(0);
}

const subtotalIs = (page: Page, amount: string) =>
  expect(page.getByRole('group', { name: 'Totals' })).toContainText(`Subtotal${amount}`);

test('a combo is filled out of order, changed, applied, and taken off again', async ({ page }) => {
  await openMenu(page);
  await press(page, /^Two large pizzas/);
  const first = page.getByRole('group', { name: '1. Choose your first pizza' });
  const second = page.getByRole('group', { name: '2. Choose your second pizza' });
  await add(page, second, 'Pepperoni');
  await expect(page.getByText('Still missing from your order: first pizza')).toBeVisible();
  await add(page, first, 'Pepperoni');
  await press(first, 'Remove');
  await add(page, first, 'Margherita');
  await press(page, 'Apply Promotion');

  await press(page, 'View cart, 2 items');
  await subtotalIs(page, '$52.00');
  await page.getByText('Two Large Pizzas', { exact: true }).click();
  await press(page, 'Remove from cart');
  await subtotalIs(page, '$58.50');
});

test('a burger leads to a meal, checkout to a sweet, and the sweet to a coffee', async ({ page }) => {
  await openMenu(page);
  await page.getByRole('tab', { name: 'Burgers' }).click();
  await page.getByText('The Tobbin', { exact: true }).click();
  await press(page, /^Add to order/);
  await expect(page.getByRole('dialog', { name: 'Make it a meal' })).toBeVisible();
  await press(page, 'No thanks');

  await press(page, 'View cart, 1 item');
  await add(page, page.getByRole('group', { name: 'Something sweet?' }), 'Chocolate chip cookie');
  await expect(page.getByRole('group', { name: 'A coffee with that?' })).toBeVisible();
});

test('a guest’s code gets through at the second try, and leads to its deal', async ({ page }) => {
  await openMenu(page);
  await press(page, 'See all');
  await sandbox('misbehave', { path: 'redeem.json', how: 'broken', times: 1 });
  await page.getByRole('textbox', { name: 'Enter Code' }).fill('fiveoff');
  await press(page, /^Apply$/);
  await expect(page.getByText('Check your internet connection and try again')).toBeVisible();
  await press(page, /^Apply$/);
  await expect(page.getByText('You have unlocked $5 off')).toBeVisible();
  await press(page, 'Continue');
  await press(page, 'Apply Promotion');
  await press(page, 'See all');
  await expect(page.getByRole('button', { name: /^\$5 off.*Applied/ })).toBeDisabled();
});
