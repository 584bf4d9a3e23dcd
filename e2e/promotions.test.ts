import type { Locator, Page } from '@playwright/test';
import { press } from './ordering';
import { expect, sandbox, start, test } from './sandbox';

async function openMenu(page: Page) {
  await start(page, 'guest');
  await press(page, 'Order now');
}

const sheetOf = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });

async function finish(sheet: Locator) {
  await press(sheet, /^(Add|Apply changes)/);
  await expect(sheet).toHaveCount(0);
}

async function add(page: Page, from: Locator, dish: string) {
  await press(from, new RegExp(`^${dish}`));
  await finish(sheetOf(page, dish));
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

test('a combo takes a half & half, holds while its rows are changed, and goes with their size', async ({ page }) => {
  await openMenu(page);
  await press(page, /^Two large pizzas/);
  await press(page.getByRole('group', { name: '1. Choose your first pizza' }), /^Half & Half/);
  const builder = sheetOf(page, 'Half & half');
  await add(page, builder, 'Marinara');
  await add(page, builder, 'Pepperoni');
  await finish(builder);
  await add(page, page.getByRole('group', { name: '2. Choose your second pizza' }), 'Margherita');
  await press(page, 'Apply Promotion');
  await press(page, 'View cart, 2 items');
  await subtotalIs(page, '$53.50');

  await press(page, 'Modify Half Half');
  await press(builder, /^Change$/);
  await page.getByRole('checkbox', { name: 'Leg ham' }).click();
  await finish(sheetOf(page, 'Pepperoni'));
  await finish(builder);
  await subtotalIs(page, '$56.00');

  await press(page, 'Modify Margherita');
  await page.getByRole('radio', { name: 'Regular' }).click();
  await finish(sheetOf(page, 'Margherita'));
  await subtotalIs(page, '$53.00');
  await expect(page.getByText('Two Large Pizzas', { exact: true })).toHaveCount(0);
});

test('a burger leads to a meal, checkout to a sweet, and the sweet to a coffee', async ({ page }) => {
  await openMenu(page);
  await page.getByRole('tab', { name: 'Burgers' }).click();
  await page.getByText('The Tobbin', { exact: true }).click();
  await press(page, /^Add to order/);
  const meal = sheetOf(page, 'Chips and a can?');
  await add(page, meal, 'Chips');
  await press(meal, /^Soft drink/);
  await add(page, sheetOf(page, 'Soft drink'), 'Lemonade');
  await press(meal, 'Apply Promotion');

  await press(page, 'View cart, 3 items');
  await subtotalIs(page, '$25.00');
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
