import { expect, sandbox, start, test } from './sandbox';

// The staff need six seconds for each customer.
const served = { timeout: 30_000 };
test.slow();

// Mia has 2840 coins and two cards; Noah has none of either.

test('a customer changes card and store, pays at the counter and sees the receipt', async ({ page }) => {
  await start(page, 'Mia');
  await sandbox('misbehave', { path: '/instore', how: 'lost' });
  await page.getByRole('button', { name: 'Pay with the App' }).click();
  await page.getByRole('button', { name: /Visa \*+ 4242/ }).click();
  await page.getByRole('radio', { name: /4444/ }).click();
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('button', { name: /MasterCard \*+ 4444/ })).toBeVisible();

  await page.getByRole('button', { name: /^Checked in to/ }).click();
  await page.getByText("Tobbin's Fitzroy").click();
  await page.getByRole('button', { name: 'Select Store' }).click();
  await expect(page.getByText("Checked in to Tobbin's Fitzroy")).toBeVisible();

  await sandbox('behave');
  await expect(page.getByRole('heading', { name: 'Order Complete' })).toBeVisible(served);
  await expect(page.getByText('Chocolate chip cookie', { exact: true })).toBeVisible();
  await expect(page.getByText(/^You earned \d+ Tobbin Coins/)).toBeVisible();
});

test('a reward that is handed over twice costs its coins twice', async ({ page }) => {
  await start(page, 'Mia');
  for (const coins of [2840, 2040]) {
    await page.getByRole('button', { name: `Rewards, ${coins} points` }).click();
    await page.getByRole('button', { name: /^A pastry at the counter/ }).click();
    await page.getByRole('button', { name: 'Redeem in-store' }).click();
    await expect(page.getByRole('heading', { name: 'Ready to redeem' })).toBeVisible(served);
    await expect(page.getByRole('dialog', { name: 'Redeemed!' })).toBeVisible(served);
    // The next check-in arrives after the first question for the reward, and the app has been closed in between.
    await sandbox('misbehave', { path: '/checkin', how: 'held' });
    await page.reload();
  }
  await expect(page.getByRole('button', { name: 'Rewards, 1240 points' })).toBeVisible();
});

test('a new level is celebrated, and the next one keeps its secret', async ({ page }) => {
  await start(page, 'Noah');
  await sandbox('earn', { customer: 2, coins: 2500 });
  await page.getByRole('button', { name: 'Your account' }).click();
  await expect(page.getByRole('dialog', { name: /You've unlocked\sLocal Status!/ })).toContainText('Cake on your');
  await page.keyboard.press('Escape');

  await page.getByRole('button', { name: /View Benefits/ }).click();
  await expect(page.getByText('Your current status')).toBeVisible();
  await expect(page.getByText('Member no. TB-000002')).toBeInViewport();
  await page.getByRole('tab', { name: 'Family' }).click();
  await expect(page.getByText('Get there to see what waits for you.')).toBeVisible();
});

test('a customer links Strava and sees how far a challenge has come', async ({ page }) => {
  await sandbox('theme', { home: 'tabs' });
  await start(page, 'Mia');
  await page.getByRole('tab', { name: 'Club' }).click();
  await page.getByRole('button', { name: 'Link Your Strava' }).click();
  // By the keyboard: a click in a frame isn't held back until the sheet has arrived. The frame goes with the sheet, so
  // nothing may wait for its next page.
  await page.frameLocator('iframe[title=Strava]').getByRole('link', { name: 'Yes' }).focus();
  await page.keyboard.press('Enter');
  await expect(page.getByText('STRAVA SUCCESSFULLY LINKED!')).toBeVisible();
  await page.getByRole('button', { name: /challenges/i }).click();
  await expect(page.getByRole('img', { name: '1 of 2 done' })).toBeVisible();
});
