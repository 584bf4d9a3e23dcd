import type { Page } from '@playwright/test';
import { pressInMenu } from './ordering';
import { expect, sandbox, signIn, start, test } from './sandbox';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

async function drag(page: Page, from: number, to: number) {
  await page.mouse.move(from, 420);
  await page.mouse.down();
  await page.mouse.move(to, 420, { steps: 12 });
  await page.mouse.up();
}

test('a guest pulls the account out, writes to support although the first try fails, and pushes it back', async ({
  page,
}) => {
  await start(page, 'guest');
  await button(page, 'Your account').hover();
  await drag(page, 8, 330);
  await button(page, 'Support').click();
  await button(page, 'A question or an idea').click();
  await button(page, 'Continue').click();
  await expect(page.getByText('This field is required')).toHaveCount(4);
  await field(page, 'Your first name').fill('Ivy');
  await field(page, 'Your last name').fill('van Dyke');
  await field(page, 'Your email address').fill('ivy@example.com');
  await field(page, 'Your phone number').fill('0491570006');
  await button(page, 'Continue').click();
  await field(page, 'What happened?').fill('More anchovies, please');

  await sandbox('misbehave', { path: 'forms', how: 'lost' });
  await button(page, 'Send').click();
  await expect(page.getByText('Message failed to send')).toBeVisible();
  await sandbox('behave');
  await button(page, 'Close').click();
  const sent = page.waitForRequest((request) => request.method() === 'POST' && request.url().includes('forms'));
  await button(page, 'Send').click();
  expect((await sent).postDataJSON()).toMatchObject({
    inputs: [{ id: 'message', value: 'More anchovies, please' }],
    customer: { id: null, last_name: 'van Dyke' },
  });
  await button(page, 'Back home').click();

  await button(page, 'Terms').hover();
  await drag(page, 330, 30);
  await expect(page.getByRole('dialog', { name: 'Account' })).toBeHidden();
});

test('on the account tab a customer checks in, changes their name, is told of a refused password, and logs out', async ({
  page,
}) => {
  await sandbox('theme', { home: 'tabs' });
  await start(page, 'guest');
  await page.getByRole('tab', { name: 'Account' }).click();
  await signIn(page, 'Mia');
  await button(page, 'Check in').click();
  await expect(button(page, 'Check out')).toBeEnabled();

  await button(page, 'My Profile').click();
  await field(page, 'Last name').fill('van Dyke');
  await field(page, 'Current password').fill('a guess');
  await field(page, 'New password').fill('pizza-day');
  await field(page, 'Retype new password').fill('pizza-day');
  const alerts: string[] = [];
  page.on('dialog', (alert) => {
    alerts.push(alert.message());
    void alert.dismiss();
  });
  await button(page, 'Save details').click();
  await expect(page.getByRole('heading', { name: 'Mia van Dyke' })).toBeVisible();
  await expect.poll(() => alerts).toEqual([expect.stringContaining('Your password was not changed')]);

  await button(page, 'Log out').click();
  await expect(page.getByRole('heading', { name: 'Join us' })).toBeVisible();
});

test('a customer changes their password on the menu, logs out, and comes back with the new one', async ({ page }) => {
  await start(page, 'Mia');
  await pressInMenu(page, 'Your account');
  await button(page, 'My Profile').click();
  await field(page, 'Current password').fill('pizza-night');
  await field(page, 'New password').pressSequentially('pizza day ');
  await field(page, 'Retype new password').fill('pizza day');
  await button(page, 'Save details').click();
  await button(page, 'Log out').click();

  await button(page, 'Sign in').click();
  await field(page, 'Email address').fill('mia@example.com');
  await field(page, 'Password').pressSequentially('pizza day');
  await field(page, 'Password').press('Enter');
  await button(page, 'My orders').waitFor();
});

test('on a small phone the password that is missing comes into sight when the profile is saved', async ({ page }) => {
  await start(page, 'Mia');
  await button(page, 'Your account').click();
  await button(page, 'My Profile').click();
  await page.setViewportSize({ width: 360, height: 640 });
  await field(page, 'Current password').fill('pizza-night');
  await field(page, 'New password').fill('pizza-day');
  await field(page, 'First name').click();
  const missing = field(page, 'Retype new password');
  await expect(missing).not.toBeInViewport();
  await button(page, 'Save details').click();
  await expect(missing).toBeInViewport({ ratio: 1 });
});

test('a deleted account leaves nothing on the device, although the reply is lost', async ({ page }) => {
  const stored = () => page.evaluate(() => JSON.stringify(localStorage));
  await start(page, 'Mia');
  await button(page, 'Your account').click();
  await expect.poll(stored).toContain('Devonshire');
  await button(page, 'My Profile').click();
  await button(page, 'Delete your account').click();
  await sandbox('misbehave', { path: 'customer/1.json', how: 'silent' });
  await button(page, 'Delete').click();
  await expect(page.getByRole('heading', { name: 'Join us' })).toBeVisible();
  expect(await stored()).not.toMatch(/\bmia\b|\bTran\b|0491570156|Devonshire|card_visa/i);
});

test('a code added in the account leads on to the menu, from the welcome and from the menu itself, and a deal to its sheet', async ({
  page,
}) => {
  const menu = page.getByRole('dialog', { name: 'Menu' });
  const addCode = async (code: string, ending: string) => {
    await button(page, 'Add a code').click();
    await field(page, 'Code').fill(code);
    await button(page, 'Apply').click();
    await expect(page.getByText(ending, { exact: true })).toBeVisible();
    await button(page, 'Start my order').click();
    await expect(page.getByText('Mia Tran')).toHaveCount(0);
  };
  await start(page, 'Mia');
  await button(page, 'Your account').click();
  await addCode('FIVEOFF', '$5 off is now yours.');
  await page.getByRole('dialog', { name: '$5 off' }).getByRole('button', { name: 'Apply Promotion' }).click();
  await menu.getByRole('button', { name: 'Your account' }).click();
  await addCode('CREDIT', '$10 credit is now yours. It will be applied to your next order.');
  await expect(menu).toBeVisible();
});

test('a message in the history leads to its dish', async ({ page }) => {
  await start(page, 'guest');
  await button(page, 'Your account').click();
  await button(page, 'Notification history').click();
  await page.getByText('Meet the hot honey salami').click();
  await button(page, 'Show me').click();
  await expect(page.getByRole('dialog', { name: /hot honey/i }).getByText('Add to order')).toBeVisible();
});
