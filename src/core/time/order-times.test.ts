import type { OrderType } from '@/core/model/order-type';
import type { OpeningDay, OpeningHours, TimeBlock } from '@/core/model/site';
import TimeMethods from '.';

const sydney = 'Australia/Sydney';
const pickup: OrderType = { id: 1, name: 'Pickup', type: 'pickup' };
const delivery: OrderType = { id: 2, name: 'Delivery', type: 'other', based_on: 'delivery' };

const block = (times: string): TimeBlock => {
  const [start = '', end = '', timed_orders] = times.split(/[- ]/);
  return { start, end, timed_orders };
};
const day = (...times: string[]): OpeningDay => ({ pickup: times.map(block), delivery: times.map(block) });
const daily = (open: OpeningDay): OpeningHours['normal'] =>
  Object.fromEntries(
    ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'].map((name) => [name, open]),
  );

type Question = {
  hours: OpeningHours;
  now: string;
  date?: string;
  type?: OrderType;
  makeTime?: number;
  zoneHours?: TimeBlock[];
  timezone?: string;
  momentTime?: string;
};

const ask = ({ hours, now, date = now, type = pickup, makeTime = 900, timezone = sydney, ...rest }: Question) =>
  TimeMethods.getValidOpeningHours({
    openingHours: hours,
    serverTime: now,
    date,
    orderType: type,
    makeTime,
    timezone,
    ...rest,
  });

const times = (question: Question) =>
  ask(question)
    .intervalTimeBlocks.filter(({ sectionBreak }) => !sectionBreak)
    .map(({ time }) => time)
    .join(' ');

describe('the times of a date', () => {
  const open = (...blocks: string[]): OpeningHours => ({ normal: daily(day(...blocks)) });
  // A Monday; what is asked for is the Tuesday after it, unless a case says otherwise.
  const now = '2026-03-02T09:00:00';
  const date = '2026-03-03';

  test.each<[string, Question, string]>([
    ['begin a make time after opening', { hours: open('11:00-12:00'), now, date }, '11:15am 11:30am 11:45am'],
    ['begin at opening in an exact block', { hours: open('11:00-11:45 exact'), now, date }, '11:00am 11:15am 11:30am'],
    ['round up to a quarter hour', { hours: open('10:07-10:40 exact'), now, date }, '10:15am 10:30am'],
    ['round in whole minutes', { hours: open('10:00-10:31'), now, date, makeTime: 930 }, '10:15am 10:30am'],
    ['reach up to midnight', { hours: open('23:00-24:00'), now, date }, '11:15pm 11:30pm 11:45pm'],
    ['reach up to midnight as 00:00', { hours: open('23:00-00:00'), now, date }, '11:15pm 11:30pm 11:45pm'],
    ['come in order', { hours: open('17:00-17:30', '11:00-11:30'), now, date }, '11:15am 5:15pm'],
    [
      'come once each',
      { hours: open('11:00-11:45 exact', '11:15-12:00 exact'), now, date },
      '11:00am 11:15am 11:30am 11:45am',
    ],
    ['leave out a block across midnight', { hours: open('22:00-02:00'), now, date }, ''],
    ['leave time to make the order', { hours: open('09:00-10:00'), now: '2026-03-02T09:16:00' }, '9:45am'],
    ['end before closing', { hours: open('09:00-10:00'), now: '2026-03-02T09:45:00' }, ''],
    ['are none on a past date', { hours: open('11:00-12:00'), now, date: '2026-03-01' }, ''],
  ])('%s', (_name, question, expected) => {
    expect(times(question)).toBe(expected);
  });

  test.each<[string, OpeningHours, OrderType, string]>([
    ['a closed weekday', { normal: { tuesday: { ...day('11:00-12:00'), closed: true } } }, pickup, ''],
    ['a closed block', { normal: { tuesday: { pickup: [{ ...block('11:00-12:00'), closed: true }] } } }, pickup, ''],
    ['a special day', { ...open('11:00-12:00'), special: { '3 March': day('13:00-13:30') } }, pickup, '1:15pm'],
    ['a closed special day', { ...open('11:00-12:00'), special: { '3 March': { closed: true } } }, pickup, ''],
    [
      'a special day without deliveries',
      { ...open('11:00-12:00'), special: { '3 March': { pickup: [block('13:00-13:30')] } } },
      delivery,
      '',
    ],
    ['a site without hours', {}, pickup, ''],
  ])('keep to %s', (_name, hours, type, expected) => {
    expect(times({ hours, now, date, type })).toBe(expected);
  });

  test('follow the zone for deliveries alone', () => {
    const question = { hours: open('11:00-13:00'), now, date, zoneHours: [block('12:15-12:45')] };
    expect(times({ ...question, type: delivery })).toBe('12:15pm 12:30pm');
    expect(times({ ...question, type: pickup })).toMatch(/^11:15am .* 12:45pm$/);
  });

  test.each([
    ['forward', '2026-10-04', '1:00am 1:30am 3:00am 3:30am'],
    ['back', '2026-04-05', '1:00am 1:30am 2:00am 2:30am 3:00am 3:30am'],
  ])('are each a real moment when the clocks go %s', (_name, night, expected) => {
    const halfHours = times({ hours: open('01:00-04:00 exact'), now: `${night}T00:00:00`, date: night })
      .split(' ')
      .filter((time) => /[03]0am/.test(time))
      .join(' ');
    expect(halfHours).toBe(expected);
  });

  test('are the site’s own wherever the device is', () => {
    const hours = open('18:00-18:45');
    // 22:30 on Monday in Los Angeles is Tuesday afternoon in Sydney.
    const instant = '2026-03-03T06:30:00Z';
    expect(times({ hours, now: instant, timezone: sydney })).toBe('6:15pm 6:30pm');
    expect(times({ hours, now: instant, timezone: 'America/Los_Angeles' })).toBe('');
  });
});

test('a break of the site is a line across the grid, and the chosen time is marked', () => {
  const question = {
    hours: { normal: daily(day('11:00-12:15', '17:00-17:45')) },
    now: '2026-03-02T09:00:00',
    momentTime: '2026-03-02T17:15:00+11:00',
  };
  const { intervalTimeBlocks, selectedTimeIndex } = ask(question);
  const rows = intervalTimeBlocks.map(({ time, horizontalRule }) => time || (horizontalRule ? '---' : 'blank'));
  expect(rows).toEqual([
    ...['11:15am', '11:30am', '11:45am'],
    ...['12:00pm', 'blank', 'blank'],
    ...['---', '---', '---'],
    ...['5:15pm', '5:30pm'],
  ]);
  expect(intervalTimeBlocks.map(({ id }) => id)).toEqual(rows.map((_row, index) => index + 1));
  expect(intervalTimeBlocks.filter(({ selected }) => selected)).toEqual([intervalTimeBlocks[9]]);
  expect(selectedTimeIndex).toBe(9);

  const unchosen = ask({ ...question, momentTime: '' });
  expect(unchosen.selectedTimeIndex).toBeUndefined();
  expect(unchosen.intervalTimeBlocks.findIndex(({ selected }) => selected)).toBe(0);
});

describe('the next date', () => {
  const weekdays = (rule: string, days: number): OpeningHours => ({
    normal: { monday: day('11:00-14:00'), thursday: day('11:00-14:00') },
    timed_orders: { pickup: { rule, days } },
  });
  const next = (hours: OpeningHours | undefined, serverTime: string, asapDisabled?: boolean) => {
    TimeMethods.processStoreOpeningHours({ openingHours: hours, makeTimes: { pickup: 900 } });
    const question = { orderType: pickup, makeTime: 900, serverTime, timezone: sydney, asapDisabled };
    const { error, message, daysToAddToCurrentDate, initialSelectedDate } =
      TimeMethods.getNextAvailableOrderDate(question);
    expect(Boolean(message)).toBe(error);
    return [error, daysToAddToCurrentDate, initialSelectedDate];
  };

  const monday = '2026-03-02T';
  const thursday = '2026-03-05T11:15:00+11:00';
  const allDay = { normal: daily(day('00:00-24:00 exact')) };

  test.each<[string, OpeningHours | undefined, string, unknown[]]>([
    ['is now while the site trades', weekdays('none', 7), '12:00:00', [false, 0, `${monday}12:00:00+11:00`]],
    ['is later today before opening', weekdays('none', 7), '08:00:00', [false, 0, `${monday}11:15:00+11:00`]],
    ['skips a day without a time left', weekdays('none', 7), '13:50:00', [false, 3, thursday]],
    ['is tomorrow in the last minutes of a day', allDay, '23:40:00', [false, 1, '2026-03-03T00:00:00+11:00']],
    ['lies within the days of the site', weekdays('none', 3), '13:50:00', [true, 3, thursday]],
    ['is today or never', weekdays('current_day', 7), '13:50:00', [true, 3, thursday]],
    ['lies fewer full days ahead than allowed', weekdays('next_available_day', 3), '13:50:00', [false, 3, thursday]],
    ['lies too far ahead', weekdays('next_available_day', 2), '14:00:00', [true, 3, thursday]],
    ['is none at a site that never opens', { normal: {} }, '12:00:00', [true, 0, `${monday}12:00:00+11:00`]],
    ['is none before any hours are known', undefined, '12:00:00', [true, 0, `${monday}12:00:00+11:00`]],
  ])('%s', (_name, hours, time, expected) => {
    expect(next(hours, monday + time)).toEqual(expected);
    expect(next(hours, monday + time, true)).toEqual(expected);
  });

  test('is the only one with times where the site takes no other', () => {
    const question = { hours: weekdays('next_available_day', 7), now: `${monday}15:00:00` };
    expect(times({ ...question, date: '2026-03-05' })).toMatch(/^11:15am/);
    expect(times({ ...question, date: '2026-03-09' })).toBe('');
  });
});

describe('a chosen time', () => {
  const hours: OpeningHours = {
    normal: { monday: day('11:00-14:00', '17:00-21:00'), tuesday: day('11:00-14:00') },
    timed_orders: { pickup: { rule: 'current_day', days: 1 }, delivery: { rule: 'none', days: 7 } },
  };

  test.each<[string, boolean, OrderType]>([
    ['2026-03-02T12:20:00+11:00', true, pickup],
    ['2026-03-02T01:20:00Z', true, pickup],
    ['2026-03-02T12:10:00+11:00', false, pickup], // sooner than it can be made
    ['2026-03-02T15:00:00+11:00', false, pickup], // between two blocks
    ['2026-03-02T17:00:00+11:00', false, pickup], // the kitchen has just opened
    ['2026-03-02T17:15:00+11:00', true, pickup],
    ['2026-03-02T21:00:00+11:00', false, pickup], // closing
    ['2026-03-03T12:00:00+11:00', false, pickup], // not today
    ['2026-03-03T12:00:00+11:00', true, delivery],
    ['2026-03-03T13:30:00+11:00', false, delivery], // not in the zone's hours
    ['', false, pickup],
  ])('%s holds: %s', (selectedDate, expected, orderType) => {
    const valid = TimeMethods.isSelectedDateValid({
      selectedDate,
      orderType,
      openingHours: hours,
      timedOrderRules: hours.timed_orders,
      zoneHours: [block('11:00-13:00')],
      serverTime: '2026-03-02T12:00:00+11:00',
      timezone: sydney,
      orderTimeType: 'custom',
      makeTime: 900,
    });
    expect(valid).toBe(expected);
  });
});
