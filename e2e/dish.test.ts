import type { Page } from '@playwright/test';
import { expect, knowsTheApp, test } from './sandbox';

async function openInMenu(page: Page, category: string, dish: string) {
  await knowsTheApp(page);
  await page.goto('/');
  await page.getByRole('button', { name: 'Order now' }).click();
  await page.getByRole('tab', { name: category }).click();
  await page.getByText(dish, { exact: true }).click();
  return page.getByRole('dialog', { name: dish });
}

const cartHolds = (page: Page, items: string) =>
  expect(page.getByRole('button', { name: `View cart, ${items}` })).toBeVisible();

test('a burger is made a meal, and goes into the cart once however hasty the taps', async ({ page }) => {
  const sheet = await openInMenu(page, 'Burgers', 'The Tobbin');
  await sheet.getByRole('button', { name: 'Decrease Pickles' }).click();
  await sheet.getByRole('checkbox', { name: 'Chips and a drink' }).click();
  await page.getByRole('radio', { name: 'Lemonade' }).click();
  await page.getByRole('button', { name: 'Confirm Selection' }).click();
  await expect(page.getByRole('alert')).toHaveText('Choose 1');
  await page.getByRole('radio', { name: 'Large' }).click();
  await page.getByRole('button', { name: 'Confirm Selection' }).dblclick();
  await sheet.getByRole('button', { name: 'Increase quantity' }).click();
  await sheet.getByRole('button', { name: 'Add 2 to order, $56.00' }).dblclick();
  await expect(sheet).toHaveCount(0);
  await page.getByRole('button', { name: 'No thanks' }).click();
  await cartHolds(page, '2 items');
});

test('a half & half is built, one half exchanged and the other changed', async ({ page }) => {
  const builder = await openInMenu(page, 'Wood-fired pizza', 'Half & half');
  const choose = async (pizza: string) => {
    await builder
      .getByRole('button', { name: new RegExp(`^${pizza}`) })
      .last()
      .click();
    await page.getByRole('button', { name: 'Add half' }).click();
    await expect(page.getByRole('dialog', { name: pizza })).toHaveCount(0);
  };
  await choose('Pepperoni');
  await builder.getByRole('button', { name: 'Change' }).click();
  await page.getByRole('button', { name: 'Choose another half' }).click();
  await expect(builder.getByRole('button', { name: 'Change' })).toHaveCount(0);
  await choose('Margherita');
  await choose('Pepperoni');
  await builder.getByRole('button', { name: 'Change' }).first().click();
  await page.getByRole('checkbox', { name: 'Mushrooms' }).click();
  await page.getByRole('button', { name: 'Apply changes' }).click();
  await expect(builder.getByText('+1 Mushrooms')).toBeVisible();
  await builder.getByRole('radio', { name: 'Large' }).click();
  await builder.getByRole('button', { name: 'Add to order, $32.75' }).click();
  await expect(builder).toHaveCount(0);
  await cartHolds(page, '1 item');
});
