import {
  type Measure,
  ms,
  newPhone,
  type Phone,
  returnToHome,
  slowDown,
  slower,
  startOrder,
  timeFromTap,
} from '../device';
import { timeSwiping } from '../swiping';

const openings = 20;

async function memoryInUse({ devtools }: Phone) {
  await devtools.send('HeapProfiler.collectGarbage');
  return `${((await devtools.send('Runtime.getHeapUsage')).usedSize / 2 ** 20).toFixed(0)} MB`;
}

async function memoryOfOpenings(phone: Phone) {
  const { page } = phone;
  await slowDown(phone, 1);
  const before = await memoryInUse(phone);
  for (let time = 1; time < openings; time += 1) {
    await page.keyboard.press('Escape');
    await page.waitForTimeout(600);
    await startOrder(page);
    await page.waitForTimeout(600);
  }
  return `${before}, ${await memoryInUse(phone)}`;
}

export const measure: Measure = async (browser) => {
  const phone = await newPhone(browser);
  const { page } = phone;
  await returnToHome(page);
  await slowDown(phone);
  const opening = await timeFromTap(page, () => startOrder(page), 'Margherita');
  await page.waitForTimeout(1500);
  // Puts a hint away that would take the swipes.
  await page.getByRole('dialog', { name: 'Menu' }).getByText('Margherita').first().hover();
  // A phone has no mouse for each card to pass under.
  await page.mouse.move(0, 0);
  const swiping = await timeSwiping(browser, phone);
  return {
    [`first products after opening the menu, ${slower}`]: ms(opening),
    ...swiping,
    [`memory after opening the menu once, and ${openings} times`]: await memoryOfOpenings(phone),
  };
};
