import type { Page } from '@playwright/test';
import { button, checkOutBurger, goOnAsGuest, press } from './ordering';
import { expect, sandbox, signIn, start, test } from './sandbox';

const sees = (page: Page, text: string | RegExp) =>
  expect(page.getByText(text).filter({ visible: true }).last()).toBeVisible();

// Each goes all the way from the menu.
test.describe.configure({ timeout: 60_000 });

const placedAt = Date.parse('2026-11-10T12:40:00+11:00');

/** Sets the kitchen's clock to so many seconds after the order. The app's poll comes round until it shows that. */
async function seesAfter(page: Page, seconds: number, text: string) {
  await sandbox('clock', { time: new Date(placedAt + seconds * 1000).toISOString() });
  const shown = page.getByText(text).filter({ visible: true }).last();
  await expect(async () => {
    await page.clock.fastForward(20_000);
    await expect(shown).toBeVisible({ timeout: 3000 });
  }).toPass();
}

async function place(page: Page) {
  await expect(button(page, /^Place order/)).toBeVisible();
  await sandbox('clock', { time: new Date(placedAt).toISOString() });
  await press(page, /^Place order/);
  await sees(page, 'Track your order');
}

test('a guest follows an order through a restart, collects it and leaves a review', async ({ page }) => {
  await start(page, 'guest');
  await checkOutBurger(page);
  await goOnAsGuest(page);
  await page.getByRole('radio', { name: 'Pay with cash' }).click();
  await place(page);
  await sees(page, /^12:5\dpm$/);
  await seesAfter(page, 65, 'Your order is ready for collection');

  await sandbox('misbehave', { path: '/status', how: 'refused' });
  await page.reload();
  await sees(page, 'Grab & go');
  await press(page, 'Track order');
  await sees(page, 'Your order is ready for collection');

  await sandbox('behave');
  await seesAfter(page, 130, 'Leave a review');
  await press(page, 'Leave a review');
  await page.getByRole('radio', { name: '5 stars' }).click();
  await press(page, 'Send your review');
  await sees(page, 'Thank you for your feedback');
  await press(page, 'Return to menu');
  await expect(page.getByRole('tab', { name: 'Burgers' })).toBeVisible();
  await expect(button(page, 'Track order')).toHaveCount(0);
});

test("a customer sees their delivery's driver come and arrive", async ({ page }) => {
  await start(page, 'Mia');
  await checkOutBurger(page);
  await press(page, /Pickup/);
  await page.getByRole('radio', { name: 'Delivery' }).click();
  await press(page, 'Add delivery location');
  await page
    .getByText(/Devonshire Street/)
    .first()
    .click();
  await press(page, 'Confirm');
  await press(page, /^Checkout/);
  await place(page);
  await sees(page, /^Delivering to 5\/88 Devonshire Street/);

  await page.setViewportSize({ width: 320, height: 568 });
  await seesAfter(page, 61, 'Your order is on its way.');
  await expect(button(page, 'Your driver on the map')).toBeInViewport();
  await seesAfter(page, 110, 'Your order has arrived');
  await page.goBack();
  await expect(button(page, /Track delivery/)).toBeVisible();
  await signIn(page, 'Noah');
  await expect(button(page, /Track delivery/)).toHaveCount(0);
});
