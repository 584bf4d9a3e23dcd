/*
 * Takes a signed-in customer through the ways of ordering again: the quick reorder, a receipt, the
 * last order offered in the menu, and the list of past orders. Each journey starts as Mia and
 * works through roles and texts on the screen, while commands to the sandbox set the theme or
 * break a reply. Such a theme is set before the app starts, so that its first load already meets
 * it.
 */
import { press } from './ordering';
import { expect, sandbox, start, test } from './sandbox';

/**
 * The sandbox answers a command with how things stand, so this one also serves to read the
 * charges. With only the amounts kept, one comparison checks both the sum and the number of
 * charges.
 */
const charges = async () => (await sandbox('behave')).charges.map(({ amount }: { amount: number }) => amount);

test('a past delivery is picked up with one tap, and paid once though its reply is lost', async ({ page }) => {
  await sandbox('theme', { 'order_type_modal,show_quick_reorder_tab': true });
  await start(page, 'Mia');
  await press(page, 'Order now');
  await expect(page.getByRole('heading', { name: 'Order Again' })).toBeVisible();
  await press(page, /Pickup.*Surry Hills/);
  await page.getByRole('radio', { name: 'Quick Reorder' }).click();
  // The customer goes the same way twice, before and after the failure. The dialog is read before
  // anything is paid, because the past order was a delivery and the new one has to be the pickup
  // chosen above.
  const reorder = async () => {
    await page.getByRole('button', { name: /^Reorder: Delivery to/ }).click();
    await expect(page.getByRole('dialog')).toContainText(/Pickup from Tobbin's Surry Hills\s+Total: \$75\.90/);
    await page.getByRole('button', { name: 'Confirm and Pay' }).click();
  };
  await expect(page.getByText('Single Touch Reordering').first()).toBeVisible();
  // Just one request is spoilt, so the second attempt gets a proper reply.
  await sandbox('misbehave', { path: 'orders', how: 'broken', times: 1 });
  // Back, pressed while the order is on its way, doesn't take the screen that tells how it ended.
  await page.route('**/company/*/orders.json', (route) => page.goBack().then(() => route.continue()), { times: 1 });
  await reorder();
  await expect(page.getByText('Unable to process order')).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  await reorder();
  await expect(page.getByText('Track your order').last()).toBeVisible();
  // The order was confirmed twice. Had the second attempt paid anew, the list would be [75.9,
  // 75.9].
  expect(await charges()).toEqual([75.9]);
});

test('a receipt goes back into the cart and on to checkout, though the menu was never opened', async ({ page }) => {
  await sandbox('theme', { home: 'tabs' });
  await start(page, 'Mia');
  await page.getByRole('tab', { name: 'Account' }).click();
  await press(page, 'My orders');
  await page.getByRole('link', { name: /Delivery to/ }).click();
  await expect(page.getByText('+ Fresh chilli ($1.00)')).toBeVisible();
  await page.getByRole('button', { name: 'Reorder', exact: true }).last().click();
  await expect(page.getByText(/^YOUR NEW ORDER GOES TO$/)).toBeVisible();
  // The second click of an impatient customer must not get in the way of checkout.
  await page.getByRole('button', { name: 'Add to cart' }).dblclick();
  await page.getByRole('button', { name: 'Continue to checkout' }).click();
  await expect(page.getByText('Reorder Summary')).toHaveCount(0);
  await expect(page.getByText('Fresh chilli').last()).toBeVisible();
});

test('a part of the last order is added from the menu', async ({ page }) => {
  await start(page, 'Mia');
  await page.getByRole('button', { name: 'Order now' }).click();
  await page.getByRole('button', { name: /Your Last Order/ }).click();
  await page.getByRole('checkbox', { name: /Smashed avocado/ }).click();
  await page.getByRole('button', { name: 'Add to Order' }).dblclick();
  // The count would give it away if the second click had added the same dishes again.
  await expect(page.getByRole('button', { name: 'View cart, 2 items' })).toBeVisible();
});

test('Enter opens a past order, and a double tap on its Back leads back to its row', async ({ page }) => {
  await start(page, 'Mia');
  await press(page, 'Your account');
  await press(page, 'My orders');
  const row = page.getByRole('link', { name: /Delivery to/ });
  await row.press('Enter');
  await expect(page.getByText('+ Fresh chilli ($1.00)')).toBeVisible();
  // A second step back would leave the list, and the row would be gone.
  await page.getByRole('button', { name: 'Back' }).dblclick();
  await expect(row).toBeVisible();
  await row.press('Enter');
  await page.goBack();
  // Somebody who uses the keyboard goes on from the row they left, not from the top of the page.
  await expect(row).toBeFocused();
});
