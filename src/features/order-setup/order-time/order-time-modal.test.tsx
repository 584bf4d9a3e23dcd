import { act, fireEvent, render, screen } from '@testing-library/react';
import { delivery, type Sample, sampleTime, sampleTimeContext } from '@/core/fixtures/time-context';
import { initialOrderTime, type OrderTime } from '@/core/time/order-time';
import { loadSheets } from '@/ui/sheet';
import { OrderTimeModal } from './order-time-modal';

const close = jest.fn();
function show(now: string, time: Partial<OrderTime> = {}, sample: Sample = {}) {
  jest.setSystemTime(new Date(2026, 2, 2, 12));
  render(
    <OrderTimeModal time={{ ...initialOrderTime, ...time }} context={sampleTimeContext(now, sample)} close={close} />,
  );
}
const press = (role: string, name: string) => fireEvent.click(screen.getByRole(role, { name }));
const isDisabled = (role: string, name: string) =>
  screen.getByRole(role, { name }).getAttribute('aria-disabled') === 'true';
const chosen = () => screen.queryByRole('radio', { checked: true })?.textContent;
function saved() {
  press('button', 'Save order time');
  act(() => jest.advanceTimersByTime(300));
  const [[{ type, at }]] = close.mock.calls;
  return [type, at?.format()];
}
const later = { type: 'custom' } as const;

beforeAll(loadSheets);
beforeEach(() => {
  jest.useFakeTimers();
  close.mockClear();
});
afterEach(() => jest.useRealTimers());

test("a date and a time are chosen by the site's clocks, within the days that it allows", () => {
  show('12:00', {}, { timezone: 'America/Los_Angeles' });
  press('switch', 'Later');
  expect(chosen()).toBe('12:15pm');
  press('button', 'Change Date');
  expect(screen.queryByText('Save order time')).toBeNull();
  expect(isDisabled('radio', 'Sunday, 1st Mar 2026')).toBe(true);
  expect(isDisabled('radio', 'Monday, 9th Mar 2026')).toBe(true);
  // The day on which its clocks go forward.
  press('radio', 'Sunday, 8th Mar 2026');
  press('button', 'Select date');
  press('radio', '6:30pm');
  expect(saved()).toEqual(['custom', '2026-03-08T18:30:00-07:00']);
});

test('the chosen time outlasts a look at the calendar and at ASAP', () => {
  show('12:00', { ...later, at: sampleTime('03-04 18:00') });
  press('button', 'Change Date');
  press('button', 'Select date');
  press('switch', 'Later');
  expect(chosen()).toBeUndefined();
  press('switch', 'Later');
  expect(saved()).toEqual(['custom', '2026-03-04T18:00:00+11:00']);
});

test("a day without times can't be saved", () => {
  show('12:00', later, { special: { '3 March': { closed: true } } });
  press('button', 'Change Date');
  press('radio', 'Tuesday, 3rd Mar 2026');
  press('button', 'Select date');
  screen.getByText('There are currently no available order times for the selected date.');
  expect(isDisabled('button', 'Save order time')).toBe(true);
});

const next = (type: string, day: string) => `The next available date to schedule for ${type} is ${day} Mar 2026.`;

test.each<[string, string, Sample, string | undefined, string | undefined]>([
  ['while trading', '12:00', {}, '12:15pm', undefined],
  ['in the break', '15:00', {}, '5:15pm', next('Pickup', 'Monday, 2nd')],
  ['after closing', '22:00', {}, '11:45am', next('Pickup', 'Tuesday, 3rd')],
  [
    "after the zone's hours",
    '18:00',
    { orderType: delivery, zone: ['13:00-14:00'] },
    '1:00pm',
    next('Delivery', 'Tuesday, 3rd'),
  ],
  ['after closing, where only today counts', '22:00', { rule: 'current_day' }, undefined, undefined],
  [
    'without any hours',
    '12:00',
    { blocks: [] },
    undefined,
    'There are no times to schedule an order for Pickup at the moment. Please check back soon.',
  ],
])('where the picker begins %s', (_case, now, sample, time, notice) => {
  show(now, later, sample);
  expect(screen.queryByRole('radio', { checked: true, hidden: true })?.textContent).toBe(time);
  expect(screen.queryByText('Notice')?.nextSibling?.textContent).toBe(notice);
});

test.each<[Partial<OrderTime>, Sample, boolean, string | undefined]>([
  [{ asapAvailable: '17:00' }, {}, true, undefined],
  [{ asapOffline: true, asapAvailable: '17:00' }, {}, false, 'Note: ASAP orders are available from 5:00pm today'],
  [{ asapOffline: true, asapAvailable: true }, {}, false, 'Note: ASAP orders are no longer available today'],
  [{ asapOffline: true }, {}, false, undefined],
  [{ asapAvailable: true }, { asap: false }, false, undefined],
])('with %j at a site with %j, ASAP is offered: %s', (time, sample, isOffered, note) => {
  show('15:00', time, sample);
  expect(screen.queryByRole('switch') !== null).toBe(isOffered);
  expect(screen.queryByText(/^Note/)?.textContent).toBe(note);
});
