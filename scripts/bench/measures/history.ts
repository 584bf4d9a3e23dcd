import { type Measure, ms, newPhone, returnToHome, slowDown, slower, tellSandbox, timeFromTap } from '../device';
import { timeSwiping } from '../swiping';

const count = 500;

export const measure: Measure = async (browser) => {
  const phone = await newPhone(browser);
  const { page } = phone;
  await returnToHome(page);
  await tellSandbox('past-orders', { count });
  await tellSandbox('sign-in', { customer: 1 });
  const reorder = page.getByRole('button', { name: 'Reorder' });
  await reorder.waitFor();
  await page.waitForTimeout(3000);
  await slowDown(phone);
  const opening = await timeFromTap(page, () => reorder.click(), 'Pickup from');
  await page.waitForTimeout(1500);
  await page.mouse.move(0, 0);
  const swiping = await timeSwiping(browser, phone);
  await tellSandbox('reset');
  return { [`first of ${count} past orders after the tap, ${slower}`]: ms(opening), ...swiping };
};
