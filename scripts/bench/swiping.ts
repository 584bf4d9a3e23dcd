import type { Browser } from '@playwright/test';
import { appUrl, type Lines, ms, newPhone, type Phone, slowDown, slower } from './device';

const turns = 4;
const flicks = 10;

/** The lengths of the frames while a thumb flicks the page upwards, again before it has come to rest. */
async function swipe({ page, devtools }: Phone) {
  await page.evaluate(`(() => {
    window.frameTimes = [];
    const step = (now) => window.frameTimes?.push(now) && requestAnimationFrame(step);
    requestAnimationFrame(step);
  })()`);
  // Without waiting for the page: a thumb doesn't.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 280, y }] });
  const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));
  for (let time = 0; time < flicks; time += 1) {
    const touches = [touch('touchStart', 720)];
    // The thumb stops the page first. Otherwise the browser adds each flick's speed to that of the last.
    await pause(100);
    for (let y = 680; y >= 360; y -= 40) {
      await pause(16);
      touches.push(touch('touchMove', y));
    }
    await Promise.all([...touches, touch('touchEnd'), pause(500)]);
  }
  const frames = (await page.evaluate('window.frameTimes')) as number[];
  await page.evaluate('window.frameTimes = null');
  return frames.slice(1).map((time, index) => time - frames[index]);
}

/** Rows of text, without a script and with nothing to load. */
async function plainPage(browser: Browser) {
  const phone = await newPhone(browser);
  const rows = Array.from({ length: 3000 }, (_, row) => `<p>Row ${row + 1}<p>Its text`);
  const body = `<!doctype html><body style="font: 16px/22px sans-serif">${rows.join('')}`;
  await phone.page.route(appUrl, (route) => route.fulfill({ contentType: 'text/html', body }));
  await phone.page.goto(appUrl);
  await slowDown(phone);
  return phone;
}

const scrolled = `Math.max(...[...document.querySelectorAll('*')].map((each) => each.scrollTop))`;

/**
 * How smoothly the page scrolls. That also depends on the machine and on what else it does, so a plain page is swiped
 * by turns with it.
 */
export async function timeSwiping(browser: Browser, phone: Phone): Promise<Lines> {
  const swiped = {
    page: { phone, frames: [] as number[] },
    plain: { phone: await plainPage(browser), frames: [] as number[] },
  };
  for (let turn = 0; turn < turns; turn += 1) {
    for (const { phone, frames } of Object.values(swiped)) {
      frames.push(...(await swipe(phone)));
      // It rolls on for a while, which would hold up the other.
      await phone.page.waitForTimeout(2000);
    }
  }
  const told = async ({ phone, frames }: typeof swiped.plain) => {
    const inTime = (100 * frames.filter((frame) => frame < 20).length) / frames.length;
    const way = Math.round((await phone.page.evaluate(scrolled)) as number);
    return `${inTime.toFixed(1)} % of ${frames.length}, over ${way} points`;
  };
  const lines = {
    [`frames under 20 ms while swiping, ${slower}`]: await told(swiped.page),
    'the same on a plain page': await told(swiped.plain),
    'longest frame': ms(Math.max(...swiped.page.frames)),
  };
  await swiped.plain.phone.close();
  return lines;
}
