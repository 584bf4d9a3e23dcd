const duration = 400;
/** How long the target is held, while rows near it are still being drawn. */
const settling = 300;

const ease = (part: number) => 1 - (1 - part) ** 3;

/** Scrolls to a place that may still move while the rows on the way there are drawn. */
export class Glide {
  private frame = 0;

  constructor(private area: () => HTMLElement | undefined) {}

  to(target: () => number) {
    const area = this.area();
    if (!area) return;
    cancelAnimationFrame(this.frame);
    // Of a long way only the end is shown.
    const near = 1.5 * area.clientHeight;
    const from = Math.min(Math.max(area.scrollTop, target() - near), target() + near);
    const begin = performance.now();
    const stop = () => {
      cancelAnimationFrame(this.frame);
      for (const event of ['wheel', 'pointerdown', 'keydown']) area.removeEventListener(event, stop);
    };
    const step = (now: number) => {
      const time = now - begin;
      const part = ease(Math.min(1, Math.max(0, time / duration)));
      area.scrollTop = from + (target() - from) * part;
      if (time < duration + settling) this.frame = requestAnimationFrame(step);
      else stop();
    };
    for (const event of ['wheel', 'pointerdown', 'keydown']) area.addEventListener(event, stop, { passive: true });
    this.frame = requestAnimationFrame(step);
  }
}
