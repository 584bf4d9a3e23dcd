import { expect, knowsTheApp, sandbox, signIn, start, test } from './sandbox';

test('a new customer is shown around, opens the menu and finds a drink', async ({ page }) => {
  const understood = page.getByText('GOT IT!');
  await page.goto('/');
  await understood.click();
  // In a hurry, too.
  await page.getByRole('button', { name: 'Order now' }).dblclick();
  await expect(page.getByText('Margherita', { exact: true })).toBeVisible();
  await understood.click();
  await page.getByRole('tab', { name: 'Cold drinks' }).click();
  await page.getByText('Soft drink', { exact: true }).click();
  await expect(page.getByText('Sugar-free cola')).toBeVisible();
});

test('the menu is there at once the next time, and keeps to the hours', async ({ page }) => {
  await knowsTheApp(page);
  await sandbox('theme', { home: 'tabs' });
  // High enough for breakfast and lunch, which follow the pizzas: the menu draws only what is near.
  await page.setViewportSize({ width: 390, height: 3200 });
  await page.goto('/');
  await page.getByRole('tab', { name: 'Order' }).click();
  await page.getByRole('button', { name: '412 Crown Street' }).click();
  await expect(page.getByText('Two slices and a salad')).toBeVisible();
  await expect(page.getByText('Eggs on toast')).toHaveCount(0);

  const breakfast = '2026-11-11T08:30:00+11:00';
  await sandbox('clock', { time: breakfast });
  await page.clock.setSystemTime(new Date(breakfast));
  await page.reload();
  await page.getByRole('tab', { name: 'Order' }).click();
  await expect(page.getByText('Eggs on toast')).toBeVisible();
});

test('Back closes what lies on top, one at a time, and stays in the app', async ({ page }) => {
  await knowsTheApp(page);
  await page.goto('/');
  await page.getByRole('button', { name: 'Order now' }).click();
  await page.getByRole('tab', { name: 'Cold drinks' }).click();
  await page.getByText('Soft drink', { exact: true }).click();
  await expect(page.getByText('Sugar-free cola')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Sugar-free cola')).toBeHidden();
  await expect(page.getByText('Soft drink', { exact: true })).toBeInViewport();
  await page.goBack();
  await expect(page.getByRole('dialog', { name: 'Menu' })).toBeHidden();
  await expect(page.getByRole('button', { name: 'Order now' })).toBeVisible();
});

test('a page that the browser has translated goes on when the store closes', async ({ page }) => {
  await start(page, 'guest');
  await page.getByRole('button', { name: 'Order now' }).click();
  const place = page.getByRole('button', { name: /^Pickup from/ });
  await expect(place).toContainText('approx');
  await place.evaluate((button) => {
    const texts = document.createTreeWalker(button, NodeFilter.SHOW_TEXT);
    const found: Text[] = [];
    while (texts.nextNode()) found.push(texts.currentNode as Text);
    for (const text of found)
      text.replaceWith(Object.assign(document.createElement('font'), { textContent: text.data }));
  });
  await page.clock.fastForward('11:00:00');
  await expect(place).toHaveText(/Surry Hills currently closed$/);
});

test('what is in view stays in view when breakfast ends', async ({ page }) => {
  const late = '2026-11-11T10:50:00+11:00';
  await sandbox('clock', { time: late });
  await page.clock.setSystemTime(new Date(late));
  await knowsTheApp(page);
  await page.goto('/');
  await page.getByRole('button', { name: 'Order now' }).click();
  await page.getByRole('tab', { name: 'Burgers' }).press('Enter');
  const heading = page.getByRole('heading', { name: 'Burgers' });
  const top = async () => Math.round((await heading.boundingBox())?.y ?? Number.NaN);
  await expect(heading).toBeInViewport();
  let before = Number.NaN;
  const standsStill = async () => {
    const last = before;
    before = await top();
    return before === last;
  };
  await expect.poll(standsStill, { intervals: [700] }).toBe(true);

  await expect(page.getByRole('tab', { name: 'Breakfast' })).toBeAttached();
  await page.clock.fastForward('20:00');
  await expect(page.getByRole('tab', { name: 'Breakfast' })).toHaveCount(0);
  await expect.poll(top).toBe(before);
  await expect(page.getByRole('tab', { name: 'Burgers', selected: true })).toBeVisible();
});

test('the keyboard goes from the cart through the tabs to every category in turn', async ({ page }) => {
  await knowsTheApp(page);
  await page.goto('/');
  await page.getByRole('button', { name: 'Order now' }).click();
  await expect(page.getByText('Margherita', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: /^View cart/ }).focus();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('tab').first()).toBeFocused();

  await page.getByRole('tab').last().focus();
  const press = async (key: string) => {
    await page.keyboard.press(key);
    return page.evaluate(async () => {
      await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)));
      const label = document.activeElement?.getAttribute('aria-label') ?? '';
      return document.activeElement?.closest('[role=tablist]') ? 'a tab' : label;
    });
  };
  const forwards = [await press('Tab')];
  while (!forwards.at(-1)?.startsWith('Soft drink') && forwards.length < 100) forwards.push(await press('Tab'));
  expect(forwards).not.toContain('a tab');
  const backwards: string[] = [];
  while (backwards.length < forwards.length - 1) backwards.unshift(await press('Shift+Tab'));
  expect(backwards).toEqual(forwards.slice(0, -1));
});

test('the keyboard reaches the rewards beside the welcome only by their button, and comes back to it', async ({
  page,
}) => {
  await start(page, 'guest');
  const back = page.getByRole('button', { name: 'Back', includeHidden: true }).first();
  await back.waitFor({ state: 'attached' });
  await page.getByRole('button', { name: 'Pay with the App' }).press('Tab');
  await expect(back).not.toBeFocused();
  await expect(page.getByRole('button', { name: 'Order now' })).toBeInViewport();

  await signIn(page, 'Mia');
  const rewards = page.getByRole('button', { name: /^Rewards, 2840/ });
  await rewards.press('Enter');
  await expect(back).toBeInViewport();
  await page.keyboard.press('Escape');
  await expect(rewards).toBeFocused();
});

for (const who of ['guest', 'Mia'] as const)
  test(`a tablet on its side has dishes in sight below the banners, for ${who} too`, async ({ page }) => {
    await page.setViewportSize({ width: 1024, height: 768 });
    await start(page, who);
    await page.getByRole('button', { name: 'Order now' }).click();
    await expect(page.getByRole('button', { name: /^Two large pizzas/ })).toBeInViewport({ ratio: 1 });
    await expect(page.getByRole('button', { name: /^Margherita, / })).toBeInViewport({ ratio: 0.2 });
  });

test('the hints of a new customer can be put aside on a phone on its side', async ({ page }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await page.goto('/');
  const understood = page.getByRole('button', { name: 'GOT IT!' });
  await understood.click();
  await page.getByRole('button', { name: 'Order now' }).click();
  await expect(understood).toBeInViewport({ ratio: 1 });
  await understood.click();
  await expect(understood).toBeHidden();
});

test('a phone on its side has dishes in sight, and a zoomed home can be scrolled to its last button', async ({
  page,
}) => {
  await knowsTheApp(page);
  await page.setViewportSize({ width: 422, height: 195 });
  await page.goto('/');
  await page.getByRole('heading').first().hover();
  await page.mouse.wheel(0, 1000);
  await expect(page.getByRole('button', { name: 'Pay with the App' })).toBeInViewport({ ratio: 1 });

  await page.setViewportSize({ width: 844, height: 390 });
  await page.getByRole('button', { name: 'Order now' }).click();
  await expect(page.getByRole('button', { name: /^Margherita, / })).toBeInViewport({ ratio: 0.2 });
  // Nothing scrolls before the menu has arrived, which a wheel alone doesn't wait for.
  await page.getByRole('heading', { name: 'Wood-fired pizza' }).hover();
  await page.mouse.wheel(0, -1000);
  await expect(page.getByRole('button', { name: /^Two large pizzas/ })).toBeInViewport({ ratio: 1 });
  await page.getByRole('button', { name: /^Half-price coffee/ }).click();
  await expect(page.getByRole('heading', { name: 'Half-price coffee' })).toBeInViewport({ ratio: 1 });
});
