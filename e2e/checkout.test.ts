import type { Page } from '@playwright/test';
import type { Records } from '../sandbox/records';
import { addBurger, button, checkOutBurger, goOnAsGuest, press } from './ordering';
import { expect, sandbox, sandboxRecords, start, test } from './sandbox';

const placing = 'company/1/orders.json';

/** The totals of the orders that were placed here, and all the money that was taken. */
async function books() {
  const { orders, charges }: Records = await sandboxRecords();
  const placed = orders.filter(({ entry }) => Number(entry.id) > 2000);
  return {
    orders: placed.map(({ entry }) => Number(entry.order.total_price)),
    charges: charges.map(({ amount }) => amount),
  };
}

async function typeCard(page: Page, number = '4111111111111111') {
  await page.getByLabel('Card number').fill(number);
  await page.keyboard.type('0445123');
}

const isPlaced = (page: Page) =>
  expect(page.getByText('Track your order').filter({ visible: true }).last()).toBeVisible();

test('a guest changes the order, leaves a note and pays in cash, once however hasty the taps', async ({ page }) => {
  await start(page, 'guest');
  await checkOutBurger(page);
  await press(page, 'Modify The Tobbin');
  await press(page, 'Increase quantity');
  await press(page, /\$37\.00/);
  await press(page, 'Add order notes');
  await page.getByRole('textbox', { name: 'Notes' }).fill(' Ring the bell ');
  await press(page, 'Save notes');

  await goOnAsGuest(page);
  await page.getByRole('radio', { name: 'Pay with cash' }).click();
  const sent = page.waitForRequest((request) => request.url().includes(placing));
  await button(page, 'Place order, $37.00').dblclick();
  await isPlaced(page);
  expect((await sent).postData()).toContain('"notes":"Ring the bell"');
  expect(await books()).toEqual({ orders: [37], charges: [] });
});

test("a guest's card is declined, and another one pays", async ({ page }) => {
  await start(page, 'guest');
  await checkOutBurger(page);
  await goOnAsGuest(page);
  await typeCard(page, '4000000000000002');
  await press(page, 'Place order, $18.72');
  await press(page, 'Close');
  await page.getByLabel('Card number').fill('4111111111111111');
  await button(page, 'Place order, $18.72').dblclick();
  await isPlaced(page);
  expect(await books()).toEqual({ orders: [18.72], charges: [18.72] });
});

test('above the keyboard of a small phone guests see the field that they type their card into', async ({ page }) => {
  await start(page, 'guest');
  await checkOutBurger(page);
  await goOnAsGuest(page);
  const number = page.getByLabel('Card number');
  await number.click();
  // What a keyboard leaves of a browser's window.
  await page.setViewportSize({ width: 390, height: 328 });
  await expect(number).toBeInViewport({ ratio: 1 });
  await expect(button(page, /^Place order/)).toBeInViewport({ ratio: 1 });
});

test('a customer spends points and pays the rest by a saved card; after a lost reply that order stands', async ({
  page,
}) => {
  await start(page, 'Mia');
  await checkOutBurger(page);
  await press(page, 'Apply Points');
  await press(page, 'type another amount');
  await page.getByRole('textbox', { name: 'Loyalty Points' }).fill('500');
  await press(page, /^Apply$/);
  await press(page, 'Checkout, $13.72');

  await sandbox('misbehave', { path: placing, how: 'cut', times: 1 });
  await press(page, 'Place order, $13.72');
  await press(page, 'Close');
  await page.getByRole('radio', { name: 'Pay with cash' }).click();
  await expect(page.getByText('If so, it stands at $13.72')).toBeVisible();
  await press(page, 'Place order, $13.50');
  await isPlaced(page);
  await expect(page.getByText('If so, this order stands at $13.72 and is already paid.')).toBeVisible();
  expect(await books()).toEqual({ orders: [13.72], charges: [13.72] });
});

test('a code that is typed at checkout leads to its discount on this order', async ({ page }) => {
  await start(page, 'guest');
  await checkOutBurger(page);
  await press(page, 'Add a code');
  await page.getByRole('textbox', { name: 'Code' }).fill('fiveoff');
  await press(page, /^Apply$/);
  await press(page, 'Continue');
  await press(page, 'Apply Promotion');
  await expect(page.getByRole('group', { name: 'Totals' })).toContainText('Subtotal$13.50');
});

test('a slow double tap on "Checkout" shows the ways to pay, and takes none of them', async ({ page }) => {
  await start(page, 'Mia');
  await checkOutBurger(page);
  // Its upper edge, where "Place order" comes to lie.
  await button(page, /^Checkout/).hover({ position: { x: 100, y: 1 } });
  const tap = () => page.mouse.down().then(() => page.mouse.up());
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 5000));
  await tap();
  await button(page, /^Place order/).waitFor({ state: 'attached' });
  await page.clock.runFor(450);
  await tap();
  await page.clock.resume();
  await page.getByRole('radio', { name: 'Pay with cash' }).click();
  await press(page, 'Place order, $18.50');
  await isPlaced(page);
  expect(await books()).toEqual({ orders: [18.5], charges: [] });
});

test('credit and points pay for all of it, and no sheet asks how to pay', async ({ page }) => {
  await start(page, 'Mia');
  await checkOutBurger(page);
  await press(page, 'Apply Credits');
  await press(page, /^Apply$/);
  await expect(button(page, 'Credits, -$15.00')).toBeVisible();
  await press(page, 'Apply Points');
  await press(page, /^Apply$/);
  await button(page, /^Place order$/).dblclick();
  await isPlaced(page);
  expect(await books()).toEqual({ orders: [0], charges: [] });
});

// eWAY takes the money before the order goes out, Stripe with it.
for (const [provider, step, path, orders] of [
  ['eway', 'pays', 'eway/process', []],
  ['eway', 'sends', placing, [18.72]],
  ['stripe', 'sends', placing, [18.72]],
] as const) {
  test(`the app is closed while it ${step}, and the order is tried again: ${provider} charges once`, async ({
    page,
  }) => {
    test.slow();
    await sandbox('provider', { provider });
    await sandbox('misbehave', { path, how: 'late', seconds: 20, times: 1 });
    await start(page, 'guest');
    for (const closes of [true, false]) {
      await checkOutBurger(page);
      await goOnAsGuest(page);
      await typeCard(page);
      await press(page, 'Place order, $18.72');
      if (!closes) break;
      await expect.poll(books).toEqual({ orders, charges: [18.72] });
      await page.reload();
    }
    await isPlaced(page);
    expect(await books()).toEqual({ orders: [18.72], charges: [18.72] });
  });
}

test('without the promotions checkout says so and lets go; the next try shows the order, which can be emptied', async ({
  page,
}) => {
  await start(page, 'guest');
  await sandbox('misbehave', { path: 'promotions', how: 'broken' });
  await addBurger(page);
  await press(page, 'View cart, 1 item');
  await expect(page.getByText('We were unable to fetch some information')).toBeVisible();
  await sandbox('behave');
  await press(page, 'Close');
  // The cart's button takes one tap a second.
  await page.clock.fastForward(1000);
  await press(page, 'View cart, 1 item');
  await press(page, 'Remove The Tobbin');
  await expect(page.getByText('Your cart is empty')).toBeVisible();
  await press(page, 'View menu');
  await expect(page.getByRole('tab', { name: 'Burgers' })).toBeVisible();
});

test("at 200 % zoom a row's price and its buttons are in reach, and the total leaves the button its title", async ({
  page,
}) => {
  await start(page, 'guest');
  await checkOutBurger(page);
  await page.setViewportSize({ width: 195, height: 422 });
  const checkout = button(page, /^Checkout/);
  const [title, total] = await Promise.all(
    ['Checkout', '$18.72'].map((text) => checkout.getByText(text).boundingBox()),
  );
  expect(title && title.x + title.width).toBeLessThan(total?.x ?? 0);
  for (const part of [page.getByRole('listitem').getByText('$18.50'), button(page, 'Remove The Tobbin')]) {
    await part.evaluate((element) => element.scrollIntoView({ block: 'center' }));
    await expect(part).toBeInViewport({ ratio: 0.99 });
  }
});
