import type { Locator, Page } from '@playwright/test';
import { press } from './ordering';
import { expect, sandbox, start, test } from './sandbox';

/** The sandbox's records, with names of another brand. */
const renamed = (page: Page, names: Record<string, string>) =>
  page.addInitScript((changes) => {
    const ask = window.fetch;
    window.fetch = async (...request) => {
      const reply = await ask(...request);
      if (!reply.headers.get('content-type')?.includes('json')) return reply;
      let text = await reply.text();
      for (const [from, to] of changes) text = text.replaceAll(from, to);
      return new Response(text, reply);
    };
  }, Object.entries(names));

/** Where the letters end: they may run out of their own box. */
const right = (part: Locator) =>
  part.evaluate((text) => {
    const range = document.createRange();
    range.selectNodeContents(text);
    return range.getBoundingClientRect().right;
  });

test('a long site name stays above the tabs, and one long word within its dish’s sheet and beside its price', async ({
  page,
}) => {
  await sandbox('theme', { home: 'tabs' });
  await renamed(page, {
    "Tobbin's Surry Hills": "Tobbin's Wood-Fired Kitchen & Bar, Surry Hills",
    'Smashed avocado': 'Rindfleischetikettierungsüberwachungsbrot',
    'Soft drink': 'Donaudampfschifffahrtsgesellschaftslimonade',
  });
  await start(page, 'Mia');
  await page.getByRole('tab', { name: 'Account' }).click();
  await press(page, 'My orders');
  await page.getByRole('link', { name: /8 Nov/ }).click();
  await page.getByRole('button', { name: 'Reorder', exact: true }).last().click();
  await expect(page.getByRole('button', { name: 'Add to cart' })).toBeVisible();
  expect(await right(page.getByText('$19.50').last())).toBeLessThan(390);
  await press(page, 'Back');
  await press(page, 'Back');

  await page.getByRole('tab', { name: 'Order', exact: true }).click();
  await press(page, /412 Crown Street/);
  const drinks = page.getByRole('tab', { name: 'Cold drinks' });
  await expect(drinks).toBeAttached();
  const site = await page.getByRole('button', { name: /^Pickup from/ }).boundingBox();
  const tabs = await drinks.boundingBox();
  expect((site?.y ?? NaN) + (site?.height ?? NaN)).toBeLessThanOrEqual(tabs?.y ?? NaN);
  await drinks.click();
  await page.getByText('Donaudampf').first().click();
  const title = page.getByRole('dialog').getByRole('heading', { name: /^Donaudampf/ });
  await expect(title).toBeVisible();
  expect(await right(title)).toBeLessThan(390);
});
