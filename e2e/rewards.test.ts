/*
 * Spends coins on credit, on food for an order and on a coffee that also earns a stamp, and checks
 * what is left. Most journeys enter by the button on the home, whose name already holds the
 * balance, while one comes through the tabs. The sums build on the 2840 coins that Mia has again
 * after the reset before each journey.
 */
import type { Page } from '@playwright/test';
import { expect, sandbox, start, test } from './sandbox';

/** Mia has 2840 coins, and six of eight stamps on her coffee card. */
async function openRewards(page: Page) {
  await start(page, 'Mia');
  await page.getByRole('button', { name: 'Rewards, 2840 points' }).click();
}

/**
 * Hovering scrolls the knob into view, waits until it stands still and leaves the pointer on its
 * centre, so the press lands there. The box is measured after that, since scrolling would make
 * earlier figures stale. Eight steps let the page see a drag and not a single jump. Without a box
 * the figures are zero, and the drag goes astray.
 */
async function slide(page: Page, distance: number) {
  const knob = page.getByRole('button', { name: 'Slide to redeem' });
  await knob.hover();
  const { x, y, width, height } = (await knob.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  await page.mouse.down();
  await page.mouse.move(x + width / 2 + distance, y + height / 2, { steps: 8 });
  await page.mouse.up();
}

/**
 * The picture's label and its visible text both have to carry the number. The check is repeated
 * until they do or its time is up.
 */
const balanceIs = (page: Page, coins: number) =>
  expect(page.getByRole('img', { name: `${coins} Tobbin Coins` })).toHaveText(String(coins));

test('coins become credit once, although the answer is lost on the way', async ({ page }) => {
  await openRewards(page);
  // A locked reward can still be pressed, and answers with the reason.
  await page.getByRole('button', { name: /^An early croissant.*locked/ }).click();
  await expect(page.getByRole('dialog', { name: 'Could not redeem reward' })).toContainText('early birds');
  await page.getByRole('button', { name: 'Close' }).click();

  await sandbox('misbehave', { path: '/redeem', how: 'silent' });
  await page.getByRole('button', { name: /^\$5 credit/ }).click();
  await slide(page, 280);
  await expect(page.getByRole('dialog', { name: 'Redeemed!' })).toContainText('$5 credit is now yours.');
  await page.keyboard.press('Escape');
  // The credit costs 500 coins: 2840 - 500 = 2340. Redeemed twice, it would leave 1840.
  await balanceIs(page, 2340);
});

test('on a small phone a reward’s price stands clear of its buttons', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await openRewards(page);
  await page.getByRole('button', { name: /^A pastry at the counter/ }).click();
  const price = page.getByRole('dialog').getByRole('img', { name: '800 coins' });
  // A ratio of 1 asks for the whole price on the screen; one that is cut off at the edge fails.
  await expect(price).toBeInViewport({ ratio: 1 });
});

test('a reward goes into the order from the tabs, where the menu was never opened', async ({ page }) => {
  await sandbox('theme', { home: 'tabs' });
  await start(page, 'Mia');
  await page.getByRole('tab', { name: 'Rewards' }).click();
  await page.getByRole('button', { name: /^A chocolate chip cookie/ }).click();
  await page.getByRole('button', { name: 'Add to online order' }).dblclick();
  await page.getByRole('button', { name: /^Add to order/ }).click();
  await page.getByRole('dialog', { name: 'Redeemed!' }).press('Escape');
  // The cookie costs 500 coins too, so 2340 also shows that the double click above paid for one
  // only.
  await balanceIs(page, 2340);
});

test('a coffee for coins goes into the order, and onto the punch card', async ({ page }) => {
  await openRewards(page);
  await page.getByRole('button', { name: /^Any coffee/ }).click();
  await page.getByRole('button', { name: 'Add to online order' }).click();
  await page.getByText('Long black', { exact: true }).last().click();
  await page.getByRole('button', { name: /^Add to order/ }).click();
  await expect(page.getByRole('dialog', { name: 'Redeemed!' })).toContainText('has been added to your cart.');
  await page.getByRole('button', { name: 'Start my order' }).click();
  await expect(page.getByRole('button', { name: 'View cart, 1 item' })).toBeVisible();
  // Six stamps and this coffee make seven of eight, which leaves one to go.
  await page.getByRole('button', { name: /1 more until free Coffee/ }).click();
  await expect(page.getByRole('dialog', { name: 'The ninth is on us' })).toContainText('7 / 8 items earned');
});
