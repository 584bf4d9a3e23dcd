import type { Locator, Page } from '@playwright/test';
import { expect, sandbox, test } from './sandbox';

test.use({ firstStart: true, viewport: { width: 1080, height: 1920 } });
test.slow();

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const press = (page: Page, name: string | RegExp) => button(page, name).click();
const home = (page: Page) => page.getByRole('link', { name: 'Start an order' });
const orders = async () =>
  (await sandbox('reader')).charges.map(({ order_id }: { order_id: unknown }) => Boolean(order_id));

test.beforeEach(async ({ page }) => {
  await sandbox('theme', { allowed_manufacturers_for_kiosk: ['browser'] });
  await sandbox('reader', { pace: 200 });
  await page.goto('/');
  await press(page, 'Yes');
});

async function register(page: Page) {
  await press(page, /412 Crown Street/);
  await page.getByPlaceholder('Kiosk Name...').fill('By the door');
  await press(page, 'Create Kiosk');
}

async function pair(page: Page) {
  await register(page);
  await press(page, 'Front counter - stripeM2');
}

async function choosePizza(page: Page) {
  await home(page).click();
  await page.getByRole('tab', { name: 'Wood-fired pizza' }).click();
  await page.getByText('Margherita', { exact: true }).click();
  await press(page, /^Add.* to order/);
  await press(page, 'CHECKOUT');
}

test('staff set a kiosk up at the second try; a customer pays at theirs, and the next one finds it as new', async ({
  page,
}) => {
  await sandbox('misbehave', { path: 'terminals.json', how: 'refused', times: 1 });
  await pair(page);
  await expect(page.getByText('Failed to save kiosk data')).toBeVisible();
  await press(page, 'OK');
  await pair(page);

  await choosePizza(page);
  await sandbox('reader', { card: 'declined' });
  await press(page, 'Pay now');
  await page.getByPlaceholder('Name...').fill('Ada');
  await press(page, 'Pay Now');
  await expect(page.getByText('Your card was declined.')).toBeVisible({ timeout: 15_000 });
  await press(page, 'Close');
  await sandbox('reader', { card: 'approved' });
  await press(page, 'Pay now');
  await press(page, 'Return to home');
  expect(await orders()).toEqual([true]);

  await choosePizza(page);
  await expect(page.getByRole('textbox', { name: 'Name' })).toHaveValue('');
  await expect(page.getByRole('button', { name: /^Remove Margherita/ })).toHaveCount(1);
});

test('a kiosk says that staff have paused its store, and takes orders again by itself', async ({ page }) => {
  await pair(page);
  await home(page).waitFor();
  const staffTake = (asap: boolean) => sandbox('records/sites/1', { status: { pickup: { asap } } });
  await staffTake(false);
  await page.clock.runFor(60_000);
  await expect(page.getByText('we can’t take orders right now')).toBeVisible();
  await staffTake(true);
  await page.clock.runFor(60_000);
  await choosePizza(page);
});

test('an app that is ended while the card is authorised places the order after its start', async ({ page }) => {
  await pair(page);
  await choosePizza(page);
  await page.getByRole('textbox', { name: 'Name' }).fill('Ada');
  await sandbox('misbehave', { path: 'reader/process', how: 'late', seconds: 30 });
  await press(page, 'Pay now');
  await expect.poll(orders, { timeout: 15_000 }).toEqual([false]);
  await page.reload();
  await expect(home(page)).toBeVisible({ timeout: 15_000 });
  await expect.poll(orders).toEqual([true]);
});

test('a kiosk that was never paired is set up anew once the backend has deleted it', async ({ page }) => {
  await register(page);
  await expect(page.getByText('Connect your payment terminal')).toBeVisible();
  await page.reload();
  await expect(home(page)).toBeVisible({ timeout: 15_000 });
  await sandbox('delete-kiosks');
  await page.reload();
  await press(page, 'Yes');
  await pair(page);
  await expect(home(page)).toBeVisible();
});

test('an order is within reach from a wheelchair, and signing in leaves nothing with the device', async ({ page }) => {
  const expectInReach = (control: Locator) =>
    expect.poll(async () => (await control.boundingBox())?.y).toBeGreaterThan(700);
  await pair(page);
  await home(page).click();
  await expectInReach(page.getByRole('tab', { name: 'Burgers' }));
  await expectInReach(button(page, 'Sign in'));
  await press(page, 'Sign in');
  await expect(page.getByRole('textbox', { name: 'Email address' })).toHaveAttribute('autocomplete', 'off');
  await expect(button(page, /^Sign in with/)).toHaveCount(0);
  await press(page, 'Close');

  await page.getByText('Margherita', { exact: true }).click();
  await button(page, /^Add.* to order/).click({ trial: true });
  await expectInReach(button(page, 'Close'));
  await press(page, /^Add.* to order/);
  await press(page, 'CHECKOUT');
  await expectInReach(button(page, 'Back'));
  await press(page, 'Back');
  await expect(button(page, 'CHECKOUT')).toBeVisible();
});

test('somebody who only types is still there; whoever has walked off is asked, and forgotten', async ({ page }) => {
  const question = page.getByRole('heading', { name: 'Still Thinking?' });
  await pair(page);
  await choosePizza(page);
  for (const name of ['A', 'Ad', 'Ada']) {
    await page.getByRole('textbox', { name: 'Name' }).fill(name);
    await page.clock.fastForward(70_000);
  }
  await expect(question).toHaveCount(0);
  await page.clock.fastForward(60_000);
  await expect(question).toBeVisible();
  await page.clock.fastForward(60_000);
  await home(page).click();
  await expect(button(page, 'CHECKOUT')).toBeDisabled();
});

test('the first customer after a quiet hour keeps their order while somebody looks at the tablet’s settings', async ({
  page,
}) => {
  await pair(page);
  await home(page).waitFor();
  await page.clock.fastForward('01:30:00');
  await choosePizza(page);
  await page.evaluate(() => {
    for (const state of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: state });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });
  await press(page, 'Back');
  await expect(button(page, 'CHECKOUT')).toBeEnabled();
});
