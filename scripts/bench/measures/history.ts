import { sandboxPort } from '../../../e2e/ports';
import { type Measure, ms, newPhone, returnToHome, slowDown, slower, timeFromTap } from '../device';
import { swipe } from '../swiping';

const count = 500;

const tell = (what: string, how: object = {}) =>
  fetch(`http://localhost:${sandboxPort}/sandbox/${what}`, { method: 'POST', body: JSON.stringify(how) });

export const measure: Measure = async (browser) => {
  const phone = await newPhone(browser);
  const { page } = phone;
  await returnToHome(page);
  await tell('past-orders', { count });
  await tell('sign-in', { customer: 1 });
  const reorder = page.getByRole('button', { name: 'Reorder' });
  await reorder.waitFor();
  await page.waitForTimeout(3000);
  await slowDown(phone);
  const opening = await timeFromTap(page, () => reorder.click(), 'Pickup from');
  await page.waitForTimeout(1500);
  await page.mouse.move(0, 0);
  const frames = await swipe(phone, 40);
  await tell('reset');
  const quick = (100 * frames.filter((frame) => frame < 20).length) / frames.length;
  return {
    [`first of ${count} past orders after the tap, ${slower}`]: ms(opening),
    [`frames under 20 ms while swiping them, ${slower}`]: `${quick.toFixed(1)} % of ${frames.length}`,
    'longest frame among them': ms(Math.max(...frames)),
  };
};
