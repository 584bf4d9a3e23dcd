import type { Page } from '@playwright/test';
import { button, checkOutBurger, goOnAsGuest, press } from './ordering';
import { expect, knowsTheApp, sandbox, start, test } from './sandbox';

const choose = (page: Page, name: string) => page.getByRole('radio', { name }).click();

async function openSetup(page: Page) {
  await start(page, 'guest');
  await press(page, 'Order now');
  await press(page, /Pickup/);
}

test('a guest finds their address, and the order moves to the store that delivers there', async ({ page }) => {
  await openSetup(page);
  await choose(page, 'Delivery');
  await expect(page.getByRole('button', { name: 'Confirm' })).toBeDisabled();
  await press(page, 'Add delivery location');
  await press(page, 'Street number and name');

  const address = page.getByRole('textbox', { name: 'Address' });
  await address.fill('12 Pittwater');
  await press(page, '12 Pittwater Road');
  await expect(page.getByText('Your address is outside of our delivery areas')).toBeVisible();
  await address.fill('40 Gertrude');
  await press(page, '40 Gertrude Street');
  await page.getByRole('textbox', { name: 'Apt number' }).fill('7');
  await press(page, 'Save');

  await expect(page.getByText('7/40 Gertrude Street')).toBeVisible();
  await press(page, 'Confirm');
  await press(page, 'Fine with me');
  await expect(page.getByRole('button', { name: /Delivery.*Fitzroy/ })).toBeVisible();
});

test('a store without pickup says so, and leaving the sheet brings the first store back', async ({ page }) => {
  await openSetup(page);
  await page.getByRole('link', { name: 'change store' }).click();
  await page.getByRole('textbox', { name: 'Search for a location' }).fill('king st');
  await press(page, "Tobbin's Newtown");
  await press(page, 'Select Store');
  await expect(page.getByText('Pickup Unavailable')).toBeVisible();
  await press(page, 'Dismiss');
  await expect(page.getByText('Pickup Unavailable')).toHaveCount(0);
  await expect(page.getByText('DINE IN FROM', { exact: true })).toBeVisible();

  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: /Dine in.*Surry Hills/ })).toBeVisible();
});

test('a store is picked on the map, and a new order begins with how and at which table', async ({ page }) => {
  await knowsTheApp(page);
  await sandbox('theme', { home: 'tabs', order_session_timeout: 30 });
  await sandbox('location', { location: 'refused' });
  await page.goto('/');
  await page.getByRole('tab', { name: 'Order' }).click();
  await page.getByRole('textbox', { name: 'Search for a store' }).fill('Glenelg');
  await expect(page.getByText(/km$/).first()).toBeVisible();
  // The card has unfolded: its rows no longer move under the finger.
  await expect(page.getByRole('button', { name: '53 South Terrace' })).toBeInViewport();
  await press(page, '175 The Parade');
  await expect(page.getByText('Margherita', { exact: true })).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  const anHourLater = '2026-11-10T13:30:00+11:00';
  await sandbox('clock', { time: anHourLater });
  await page.clock.setSystemTime(new Date(anHourLater));
  await page.reload();
  await page.getByRole('tab', { name: 'Order' }).click();
  await expect(page.getByText('How would you like to order today?')).toBeVisible();
  await choose(page, 'Dine in');
  await expect(page.getByRole('button', { name: 'Start order' })).toBeDisabled();
  await press(page, 'Table number');
  await choose(page, 'Table 3');
  await press(page, 'Confirm');
  await press(page, 'Start order');
  await expect(page.getByRole('button', { name: /Dine in.*Norwood/ })).toBeVisible();
});

test('a customer adds an address and deletes another, although the first try is lost', async ({ page }) => {
  await start(page, 'Mia');
  await press(page, 'Your account');
  await press(page, 'Saved addresses');
  await press(page, 'New address');
  await press(page, 'Street number and name');
  await page.getByRole('textbox', { name: 'Address', exact: true }).fill('40 Gertrude');
  await press(page, '40 Gertrude Street');
  await page.getByRole('button', { name: 'Save', exact: true }).dblclick();

  await press(page, /^Home.*Devonshire/);
  await sandbox('misbehave', { path: 'addresses', how: 'lost' });
  await Promise.all([page.waitForEvent('requestfailed'), press(page, 'DELETE')]);
  await expect(button(page, 'DELETE')).toBeVisible();
  await sandbox('behave');
  await press(page, 'DELETE');
  await expect(page.getByRole('button', { name: /Street/ })).toHaveText([/^Work/, /^40 Gertrude Street/]);
});

test('an order is scheduled for another day, and its page names that day', async ({ page }) => {
  test.slow();
  await start(page, 'Mia');
  await checkOutBurger(page);
  await press(page, /Order Time/);
  await page.getByRole('switch').click();
  await press(page, 'Change Date');
  await choose(page, 'Thursday, 12th Nov 2026');
  await press(page, 'Select date');
  await choose(page, '6:30pm');
  await press(page, 'Save order time');
  await expect(button(page, /Thursday, November 12th, 6:30pm/)).toBeVisible();
  await press(page, /^Checkout/);
  await press(page, /^Place order/);
  await expect(page.getByText('Thu 12th, 6:30pm')).toBeVisible();
});

test('a guest whose pickup is paused at the last moment finds it closed where they choose another way to order', async ({
  page,
}) => {
  await start(page, 'guest');
  await checkOutBurger(page);
  await goOnAsGuest(page);
  await choose(page, 'Pay with cash');
  await sandbox('records/sites/1', { status: { pickup: { asap: false, timed: false } } });
  await press(page, /^Place order/);
  await press(page, 'Close');
  await press(page, /^Pickup From/);
  await expect(page.getByRole('radio', { name: /^Pickup/ })).toHaveText(/Closed/);
});
