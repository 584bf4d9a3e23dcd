import type { Browser, CDPSession, Page } from '@playwright/test';
import { pastOnboarding } from '../../e2e/onboarded';
import { appPort } from '../../e2e/ports';

/** Lines of the table: what was measured, and the figure with its unit. */
export type Lines = Record<string, string>;

export type Measure = (browser: Browser) => Promise<Lines>;

export const appUrl = `http://localhost:${appPort}/`;

/** A cheap phone's processor is about so many times slower than a developer's. */
const slowdown = 4;
export const slower = `${slowdown}× slower`;

export const ms = (time: number) => `${time.toFixed(time < 20 ? 1 : 0)} ms`;

export const median = (values: number[]) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;

export type Phone = { page: Page; devtools: CDPSession; close: () => Promise<void> };

/** A new phone, whose owner has skipped onboarding and puts every hint away. */
export async function newPhone(browser: Browser): Promise<Phone> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, locale: 'en-AU' });
  const page = await context.newPage();
  await pastOnboarding(page);
  await page.addLocatorHandler(page.getByText('GOT IT!').first(), (hint) => hint.click());
  return { page, devtools: await context.newCDPSession(page), close: () => context.close() };
}

export const slowDown = ({ devtools }: Phone, rate = slowdown) =>
  devtools.send('Emulation.setCPUThrottlingRate', { rate });

/** When the page first shows a text, in milliseconds since `since`, a moment on the page's own clock. */
export async function timeToShow(page: Page, text: string, since = '0') {
  const shown = await page.waitForFunction(
    `document.body.innerText.includes(${JSON.stringify(text)}) && performance.now() - (${since})`,
    undefined,
    { polling: 'raf' },
  );
  return (await shown.jsonValue()) as number;
}

/** Milliseconds from a tap until the page shows a text. */
export async function timeFromTap(page: Page, tap: () => Promise<unknown>, text: string) {
  await page.evaluate(
    `window.tapped = undefined; addEventListener('click', () => { window.tapped = performance.now() }, true)`,
  );
  await tap();
  return timeToShow(page, text, 'window.tapped');
}

export const startOrder = (page: Page) => page.getByRole('button', { name: 'Order now' }).click();

/** The home of a customer who has been here before, once the start has come to rest. */
export async function returnToHome(page: Page) {
  await page.goto(appUrl);
  await startOrder(page);
  await timeToShow(page, 'Margherita');
  await page.waitForTimeout(3000);
  await page.reload();
  await page.getByRole('button', { name: 'Order now' }).waitFor();
  await page.waitForTimeout(3000);
}
