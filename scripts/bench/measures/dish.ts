import { type Measure, median, ms, newPhone, returnToHome, slowDown, slower, startOrder, timeFromTap } from '../device';

/** Milliseconds from the next click until the frame that shows what it changed has been drawn. */
const nextAnswer = `window.answered = new Promise((resolve) => addEventListener('click', () => {
  const tapped = performance.now();
  requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - tapped)));
}, { capture: true, once: true })); null`;

export const measure: Measure = async (browser) => {
  const phone = await newPhone(browser);
  const { page } = phone;
  await returnToHome(page);
  await startOrder(page);
  // The dish is the last of the pizzas; the menu draws only what is near.
  await page.getByRole('tab', { name: 'Lunch special' }).click();
  await page.waitForTimeout(1500);
  const dish = page.getByText('Pizza with everything');
  await dish.hover();
  await page.waitForTimeout(1500);
  await slowDown(phone);
  const opening = await timeFromTap(page, () => dish.click(), 'Topping 1.1');

  await page.getByText('Topping 12.40', { exact: true }).waitFor();
  const answers: number[] = [];
  for (let place = 2; place <= 8; place += 1) {
    await page.evaluate(nextAnswer);
    await page.getByText(`Topping 1.${place}`, { exact: true }).click();
    answers.push((await page.evaluate('window.answered')) as number);
    await page.waitForTimeout(500);
  }
  return {
    [`first options of a dish with 480, as the first sheet, ${slower}`]: ms(opening),
    [`answer to a tap on one of them, ${slower}`]: ms(median(answers)),
  };
};
