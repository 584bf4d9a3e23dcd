/*
 * Checks the helpers for lifetimes, live records and late replies under Jest's fake timers, so a
 * delay passes only when a test advances the clock. The expected call counts therefore follow
 * exactly from the milliseconds given.
 */
import { Newest, unchanged } from './late-reply';
import { Lifetime } from './lifetime';
import { Live } from './live';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('what a screen has started ends with it, each thing once', () => {
  const life = new Lifetime();
  const [stopped, stoppedEarlier, later, often] = [jest.fn(), jest.fn(), jest.fn(), jest.fn()];
  life.add(stopped);
  const stop = life.add(stoppedEarlier);
  life.after(100, later);
  life.every(40, often);
  // At 90 ms the 40 ms interval has fired at 40 and 80, and the 100 ms step is still pending:
  // hence the 2 and the 0 below.
  jest.advanceTimersByTime(90);
  stop();
  life.end();
  life.end();
  jest.advanceTimersByTime(1000);
  expect([stopped, stoppedEarlier, later, often].map((step) => step.mock.calls.length)).toEqual([1, 1, 0, 2]);
  expect(life.ended).toBe(true);
});

test('nothing starts after the end', () => {
  const life = new Lifetime();
  life.end();
  const [stopped, later, often] = [jest.fn(), jest.fn(), jest.fn()];
  life.add(stopped);
  // An ended lifetime clears the timer at once and answers an empty function, so calling that must
  // be harmless.
  life.after(10, later)();
  life.after(10, later);
  life.every(10, often);
  jest.advanceTimersByTime(100);
  expect([stopped, later, often].map((step) => step.mock.calls.length)).toEqual([1, 0, 0]);
});

test('a delayed step runs once, or not at all when it was cancelled', () => {
  const life = new Lifetime();
  const [kept, cancelled] = [jest.fn(), jest.fn()];
  life.after(10, kept);
  life.after(10, cancelled)();
  jest.advanceTimersByTime(100);
  expect([kept, cancelled].map((step) => step.mock.calls.length)).toEqual([1, 0]);
});

test('a record can be read right after it was written', () => {
  const draw = jest.fn();
  const record = new Live({ a: 1, b: 2 }, draw);
  const before = record.get();
  record.set({ b: 3 });
  // `set` replaces the object instead of changing it, so the record read earlier keeps b: 2.
  expect([record.get(), before]).toEqual([
    { a: 1, b: 3 },
    { a: 1, b: 2 },
  ]);
  expect(draw).toHaveBeenCalledTimes(1);
});

test('a late reply is told apart', () => {
  let customer: number | null = 5;
  const site = '7';
  const same = unchanged(
    () => customer,
    () => site,
  );
  expect(same()).toBe(true);
  customer = null;
  expect(same()).toBe(false);

  const requests = new Newest();
  // Both begin before either is asked: the counter stands at 2, while the first holds 1.
  const [first, second] = [requests.begin(), requests.begin()];
  expect([first(), second()]).toEqual([false, true]);
});
