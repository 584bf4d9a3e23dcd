/*
 * Checks that buttons and tabs keep clear of the system's bars, upright and turned. Each turn sets
 * the size and the insets together and hands back a check that is bound to them, so after another
 * turn the new check has to be used.
 */
import type { Locator } from '@playwright/test';
import { expect, knowsTheApp, sandbox, test } from './sandbox';

type Bars = { top: number; right: number; bottom: number; left: number };

test('nothing to press lies under the system’s bars, and a turned device moves them', async ({ page }) => {
  // Insets can be set only through the browser's own protocol, which needs Chromium.
  const devTools = await page.context().newCDPSession(page);
  const turn = async (width: number, height: number, insets: Bars) => {
    await page.setViewportSize({ width, height });
    await devTools.send('Emulation.setSafeAreaInsetsOverride', { insets });
    return async (...parts: Locator[]) => {
      const lie = async (part: Locator) => {
        const box = await part.boundingBox();
        if (!box) return 'nowhere';
        // Upright, at 390 by 844 with bars of 48, a part has to lie between 48 and 844 - 48 = 796
        // from the top. Touching a bar's edge is allowed.
        const isClear =
          box.x >= insets.left &&
          box.y >= insets.top &&
          box.x + box.width <= width - insets.right &&
          box.y + box.height <= height - insets.bottom;
        // The box is returned instead of a plain no, so a failure shows where the part was.
        return isClear ? 'clear' : box;
      };
      // Polled, because the layout may still be moving after a turn or a tap.
      for (const part of parts) await expect.poll(() => lie(part)).toBe('clear');
    };
  };
  const tab = (name: string) => page.getByRole('tab', { name });
  const button = (name: string | RegExp) => page.getByRole('button', { name });

  await knowsTheApp(page);
  await sandbox('theme', { home: 'tabs' });
  let areClear = await turn(390, 844, { top: 48, right: 0, bottom: 48, left: 0 });
  await page.goto('/');
  await areClear(tab('Home'), tab('Account'));
  await tab('Order').click();
  await button('412 Crown Street').click();
  await areClear(button('Cart'), tab('Order'));
  await page.getByText('Margherita', { exact: true }).click();
  await areClear(button('Close'), button(/^Add to order/));

  // The dish stays open while the device turns, so the same two buttons have to find their new
  // places.
  areClear = await turn(844, 390, { top: 24, right: 48, bottom: 0, left: 48 });
  await areClear(button('Close'), button(/^Add to order/));
  await button('Close').click();
  await areClear(button('Cart'), tab('Home'), tab('Account'));
});
