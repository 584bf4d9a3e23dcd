import { spawn, spawnSync } from 'node:child_process';
import { type Browser, type CDPSession, chromium, type Page } from '@playwright/test';
import { appPort, journeyBuild, sandboxPort } from '../e2e/ports';
import { findBrowser } from './browser';
import { expoCommand, sandboxEnvironment } from './expo';

/** Measures the production build with a menu of 1,500 products in 40 categories. It judges nothing. */

const appUrl = `http://localhost:${appPort}/`;
const slowdown = 4;
const openings = 20;

const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;

async function open(browser: Browser) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, locale: 'en-AU' });
  const page = await context.newPage();
  await page.addLocatorHandler(page.getByText('GOT IT!').first(), (hint) => hint.click());
  return { page, devtools: await context.newCDPSession(page), close: () => context.close() };
}

/** When the page first shows a text, in milliseconds since `since`, a moment on the page's own clock. */
const shownAt = (page: Page, text: string, since: string) =>
  page.waitForFunction(
    `document.body.innerText.includes(${JSON.stringify(text)}) && performance.now() - (${since})`,
    undefined,
    { polling: 'raf' },
  );

const timeToShow = async (page: Page, text: string, since = '0') =>
  (await (await shownAt(page, text, since)).jsonValue()) as number;

async function timeToFirstScreen(browser: Browser) {
  const times: number[] = [];
  for (let run = 0; run < 5; run += 1) {
    const { page, close } = await open(browser);
    await page.goto(appUrl);
    times.push(await timeToShow(page, 'Order now'));
    await close();
  }
  return median(times);
}

const slowDown = (devtools: CDPSession, rate: number) => devtools.send('Emulation.setCPUThrottlingRate', { rate });

const startOrder = (page: Page) => page.getByRole('button', { name: 'Order now' }).click();

/** The menu as a customer opens it who has been here before. */
async function openStoredMenu(page: Page, devtools: CDPSession) {
  await page.goto(appUrl);
  await startOrder(page);
  await timeToShow(page, 'Margherita');
  await page.waitForTimeout(3000);
  await page.reload();
  await page.getByRole('button', { name: 'Order now' }).waitFor();
  await page.waitForTimeout(3000);
  await slowDown(devtools, slowdown);
  await page.evaluate(`addEventListener('click', () => { window.pressed ??= performance.now() }, true)`);
  await startOrder(page);
  return timeToShow(page, 'Margherita', 'window.pressed');
}

/** The lengths of the frames while the list is scrolled from top to bottom as fast as a thumb does. */
async function scrollThrough(page: Page) {
  await page.waitForTimeout(1500);
  await page.evaluate(`(() => {
    const list = [...document.querySelectorAll('*')]
      .filter((each) => each.scrollHeight > each.clientHeight + 2000 && getComputedStyle(each).overflowY !== 'visible')
      .sort((a, b) => b.scrollHeight - a.scrollHeight)[0];
    window.frames_ = [];
    let last = performance.now();
    const step = (now) => {
      window.frames_.push(now - last);
      last = now;
      list.scrollTop += 60;
      if (list.scrollTop + list.clientHeight < list.scrollHeight - 1) requestAnimationFrame(step);
      else window.scrolled = true;
    };
    requestAnimationFrame(step);
  })()`);
  await page.waitForFunction('window.scrolled', undefined, { timeout: 300_000 });
  return (await page.evaluate('window.frames_.slice(1)')) as number[];
}

async function memoryInUse(devtools: CDPSession) {
  await devtools.send('HeapProfiler.collectGarbage');
  return (await devtools.send('Runtime.getHeapUsage')).usedSize / 2 ** 20;
}

async function memoryOfOpenings(page: Page, devtools: CDPSession) {
  await slowDown(devtools, 1);
  const sizes = [await memoryInUse(devtools)];
  for (let time = 1; time < openings; time += 1) {
    await page.keyboard.press('Escape');
    await page.waitForTimeout(600);
    await startOrder(page);
    await page.waitForTimeout(600);
  }
  return [...sizes, await memoryInUse(devtools)];
}

const browserPath = findBrowser();
console.log('Building');
const build = [...expoCommand, 'export', '--platform', 'web', '--output-dir', journeyBuild];
const { status } = spawnSync(process.execPath, build, { env: sandboxEnvironment(sandboxPort), stdio: 'ignore' });
if (status !== 0) throw new Error('The build failed; npm run build says why.');

const server = spawn(process.execPath, ['--import', 'tsx', 'e2e/serve.mts', '--large'], { stdio: 'inherit' });
while (!(await fetch(appUrl).catch(() => null))) await new Promise((resolve) => setTimeout(resolve, 100));
const browser = await chromium.launch({ executablePath: browserPath });
try {
  const first = await timeToFirstScreen(browser);
  const { page, devtools } = await open(browser);
  const menu = await openStoredMenu(page, devtools);
  const frames = await scrollThrough(page);
  const [before = 0, after = 0] = await memoryOfOpenings(page, devtools);
  const quick = frames.filter((frame) => frame < 20).length / frames.length;
  console.table({
    'first screen after opening the address': `${first.toFixed(0)} ms`,
    [`first products after opening the menu, ${slowdown}× slower`]: `${menu.toFixed(0)} ms`,
    [`frames under 20 ms while scrolling, ${slowdown}× slower`]: `${(quick * 100).toFixed(1)} % of ${frames.length}`,
    'longest frame': `${Math.max(...frames).toFixed(0)} ms`,
    [`memory after opening the menu once, and ${openings} times`]: `${before.toFixed(0)} MB, ${after.toFixed(0)} MB`,
  });
} finally {
  await browser.close();
  server.kill();
}
