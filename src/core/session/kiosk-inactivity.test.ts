/*
 * Drives an InactivityWatch on fake timers through the wait, the question, the countdown and the
 * giving up. The stub router answers `current` from the `scene` variable, so a test moves the
 * customer to another screen by assigning it. Before each test the store gets one order line and a
 * name, and the watch begins with 120 s until the question and 60 s for the answer.
 */
import type { CartLine } from '@/core/model/cart';
import { connectRouter, type Router } from '@/core/navigation';
import type { SceneKey } from '@/core/navigation/scenes';
import { filterOrderItems, updateKioskData } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { InactivityWatch, noteTouch } from './kiosk-inactivity';

const reset = jest.fn();
const onQuestion = jest.fn();
let scene: SceneKey;
let watch: InactivityWatch;

beforeEach(() => {
  jest.useFakeTimers();
  scene = 'productTypes';
  connectRouter({ has: () => true, current: () => scene, reset } as unknown as Router);
  store.dispatch(filterOrderItems([[{ id: 1 }] as unknown as CartLine]));
  store.dispatch(updateKioskData({ enabled: true, nameForOrder: 'Sam' }));
  watch = new InactivityWatch({
    scene: 'productTypes',
    inactivityTimer: 120_000,
    forceTimeOutTimer: 60_000,
    onQuestion,
  });
  watch.begin();
});
afterEach(() => {
  watch.end();
  connectRouter(null);
  jest.useRealTimers();
  jest.clearAllMocks();
});

const expectGivenUp = () => {
  expect(store.getState().orderItems).toEqual([]);
  expect(store.getState().kioskMode.nameForOrder).toBe('');
  expect(reset).toHaveBeenCalledTimes(1);
  expect(reset).toHaveBeenCalledWith('auth', { redirect: true });
};

test('asks, counts the last ten seconds and gives the order up', () => {
  jest.advanceTimersByTime(119_999);
  expect(onQuestion).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(onQuestion.mock.calls).toEqual([[10]]);
  // The question ticks every second but tells nothing while more than ten seconds are left: 49 s
  // in, there are still 11.
  jest.advanceTimersByTime(49_000);
  expect(onQuestion).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(5_000);
  // The ticks at 50 to 54 s tell 10 to 6. The slice skips the 10 that was told when the question
  // opened.
  expect(onQuestion.mock.calls.slice(1)).toEqual([[10], [9], [8], [7], [6]]);
  expect(reset).not.toHaveBeenCalled();
  jest.advanceTimersByTime(6_000);
  expectGivenUp();
});

test('an answer begins the wait again', () => {
  jest.advanceTimersByTime(175_000);
  watch.stay();
  expect(onQuestion).toHaveBeenLastCalledWith(null);
  onQuestion.mockClear();
  jest.advanceTimersByTime(119_999);
  expect(onQuestion).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(onQuestion).toHaveBeenCalledWith(10);
  watch.giveUp();
  // Giving up ends the timers too. Were the deadline still running, it would restart the
  // navigation a second time, and expectGivenUp accepts exactly one reset.
  jest.advanceTimersByTime(60_000);
  expectGivenUp();
});

test('an answer in the last moment counts', () => {
  // The touch comes 100 ms before the deadline at 180 s. There runOut finds it younger than a
  // second and waits until 181 s, so the answer at 180.2 s still closes the question.
  jest.advanceTimersByTime(179_900);
  noteTouch();
  jest.advanceTimersByTime(300);
  watch.stay();
  jest.advanceTimersByTime(100_000);
  expect(reset).not.toHaveBeenCalled();
});

test('touches on any screen count, and only the scene in front asks', () => {
  jest.advanceTimersByTime(100_000);
  scene = 'customiseItem';
  noteTouch();
  // The check at 220 s finds the time used up but another scene in front, so it looks again each
  // second. The touch at 230 s moves the question to 350 s, between the next two advances.
  jest.advanceTimersByTime(130_000);
  expect(onQuestion).not.toHaveBeenCalled();
  noteTouch();
  scene = 'productTypes';
  jest.advanceTimersByTime(119_000);
  expect(onQuestion).not.toHaveBeenCalled();
  jest.advanceTimersByTime(2_000);
  expect(onQuestion).toHaveBeenCalledWith(10);
});
