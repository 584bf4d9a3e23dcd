import { test as base, expect, type Page } from '@playwright/test';
import { pastOnboarding } from './onboarded';
import { sandboxPort } from './ports';

/** A Tuesday at lunch time, when everything but breakfast is served. */
const lunch = '2026-11-10T12:30:00+11:00';

/** Sets something off in the sandbox, and answers how that stands now. */
export const sandbox = async (what: string, how: object = {}) => {
  const reply = await fetch(`http://localhost:${sandboxPort}/sandbox/${what}`, {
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
  page: async ({ page, firstStart }, use) => {
    if (!firstStart) await pastOnboarding(page);
    await sandbox('reset');
    await sandbox('clock', { time: lunch });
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

/** Takes the device's network away, or gives it back. */
export async function setOffline(page: Page, offline: boolean) {
  await page.context().setOffline(offline);
  // On a machine without any network the browser was offline all along, and so tells of no change.
  await page.evaluate((event) => dispatchEvent(new Event(event)), offline ? 'offline' : 'online');
}

export { expect };
