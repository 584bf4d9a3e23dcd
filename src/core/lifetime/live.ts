/** A record that can be read right after it was written, and tells its screen to draw. */
export class Live<T extends object> {
  constructor(
    private value: T,
    private draw: () => void,
  ) {}

  get = () => this.value;

  set = (change: Partial<T>) => {
    this.value = { ...this.value, ...change };
    this.draw();
  };

  /** Changes some members of one part of the record. */
  change = <Part extends keyof T>(part: Part, change: Partial<T[Part]>) => {
    this.value = { ...this.value, [part]: { ...this.value[part], ...change } };
    this.draw();
  };
}
