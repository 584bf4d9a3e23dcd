import { appUrl, type Measure, median, ms, newPhone, timeToShow } from '../device';

export const measure: Measure = async (browser) => {
  const times: number[] = [];
  for (let run = 0; run < 5; run += 1) {
    const { page, close } = await newPhone(browser);
    await page.goto(appUrl);
    times.push(await timeToShow(page, 'Order now'));
    await close();
  }
  return { 'first screen after opening the address': ms(median(times)) };
};
