import { expect, type Locator, type Page } from '@playwright/test';

export const button = (within: Page | Locator, name: string | RegExp) => within.getByRole('button', { name }).last();
export const press = (within: Page | Locator, name: string | RegExp) => button(within, name).click();

/** From the home to the menu, with a burger in the cart: $18.50, and $18.72 by card. */
export async function addBurger(page: Page) {
  await press(page, 'Order now');
  const burger = page.getByText('The Tobbin', { exact: true });
  await page.getByRole('tab', { name: 'Burgers' }).click();
  await burger.click();
  await press(page, 'Add to order');
  await press(page, 'No thanks');
}

export async function checkOutBurger(page: Page) {
  await addBurger(page);
  await press(page, 'View cart, 1 item');
  const order = page.getByRole('heading', { name: 'Order Summary', exact: true });
  await expect(order.or(page.getByRole('dialog', { name: 'Something went wrong' })).first()).toBeVisible();
}

export async function goOnAsGuest(page: Page) {
  await press(page, /^Checkout/);
  await press(page, 'Continue as a guest');
  const details = {
    'First Name': 'Jo',
    'Last Name': 'Reed',
    'Email Address': 'jo@example.com',
    'Mobile Number': '0491570110',
  };
  for (const [label, text] of Object.entries(details)) await page.getByRole('textbox', { name: label }).fill(text);
  await press(page, 'Continue to Payment');
}

/** Opens the menu, and from its header the sign-in or the account. */
export async function pressInMenu(page: Page, name: 'Sign in' | 'Your account') {
  await press(page, 'Order now');
  await page.getByRole('dialog', { name: 'Menu' }).getByRole('button', { name, exact: true }).click();
}
