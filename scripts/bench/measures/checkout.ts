import type { Page } from '@playwright/test';
import { press } from '../../../e2e/ordering';
import { expect, knowsTheApp } from '../../../e2e/sandbox';
import { type Measure, median, ms, newPhone, returnToHome, slowDown, slower, startOrder, timeFromTap } from '../device';

const rows = 40;

/** Milliseconds from the next key until the frame that shows it has been drawn, less the wait for that frame. */
const nextKey = `window.drawn = new Promise((resolve) => addEventListener('keydown', () => {
  const pressed = performance.now();
  addEventListener('input', () => {
    const handled = performance.now() - pressed;
    requestAnimationFrame(() => {
      const begun = performance.now();
      // Ahead of whatever else waits: it follows the frame at once.
      scheduler.postTask(() => resolve(handled + performance.now() - begun), { priority: 'user-blocking' });
    });
  }, { once: true });
}, { capture: true, once: true })); null`;

async function timeTyping(page: Page, label: string, text: string) {
  await page.getByRole('textbox', { name: label, exact: true }).click();
  const times: number[] = [];
  for (const key of text) {
    await page.waitForTimeout(200);
    await page.evaluate(nextKey);
    // A finger stays on its key for longer than a frame.
    await page.keyboard.press(key, { delay: 80 });
    times.push((await page.evaluate('window.drawn')) as number);
  }
  return `${ms(median(times))}, at most ${ms(Math.max(...times))}`;
}

/** A note makes each burger a row of its own. */
async function fillCart(page: Page) {
  await page.getByRole('tab', { name: 'Burgers' }).click();
  await page.waitForTimeout(1500);
  const note = page.getByRole('textbox', { name: 'Notes' });
  for (let row = 1; row <= rows; row += 1) {
    // The menu takes no tap so soon after the last one.
    await expect(async () => {
      if (!(await note.isVisible()))
        await page
          .getByLabel(/^The Tobbin, /)
          .first()
          .click({ timeout: 3000 });
      await note.fill(`For guest ${row}`, { timeout: 3000 });
    }).toPass({ timeout: 30_000 });
    await press(page, 'Add to order');
    if (row === 1) await press(page, 'No thanks');
    await page.getByRole('dialog', { name: 'The Tobbin' }).waitFor({ state: 'detached' });
  }
}

export const measure: Measure = async (browser) => {
  const phone = await newPhone(browser);
  const { page } = phone;
  // The cart's hint would lie beneath the meal's sheet, out of reach.
  await knowsTheApp(page);
  await returnToHome(page);
  await startOrder(page);
  await fillCart(page);
  await page.waitForTimeout(1500);
  await slowDown(phone);
  const opening = await timeFromTap(page, () => press(page, 'View cart'), 'Cancellation policy');

  // Outside the store's hours checkout begins with a message.
  await page.waitForTimeout(3000);
  await page.keyboard.press('Escape');
  await press(page, 'Add order notes');
  return {
    [`checkout with ${rows} rows, ${slower}`]: ms(opening),
    [`a key typed into its notes, ${slower}`]: await timeTyping(
      page,
      'Notes',
      'Please ring the bell twice and wait at the gate',
    ),
  };
};
