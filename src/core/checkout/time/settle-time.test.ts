import { delivery, pickup, type Sample, sampleTime, sampleTimeContext } from '@/core/fixtures/time-context';
import { initialOrderTime, type OrderTime } from '@/core/time/order-time';
import { awaitsConfirmation, lacksTime, withChosenTime } from './change-time';
import { outlook } from './outlook';
import { settleTime } from './settle-time';

const scheduled = (at: string, timezone?: string): OrderTime => ({
  ...initialOrderTime,
  type: 'custom',
  at: sampleTime(at, timezone),
});

/** The time or the text in its place, whether it waits to be confirmed, and the title of what is said. */
const told = ({ time, message }: ReturnType<typeof settleTime>) =>
  [
    time.closed || time.at?.format('MM-DD HH:mm').replace('03-02 ', '') || time.type,
    awaitsConfirmation(time) && 'unconfirmed',
    message?.title,
  ]
    .filter(Boolean)
    .join(' | ');

const slow: Sample = { make_time: 75 * 60 };
const lunchOnly = { '2 March': { pickup: [{ start: '12:00', end: '13:00' }] } };
const holiday = { '2 March': { closed: true } };
const closedToday = 'Store closed for today';
const orderAhead = "unconfirmed | Sorry, we're closed";

describe('an order for as soon as possible', () => {
  test.each<[string, string, Sample, string]>([
    ['stays while the site trades', '12:00', {}, 'asap'],
    ['stays at the minute of opening', '11:30', {}, 'asap'],
    ['stays at the minute of closing', '21:00', {}, 'asap'],
    ['moves on where none are taken', '12:01', { asap: false }, '12:30 | unconfirmed'],
    ['has nowhere to go', '20:55', { asap: false, rule: 'current_day' }, `${closedToday} | No Available Dates`],
    ['is off with both switches', '12:00', { asap: false, timed: false }, 'Pickup temporarily unavailable'],
    [
      'is off for delivery',
      '12:00',
      { asap: false, timed: false, orderType: delivery },
      'Delivery Temporarily Unavailable',
    ],
    ['waits for the opening', '09:00', {}, '11:45'],
    ['waits longer to be delivered', '09:00', { orderType: delivery }, '12:15'],
    ['waits for dinner', '15:00', {}, '17:15'],
    ['is made by the end of lunch', '10:00', { make_time: 60 * 60, special: lunchOnly }, '13:00'],
    [
      'waits for dinner where lunch is too short to make it',
      '10:00',
      { ...slow, blocks: ['12:00-13:00', '17:00-21:00'] },
      '18:15',
    ],
    ['asks before it waits for tomorrow', '10:00', { ...slow, special: lunchOnly }, `03-03 12:45 | ${orderAhead}`],
    ['stays where no day leaves time to make it', '10:00', { ...slow, blocks: ['12:00-13:00'] }, '13:15'],
    ['waits for an exact block', '09:00', { blocks: ['10:07-14:00 exact'] }, '10:15'],
    ['rounds up', '09:00', { blocks: ['10:01-14:00'] }, '10:30'],
    ['rounds up to midnight', '09:00', { blocks: ['23:50-23:59 exact'] }, '03-03 00:00'],
    ['leaves time to be made', '11:25', { blocks: ['11:30-14:00 exact'] }, '11:45'],
    ['waits for the hours of its zone', '09:00', { orderType: delivery, zone: ['18:00-20:00'] }, '18:00'],
    ['is no pickup that a zone holds up', '09:00', { zone: ['18:00-20:00'] }, '11:45'],
    ['is told the opening without scheduling', '15:00', { timed: false }, 'Store closed - Opens at 5:00pm'],
    ['is told it without a slot', '11:25', { blocks: ['11:30-11:40'] }, 'Store closed - Opens at 11:30am'],
    ['moves to tomorrow after closing', '21:01', {}, `03-03 11:45 | ${orderAhead}`],
    ['is too late without scheduling', '21:01', { timed: false }, closedToday],
    ['is too late for today only', '21:01', { rule: 'current_day' }, closedToday],
    ['is too late for one day ahead', '21:01', { days: 1 }, `${closedToday} | No Available Dates`],
    ['skips a holiday', '12:00', { special: holiday }, `03-03 11:45 | ${orderAhead}`],
    ['skips none without scheduling', '12:00', { special: holiday, timed: false }, `${closedToday} | Store Closed`],
    ['skips none for today only', '12:00', { special: holiday, rule: 'current_day' }, closedToday],
    [
      'skips less than a day',
      '12:00',
      { special: holiday, rule: 'next_available_day', days: 1 },
      `03-03 11:45 | ${orderAhead}`,
    ],
    ['skips no full day', '11:45', { special: holiday, rule: 'next_available_day', days: 1 }, closedToday],
    ['finds no hours at all', '12:00', { blocks: [] }, `${closedToday} | No Available Dates`],
    ['crosses midnight', '23:50', { blocks: ['00:00-24:00 exact'], asap: false }, '03-03 00:15 | unconfirmed'],
    ['is left alone when of neither kind', '23:00', { orderType: { id: 9, type: 'other' } }, 'asap'],
    ['stays at a kiosk after hours', '23:00', { kiosk: true }, 'asap'],
    ['is off at a kiosk that takes none', '12:00', { kiosk: true, asap: false }, 'Pickup temporarily unavailable'],
  ])('%s', (_name, now, sample, expected) => {
    expect(told(settleTime(initialOrderTime, sampleTimeContext(now, sample)))).toBe(expected);
  });
});

describe('a scheduled order', () => {
  const adjusted = 'Order Time Adjusted';
  test.each<[string, string, string, Sample, string]>([
    ['stands', '18:00', '12:00', {}, '18:00'],
    ['stands a make time ahead', '12:15', '12:00', {}, '12:15'],
    ['is too soon', '12:15', '12:01', {}, `asap | ${adjusted}`],
    ['falls in a break', '15:00', '09:00', {}, `11:45 | ${adjusted}`],
    ['is too soon just before opening', '11:30', '11:25', { blocks: ['11:30-14:00 exact'] }, `11:45 | ${adjusted}`],
    ['is too soon where none are taken for now', '12:15', '12:01', { asap: false }, '12:30 | unconfirmed'],
    ['has passed with the day', '20:45', '21:30', {}, `03-03 11:45 | ${orderAhead}`],
    ['has passed with the last day', '20:45', '21:30', { days: 1 }, `${closedToday} | No Available Dates`],
    [
      'lies outside the hours of its zone',
      '13:00',
      '09:00',
      { orderType: delivery, zone: ['18:00-20:00'] },
      `18:00 | ${adjusted}`,
    ],
    ['is for tomorrow where only today is', '03-03 12:00', '12:00', { rule: 'current_day' }, `asap | ${adjusted}`],
    ['skips the next open day', '03-04 12:00', '22:00', { rule: 'next_available_day' }, `03-03 11:45 | ${orderAhead}`],
    ['is on the next open day', '03-03 18:00', '22:00', { rule: 'next_available_day' }, '03-03 18:00'],
    [
      'is on the next day of its zone',
      '03-03 13:00',
      '18:00',
      { rule: 'next_available_day', orderType: delivery, zone: ['12:00-14:00'] },
      '03-03 13:00',
    ],
    ['is no longer taken', '18:00', '12:00', { timed: false }, 'asap | Adjusted Order Time'],
    ['is no longer taken while closed', '18:00', '15:00', { timed: false }, `${closedToday} | Store Closed`],
    ['goes where nothing is taken', '18:00', '12:00', { timed: false, asap: false }, 'Pickup temporarily unavailable'],
    ['keeps its time of day in another zone', '18:30', '12:00', { timezone: 'Australia/Perth' }, '18:30'],
    ['is for now at a kiosk', '18:00', '12:00', { kiosk: true }, 'asap'],
    ['is for now when of neither kind', '18:00', '12:00', { orderType: { id: 9, type: 'other' } }, 'asap'],
  ])('%s', (_name, at, now, sample, expected) => {
    const context = sampleTimeContext(now, sample);
    const settled = settleTime(scheduled(at), context);
    expect(told(settled)).toBe(expected);
    if (settled.time.at) expect(settled.time.at.tz()).toBe(context.site.timezone);
  });

  test('no longer waits to be confirmed once it is for now', () => {
    const moved = { ...scheduled('18:00'), adjusted: true };
    expect(told(settleTime(moved, sampleTimeContext('12:00', { timed: false })))).toBe('asap | Adjusted Order Time');
  });
});

test.each<[string, OrderTime, Sample, unknown[]]>([
  ['09:00', initialOrderTime, {}, [true, '11:30']],
  ['09:00', initialOrderTime, { asap: false }, [true, false]],
  ['12:00', initialOrderTime, {}, [false, true]],
  ['09:00', scheduled('18:00'), {}, [true, '11:30']],
  ['12:00', scheduled('18:00'), {}, [false, '17:00']],
  ['17:30', scheduled('18:00'), {}, [false, false]],
  ['09:00', scheduled('18:00'), { asap: false }, [true, false]],
  ['12:00', scheduled('03-03 18:00'), { special: holiday }, [true, false]],
])('at %s it knows whether and from when orders for now are taken (%#)', (now, before, sample, expected) => {
  const { time } = settleTime(before, sampleTimeContext(now, sample));
  expect([time.asapOffline, time.asapAvailable]).toEqual(expected);
});

test.each<[string, Sample, string, unknown]>([
  ['12:00', {}, 'asap | Order Time Adjusted', null],
  ['12:00', { asap: false }, `12:15 | ${orderAhead}`, 'order_time_adjusted'],
  ['09:00', {}, '11:45', undefined],
  ['22:00', {}, '03-03 11:45 | Order Time Adjusted', null],
  ['12:00', { special: holiday }, '03-03 11:45 | Order Time Adjusted', 'order_time_adjusted'],
  ['22:00', { orderType: delivery }, `03-03 12:15 | ${orderAhead}`, 'order_time_adjusted'],
])('a time that the backend refused at %s is given up (%#)', (now, sample, expected, type) => {
  const settled = settleTime(scheduled('03-04 18:00'), sampleTimeContext(now, sample), 'refused');
  expect([told(settled), settled.message?.type]).toEqual([expected, type]);
});

test('a time that the app chose gives way to ASAP at a place that is open, and one that was confirmed stays', () => {
  const { time } = settleTime(initialOrderTime, sampleTimeContext('21:01', { orderType: delivery }));
  const isOpen = sampleTimeContext('21:01', { blocks: ['11:30-23:00'] });
  expect(told(settleTime(time, isOpen, 'new place'))).toBe('asap');
  const chosen = withChosenTime(time, time);
  expect(told(settleTime(chosen, isOpen, 'new place'))).toBe(told({ time: chosen }));
});

test('notices name the site, the order type and the time', () => {
  const body = (time: OrderTime, now: string, sample: Sample) =>
    settleTime(time, sampleTimeContext(now, sample)).message?.body;
  expect(body(scheduled('15:00'), '09:00', {})).toMatch(
    /time for Pickup\.\n\nYour new order time is March 2nd, 11:45am$/,
  );
  expect(body(scheduled('18:00'), '15:00', { timed: false })).toMatch(/open again on March 2nd, 5:15pm$/);
  expect(body(scheduled('18:00'), '15:00', { timed: false, blocks: [] })).toMatch(/any online trading hours/);
  expect(body(initialOrderTime, '12:00', { timed: false, special: holiday })).toBe(
    'Harbour - Sydney is currently closed for Pickup.',
  );
});

test('a type of neither kind can be ordered after one that was closed', () => {
  const { time: closed } = settleTime(initialOrderTime, sampleTimeContext('15:00', { timed: false }));
  const { time } = settleTime(closed, sampleTimeContext('15:00', { orderType: { id: 9, type: 'other' } }));
  expect([lacksTime(closed), lacksTime(time), time.type]).toEqual([true, false, 'asap']);
});

test("nothing is decided before the server's time is known", () => {
  const time = scheduled('18:00');
  expect(settleTime(time, { ...sampleTimeContext('23:00'), now: null })).toEqual({ time });
});

// The dates are those on which these places change their clocks.
describe.each([
  ['Australia/Sydney', '04-05'],
  ['Australia/Adelaide', '10-04'],
  ['America/Los_Angeles', '03-08'],
])('all through the day in %s on %s', (timezone, date) => {
  const samples: Sample[] = [
    {},
    { asap: false, blocks: ['00:00-24:00'] },
    { timed: false },
    { rule: 'current_day', blocks: ['01:00-04:00 exact', '22:00-24:00'] },
    { rule: 'next_available_day', days: 1, orderType: delivery, zone: ['18:00-20:00'] },
  ];
  test.each(samples)('the order gets a time that the site takes, or none, and rests there: %j', (sample) => {
    for (let minute = 7; minute < 24 * 60; minute += 53) {
      const clock = [Math.floor(minute / 60), minute % 60].map((part) => String(part).padStart(2, '0')).join(':');
      const context = sampleTimeContext(`${date} ${clock}`, { ...sample, timezone });
      const ahead = outlook(
        context,
        context.orderType === pickup ? 'pickup' : 'delivery',
        sampleTime(`${date} ${clock}`, timezone),
      );
      for (const wanted of [initialOrderTime, scheduled(`${date} 13:00`, timezone)]) {
        const { time } = settleTime(wanted, context);
        const isTaken = time.at
          ? ahead.takesScheduled && ahead.canSchedule(time.at)
          : ahead.takesAsap && ahead.today.some(({ from, until }) => from <= +ahead.now && +ahead.now <= until);
        expect([clock, lacksTime(time) ? time.closed !== '' : isTaken]).toEqual([clock, true]);
        if (lacksTime(time)) continue;
        const again = settleTime(time, context);
        expect([clock, again.time.at?.format(), again.message]).toEqual([clock, time.at?.format(), undefined]);
      }
    }
  });
});
