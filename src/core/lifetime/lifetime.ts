/** What a screen has started: timers, listeners, polls. All of it ends with the screen. */
export class Lifetime {
  private stops = new Set<() => void>();
  private over = false;

  get ended() {
    return this.over;
  }

  /** Takes a function that stops something; answers how to stop it earlier. */
  add(stop: () => void): () => void {
    if (this.over) {
      stop();
      return () => {};
    }
    const once = () => {
      if (this.stops.delete(once)) stop();
    };
    this.stops.add(once);
    return once;
  }

  after(milliseconds: number, step: () => void): () => void {
    const timer = setTimeout(() => {
      cancel();
      step();
    }, milliseconds);
    const cancel = this.add(() => clearTimeout(timer));
    return cancel;
  }

  every(milliseconds: number, step: () => void): () => void {
    const timer = setInterval(step, milliseconds);
    return this.add(() => clearInterval(timer));
  }

  end() {
    this.over = true;
    for (const stop of [...this.stops]) stop();
  }
}
