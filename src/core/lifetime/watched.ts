/** A value outside the store that screens follow: `useSyncExternalStore(watched.subscribe, watched.get)`. */
export class Watched<T> {
  private listeners = new Set<() => void>();

  constructor(private value: T) {}

  get = () => this.value;

  set = (value: T) => {
    this.value = value;
    for (const listener of [...this.listeners]) listener();
  };

  /** Calls back after each change; answers how to stop. */
  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };
}
