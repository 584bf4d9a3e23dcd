import type { OrderType } from '@/core/model/order-type';
import type { KindStatus, OpeningDay, OpeningHours, Site, TimeBlock } from '@/core/model/site';
import { siteTime } from '@/core/time/site-time';
import type { TimeStanding } from './time-standing';

export const pickup: OrderType = { id: 1, name: 'Pickup', type: 'pickup' };
export const delivery: OrderType = { id: 2, name: 'Delivery', type: 'other', based_on: 'delivery' };

/** "11:30-14:00", or "11:30-14:00 exact". */
const block = (times: string): TimeBlock => {
  const [start, end, timed_orders] = times.split(/[- ]/);
  return { start, end, timed_orders };
};

const weekdays = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];

export type Sample = Partial<KindStatus> & {
  /** Of every day. */
  blocks?: string[];
  special?: OpeningHours['special'];
  rule?: string;
  days?: number;
  orderType?: OrderType;
  timezone?: string;
  zone?: string[];
  kiosk?: boolean;
};

/** For tests: "12:00" is on Monday, 2 March 2026; "03-03 12:00" on the day after. */
export const sampleTime = (text: string, timezone = 'Australia/Sydney') =>
  siteTime(`2026-${text.includes(' ') ? text : `03-02 ${text}`}`, timezone);

/** For tests: a site that serves lunch and dinner every day. */
export function sampleStanding(now: string, sample: Sample = {}): TimeStanding {
  const { blocks = ['11:30-14:00', '17:00-21:00'], rule = '', days = 7, timezone = 'Australia/Sydney' } = sample;
  const { asap = true, timed = true, make_time, special, orderType = pickup, zone, kiosk = false } = sample;
  const day: OpeningDay = { pickup: blocks.map(block), delivery: blocks.map(block) };
  const kind = orderType === pickup ? 'pickup' : 'delivery';
  const off = { asap: false, timed: false };
  const site = {
    name: 'Harbour',
    city: 'Sydney',
    timezone,
    status: { pickup: off, delivery: off, [kind]: { asap, timed, make_time } },
    hours: {
      normal: Object.fromEntries(weekdays.map((name) => [name, day])),
      special,
      timed_orders: { [kind]: { rule, days } },
    },
  } as Site;
  return { site, orderType, now: sampleTime(now, timezone), zone: zone && { hours: zone.map(block) }, kiosk };
}
