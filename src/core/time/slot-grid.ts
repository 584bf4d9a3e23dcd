import { clockText, siteTime } from './site-time';

/** A cell of the grid of order times, which stands three to a row. */
export type OrderTimeSlot = {
  /** The position in the list, counted from 1. */
  id: number;
  /** "5:30pm" */
  time: string;
  selected: boolean;
  /** Fills a cell between two times. */
  sectionBreak?: boolean;
  /** The break is a dashed line. */
  horizontalRule?: boolean;
};

const columns = 3;
const quarterHour = 15 * 60_000;

/** Lays times out, with a dashed line across where the site takes a break. */
export function slotGrid(times: number[], selected: number | undefined, timezone: string | undefined): OrderTimeSlot[] {
  const grid: OrderTimeSlot[] = [];
  const add = (slot: Omit<OrderTimeSlot, 'id'>) => grid.push({ id: grid.length + 1, ...slot });
  const addBreak = (horizontalRule: boolean) => add({ time: '', selected: false, sectionBreak: true, horizontalRule });
  times.forEach((time, index) => {
    if (index > 0 && time - times[index - 1] > quarterHour) {
      while (grid.length % columns > 0) addBreak(false);
      for (let cell = 0; cell < columns; cell += 1) addBreak(true);
    }
    add({ time: clockText(siteTime(time, timezone)), selected: time === selected });
  });
  return grid;
}
