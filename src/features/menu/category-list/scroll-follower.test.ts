import { setSelectedCategory } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { lastAt, ScrollFollower } from './scroll-follower';

const tops = [200, 900, 1600, 2300];
const topOf = (category: number) => tops[category];

test.each([
  [0, 0],
  [899, 0],
  [900, 1],
  [1700, 2],
  [9000, 3],
])('at %d the category %d is in view, wherever the search begins', (offset, category) => {
  for (const near of [0, 1, 3, 9]) expect(lastAt(offset, tops.length, topOf, near)).toBe(category);
});

test('a tapped tab stays the current one until the list has come to rest', () => {
  jest.useFakeTimers();
  store.dispatch(setSelectedCategory(0));
  const follower = new ScrollFollower();
  const current = () => store.getState().selectedCategory;
  const scrollTo = (offset: number) => follower.onScroll(offset, tops.length, topOf);

  follower.hold(3);
  for (const offset of [300, 1000, 1700]) {
    jest.advanceTimersByTime(150);
    scrollTo(offset);
  }
  expect(current()).toBe(3);
  jest.advanceTimersByTime(200);
  scrollTo(1650);
  expect(current()).toBe(2);
  jest.useRealTimers();
});
