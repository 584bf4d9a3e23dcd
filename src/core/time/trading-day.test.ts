import { deviceTime, siteTime } from './site-time';
import { isTradingAt, tradingBlocks } from './trading-day';

test.each([
  ['2026-03-02T09:00:00.000+11:00', false],
  ['2026-03-02T09:00:00.001+11:00', true],
  ['2026-03-02T17:00:00.000+11:00', false],
  ['2026-03-02T23:59:00.000+11:00', true],
])('at %s the site trades: %s', (at, expected) => {
  const blocks = [
    { start: '09:00', end: '17:00' },
    { start: '22:00', end: '00:00' },
  ];
  const hours = { normal: { monday: { pickup: blocks } } };
  const today = tradingBlocks(hours, 'pickup', '2026-03-02', 'Australia/Sydney');
  expect(isTradingAt(today, siteTime(at, 'Australia/Sydney'))).toBe(expected);
  expect(tradingBlocks(hours, 'delivery', '2026-03-02', 'Australia/Sydney')).toEqual([]);
});

// Past, present and some years ahead, on both sides of the equator; Arizona and Queensland keep no summer time.
test.each([
  ['Australia/Sydney', ['+11:00', '+10:00']],
  ['Australia/Brisbane', ['+10:00', '+10:00']],
  ['Pacific/Auckland', ['+13:00', '+12:00']],
  ['America/New_York', ['-05:00', '-04:00']],
  ['America/Los_Angeles', ['-08:00', '-07:00']],
  ['America/Phoenix', ['-07:00', '-07:00']],
])('the clocks of %s are known', (timezone, offsets) => {
  for (const year of [2022, 2026, 2031]) {
    const dates = [`${year}-01-15`, `${year}-07-15`];
    expect(dates.map((date) => siteTime(date, timezone).format('Z'))).toEqual(offsets);
  }
});

test('a site without a known time zone is where the device is', () => {
  const error = jest.spyOn(console, 'error');
  const at = new Date('2026-07-15T12:00:00Z');
  const clock = 'YYYY-MM-DD HH:mm Z';
  for (const timezone of [undefined, '', 'Nowhere/City'])
    expect(siteTime(at, timezone).format(clock)).toBe(deviceTime(at).format(clock));
  expect(error).not.toHaveBeenCalled();
});
