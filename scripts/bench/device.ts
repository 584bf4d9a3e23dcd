import type { Browser, CDPSession, Page } from '@playwright/test';
import { pastOnboarding } from '../../e2e/onboarded';
import { appPort, sandboxPort } from '../../e2e/ports';
import { lunch } from '../../e2e/sandbox';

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

/** Sets something off in the sandbox. */
export async function tellSandbox(what: string, how: object = {}) {
  const reply = await fetch(`http://localhost:${sandboxPort}/sandbox/${what}`, {
    method: 'POST',
    body: JSON.stringify(how),
  });
  if (!reply.ok) throw new Error(`The sandbox refused ${what}: ${await reply.text()}`);
}

/** Sets what the page takes for the time. Playwright's own clock would also replace the timers that measure. */
const startClockAt = (time: string) => `{
  const Machine = Date, ahead = ${Date.parse(time) - Date.now()};
  Date = class extends Machine {
    constructor(...parts) { super(...(parts.length > 0 ? parts : [Machine.now() + ahead])); }
    static now() { return Machine.now() + ahead; }
  };
}`;

/** A new phone at lunch time, whose owner has skipped onboarding and puts every hint away. */
export async function newPhone(browser: Browser): Promise<Phone> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, locale: 'en-AU' });
  const page = await context.newPage();
  await tellSandbox('clock', { time: lunch });
  await page.addInitScript(startClockAt(lunch));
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
