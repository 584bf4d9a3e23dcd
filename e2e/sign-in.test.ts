/*
 * Signs people up and in by each way the app offers: a phone number with a texted code, an email
 * address with a password, Google, or not at all. The helpers find buttons and fields by their
 * exact names and fetch the texted digits from the sandbox, which plays the phone. A number is
 * given before its code, and the journeys then check that its proof outlasts steps back, reloads
 * and the sign-in itself.
 */
import type { Page } from '@playwright/test';
import { pressInMenu } from './ordering';
import { expect, knowsTheApp, sandbox, sandboxRecords, test } from './sandbox';

/**
 * Without exact, "Sign in" would also match "Sign in with Google", and a click on two matches
 * fails.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * An exact name minds its capitals too: "Mobile number" and "Mobile Number" are fields on
 * different screens.
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** Only a customer has it. A gift or a hint may lie over it. */
const accountButton = (page: Page) => page.getByLabel('Your account').first();

/**
 * The field is awaited first, as a sign that the app has moved on from the number, before the
 * sandbox is asked which digits it texted.
 */
async function typeTextedCode(page: Page) {
  await expect(field(page, 'Code')).toBeVisible();
  const { signingIn } = await sandbox('signing-in');
  await field(page, 'Code').fill(signingIn.texts[0].digits);
}

async function giveNumber(page: Page, number: string) {
  await field(page, 'Phone number').fill(number);
  await button(page, 'Continue').click();
}

test.describe('at the first start', () => {
  // This keeps the page fixture from skipping the onboarding, which is what these journeys are
  // about.
  test.use({ firstStart: true });

  test('somebody new proves their number, creates an account and chooses their store', async ({ page }) => {
    await page.goto('/');
    // The number is typed with spaces and without its leading zero. The form further on has to
    // show it as 0491570006.
    await giveNumber(page, '491 570 006');
    // No button follows: the filled field sets off the check by itself. A wrong code leaves the
    // field open for the right one.
    await field(page, 'Code').fill('000000');
    await expect(page.getByText('Invalid code. Please try again')).toBeVisible();
    await typeTextedCode(page);

    await button(page, 'Create account with email').click();
    await field(page, 'First name').waitFor();
    // Back doesn't cost the proof of the number.
    await page.goBack();
    await button(page, 'Create account with email').click();
    await field(page, 'First name').fill('Ivy');
    // Typed key by key, so the form handles the value "van " with its trailing space on the way to
    // the full name, which fill would skip.
    await field(page, 'Last name').pressSequentially('van Dyke');
    await field(page, 'Email address').fill('ivy@example.com');
    await expect(field(page, 'Mobile number')).toHaveValue('0491570006');
    await field(page, 'Password').fill('long enough');
    await button(page, 'Continue').click();

    // A part of the name in small letters is enough to find Fitzroy.
    await field(page, 'Search for a store').fill('fitz');
    await page.getByRole('button', { name: /Fitzroy/ }).click();
    await button(page, 'Set as my local').click();
    await expect(accountButton(page)).toBeVisible();
    // A reload empties the page's memory, so the account has to come back from what was kept.
    await page.reload();
    await expect(accountButton(page)).toBeVisible();
  });

  test('a guest skips signing up', async ({ page }) => {
    await knowsTheApp(page);
    await sandbox('theme', { 'onboarding,hide_store_selection': true });
    await page.goto('/');
    await button(page, 'SKIP THIS STEP').click();
    await expect(button(page, 'Join us')).toBeVisible();
  });
});

test('a customer is greeted by their number, which their phone proves, and signs in', async ({ page }) => {
  await knowsTheApp(page);
  // In this mode the journey never types a code; the step after the number comes by itself.
  await sandbox('signing-in', { code: 'read' });
  await page.goto('/');
  await button(page, 'Join us').click();
  await giveNumber(page, '0491570156');
  await expect(page.getByText('Hey, Mia!')).toBeVisible();
  await expect(button(page, 'Sign in with Google')).toHaveCount(0);
  // The wrong password must leave the form usable, as the right one goes into the same field
  // afterwards.
  await field(page, 'Password').fill('forgotten');
  await button(page, 'Sign in').click();
  await expect(page.getByText('Your email or password is incorrect')).toBeVisible();
  await field(page, 'Password').fill('pizza-night');
  await button(page, 'Sign in').click();
  await expect(button(page, 'Rewards, 2840 points')).toBeVisible();
});

test('on the menu somebody comes with Google, and is asked for their number and its proof', async ({ page }) => {
  await knowsTheApp(page);
  await page.goto('/');
  await pressInMenu(page, 'Sign in');
  await button(page, 'Sign in with Google').click();
  await field(page, 'Mobile Number').fill('0491 570 006');
  await button(page, 'Save details').click();
  await button(page, 'Send code').click();
  await typeTextedCode(page);
  await button(page, 'Check code').click();
  await expect(page.getByText('Verify Mobile Number')).toHaveCount(0);
  await page.reload();
  await expect(accountButton(page)).toBeVisible();
});

test('a customer whose number wasn’t proven yet signs in with their password, and proves it only once', async ({
  page,
}) => {
  await knowsTheApp(page);
  await page.goto('/');
  await button(page, 'Join us').click();
  await giveNumber(page, '0491570158');
  await typeTextedCode(page);
  await button(page, 'I already have an account').click();
  // A detour to the forgotten password and back must not cost the proof of the number, which is
  // checked at the end.
  await button(page, 'Forgot Password?').click();
  await page.goBack();
  await field(page, 'Email address').fill('ava@example.com');
  await field(page, 'Password').fill('pizza-night');
  await button(page, 'Sign in').click();
  await expect(button(page, 'Rewards, 320 points')).toBeVisible();
  await expect(page.getByText('Verify Mobile Number')).toHaveCount(0);
  const { accounts } = await sandboxRecords();
  // The backend's own record is read here, because the missing question on the screen doesn't show
  // that the proof got there.
  expect(accounts[2].customer.verified_number).toBe('0491570158');
});
