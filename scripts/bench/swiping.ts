import type { Phone } from './device';

/** The lengths of the frames while a thumb flicks the page upwards so many times, again before it has come to rest. */
export async function swipe({ page, devtools }: Phone, times: number) {
  await page.evaluate(`(() => {
    window.frameTimes = [];
    const step = (now) => window.frameTimes?.push(now) && requestAnimationFrame(step);
    requestAnimationFrame(step);
  })()`);
  // Without waiting for the page: a thumb doesn't.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 280, y }] });
  const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));
  for (let time = 0; time < times; time += 1) {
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
