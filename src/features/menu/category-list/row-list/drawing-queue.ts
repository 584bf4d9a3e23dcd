import { startTransition } from 'react';

/** How far beyond the window rows are drawn. */
const reserve = 900;

/** Draws what comes near the window, one after the other; what has left again is skipped. */
export class DrawingQueue {
  private draws = new Map<Element, () => void>();
  private near = new Set<Element>();
  private underWay: Element | null = null;
  private observer: IntersectionObserver | null = null;

  /** Answers how to stop. */
  watch(root: HTMLElement | undefined) {
    this.observer = new IntersectionObserver(this.look, { root, rootMargin: `${reserve}px 0px` });
    for (const box of this.draws.keys()) this.observer.observe(box);
    return () => this.observer?.disconnect();
  }

  /** Answers what to call once the box is drawn, or gone. */
  add(box: Element, draw: () => void) {
    this.draws.set(box, draw);
    this.observer?.observe(box);
    return () => {
      this.draws.delete(box);
      this.near.delete(box);
      this.observer?.unobserve(box);
      if (this.underWay !== box) return;
      this.underWay = null;
      this.next();
    };
  }

  private look = (entries: IntersectionObserverEntry[]) => {
    for (const { target, isIntersecting } of entries) {
      if (isIntersecting) this.near.add(target);
      else this.near.delete(target);
    }
    this.next();
  };

  private next() {
    const [box] = this.near;
    const draw = box && this.draws.get(box);
    if (this.underWay || !draw) return;
    this.underWay = box;
    startTransition(draw);
  }
}
