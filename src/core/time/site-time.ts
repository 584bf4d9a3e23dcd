// This build's zone data holds from 2021 to early 2032, at a tenth of the size of the whole set.
import moment, { type Moment, type MomentInput } from 'moment-timezone/builds/moment-timezone-with-data-10-year-range';

export type { Moment, MomentInput };

/** A site without a known zone is taken to be where the device is. */
const known = (timezone: string | undefined) => (timezone && moment.tz.zone(timezone) ? timezone : moment.tz.guess());

/** A moment as the site's clocks show it; now, when none is given. Text without an offset is the site's time. */
export const siteTime = (at: MomentInput, timezone: string | undefined): Moment =>
  moment.tz(at || undefined, known(timezone));

/** A moment as the device's clock shows it; now, when none is given. */
export const deviceTime = (at?: MomentInput): Moment => moment(at || undefined);

/** The same date and time of day, on the clocks of another site. */
export const sameClockAt = (at: Moment, timezone: string | undefined): Moment =>
  at.tz() === known(timezone) ? at : moment.tz(at.format('YYYY-MM-DD HH:mm'), known(timezone));

// The texts that records and screens exchange.

/** 25 December */
export const dateKey = (at: Moment) => at.format('D MMMM');

/** monday */
export const weekdayKey = (at: Moment) => at.format('dddd').toLowerCase();

/** 2026-12-25 */
export const calendarDate = (at: Moment) => at.format('YYYY-MM-DD');

/** 5:30pm */
export const clockText = (at: Moment) => at.format('h:mma');

/** December 25th, 5:30pm */
export const dateTimeText = (at: Moment) => at.format('MMMM Do, h:mma');

/** The moment at which the site's clocks show 17:30 on a date; 24:00 is the midnight that ends it. */
export const readClock = (date: string, clock: string, timezone: string | undefined): Moment =>
  moment.tz(`${date} ${clock}`, 'YYYY-MM-DD HH:mm', known(timezone));

/** The same for 5:30pm. */
export const readClockText = (date: string, text: string, timezone: string | undefined): Moment =>
  moment.tz(`${date} ${text}`, 'YYYY-MM-DD h:mma', known(timezone));

/** The moment at which they show "Mar 8th - 5:30pm" in a year; not valid where the text reads otherwise. */
export const readDayAndClock = (year: number, text: string, timezone: string | undefined): Moment =>
  moment.tz(`${year} ${text}`, ['YYYY MMM Do - H:mma', 'YYYY MMM Do - HH:mma'], true, known(timezone));
