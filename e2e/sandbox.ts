import { test as base, expect, type Page } from '@playwright/test';
import { startSandbox } from '../sandbox/server';
import { pastOnboarding } from './onboarded';
import { sandboxPort } from './ports';

/** A Tuesday at lunch time, when everything but breakfast is served. */
export const lunch = '2026-11-10T12:30:00+11:00';

/** Journeys run side by side, each worker with a sandbox of its own. */
let ownUrl: string;

export const sandboxRecords = async () => (await fetch(`${ownUrl}/sandbox/records`)).json();

/** Sets something off in the sandbox, and answers how that stands now. */
export const sandbox = async (what: string, how: object = {}) => {
  const reply = await fetch(`${ownUrl}/sandbox/${what}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(how),
  });
  if (!reply.ok) throw new Error(`The sandbox refused ${what}: ${await reply.text()}`);
  return reply.json();
};

/** Each journey begins with a guest on a new device, at lunch time, after onboarding unless it asks for `firstStart`. */
export const test = base.extend<{ firstStart: boolean }>({
  firstStart: [false, { option: true }],
  launchOptions: [
    async ({ launchOptions }, use) => {
      const { url, stop } = await startSandbox({ port: 0 });
      ownUrl = url;
      // The build knows one port; the browser leads it to this one.
      await use({
        ...launchOptions,
        args: [`--host-resolver-rules=MAP localhost:${sandboxPort} ${new URL(url).host}`],
      });
      await stop();
    },
    { scope: 'worker' },
  ],
  page: async ({ page, firstStart }, use) => {
    if (!firstStart) await pastOnboarding(page);
    await sandbox('reset', { time: lunch });
    await page.clock.install({ time: new Date(lunch) });
    const faults: string[] = [];
    page.on('pageerror', (fault) => faults.push(fault.message));
    await use(page);
    expect(faults).toEqual([]);
  },
});

/** The hints that a new customer is shown were read before. */
export const knowsTheApp = (page: Page) =>
  page.addInitScript(() => {
    const key = 'korvani\\state.walkthrough';
    if (window === top) localStorage[key] ??= JSON.stringify(['rewards_hub', 'mainCategoryTabs', 'checkout_button']);
  });

const customers = { Mia: 1, Noah: 2 };

/** Signs a sample customer in to an app that shows its home, and waits until the device has their record. */
export const signIn = (page: Page, who: keyof typeof customers) =>
  // The app may not hear the sandbox yet; telling it twice does no harm.
  expect(async () => {
    await sandbox('sign-in', { customer: customers[who] });
    const storedId = () => page.evaluate(() => JSON.parse(localStorage['korvani\\state.user'] ?? 'false').id);
    await expect.poll(storedId, { timeout: 3000 }).toBe(customers[who]);
  }).toPass();

/** Opens either home for somebody who knows the app. */
export async function start(page: Page, who: 'guest' | keyof typeof customers) {
  await knowsTheApp(page);
  await page.goto('/');
  const wayToOrder = page.getByRole('button', { name: 'Order now' }).or(page.getByRole('tab', { name: 'Order' }));
  await wayToOrder.first().waitFor();
  if (who !== 'guest') await signIn(page, who);
}

/** Takes the device's network away, or gives it back. */
export async function setOffline(page: Page, offline: boolean) {
  await page.context().setOffline(offline);
  // On a machine without any network the browser was offline all along, and so tells of no change.
  await page.evaluate((event) => dispatchEvent(new Event(event)), offline ? 'offline' : 'online');
}

export { expect };
