import { setSelectedCategory } from '@/core/state/actions';
import { store } from '@/core/state/store';

/** How far a category's name may still be from the header when it becomes the current one. */
const near = 40;
/** How long the list must stand still after a tab was tapped before it decides again. */
const rest = 200;

/** The last of some categories or rows that has reached an offset, beginning the search at one that is near it. */
export function lastAt(offset: number, count: number, topOf: (index: number) => number, near: number): number {
  let index = Math.min(near, count - 1);
  while (index + 1 < count && topOf(index + 1) <= offset) index += 1;
  while (index > 0 && topOf(index) > offset) index -= 1;
  return Math.max(0, index);
}

const show = (category: number) => {
  if (category !== store.getState().selectedCategory) store.dispatch(setSelectedCategory(category));
};

/** Tells the tabs which category is in view. */
export class ScrollFollower {
  private resting: ReturnType<typeof setTimeout> | undefined;

  /** The list is on its way to a category: that one is the current one until the list has come to rest. */
  hold(category: number) {
    show(category);
    this.waitForRest();
  }

  /** The list decides again. */
  release = () => {
    clearTimeout(this.resting);
    this.resting = undefined;
  };

  private waitForRest() {
    clearTimeout(this.resting);
    this.resting = setTimeout(this.release, rest);
  }

  /** `offset` is the lower edge of what covers the list's head. */
  onScroll(offset: number, count: number, topOf: (category: number) => number) {
    if (this.resting === undefined) show(lastAt(offset + near, count, topOf, store.getState().selectedCategory));
    else this.waitForRest();
  }
}
