/** The time in the sandbox. It can be set, and then runs on from there. */
export class Clock {
  private ahead = 0;

  now = () => Date.now() + this.ahead;

  /** Unix seconds. */
  seconds = () => Math.floor(this.now() / 1000);

  /** Without a time it goes back to the machine's own. */
  set = (time: string | null) => {
    const moment = time === null ? Date.now() : Date.parse(time);
    if (Number.isNaN(moment)) throw new RangeError(`"${time}" is no time; write it like 2026-03-03T12:30:00+11:00.`);
    this.ahead = moment - Date.now();
  };
}
