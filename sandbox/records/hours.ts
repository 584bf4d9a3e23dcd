/*
 * Turns short notes such as "07:00-22:00" into a site's opening hours, with a common week, special
 * days and rules for timed orders.
 */
import type { OpeningDay, OpeningHours, TimeBlock } from '@/core/model/site';

/**
 * Monday has to come first: `week` takes the first five as working days.
 */
const weekdays = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'] as const;

const block = (times: string): TimeBlock => {
  const [start = '', end = ''] = times.split('-');
  return { start, end };
};

/** Blocks such as "07:00-22:00"; delivery takes orders in the same ones unless it has its own. */
export const open = (pickup: string[], delivery = pickup): OpeningDay => ({
  closed: false,
  pickup: pickup.map(block),
  delivery: delivery.map(block),
});

const closed: OpeningDay = { closed: true };

/**
 * Pickup and delivery get the same rule and the same number of days.
 */
const rules = (rule: string, days: number): OpeningHours['timed_orders'] => ({
  pickup: { rule, days },
  delivery: { rule, days },
});

type Week = {
  weekdays: OpeningDay;
  weekend: OpeningDay;
  special?: OpeningHours['special'];
  timed?: OpeningHours['timed_orders'];
};

/**
 * A site's own special days are spread last, so they can replace the two common ones.
 */
export const week = ({ weekdays: working, weekend, special, timed = rules('', 7) }: Week): OpeningHours => ({
  normal: Object.fromEntries(weekdays.map((day, index) => [day, index < 5 ? working : weekend])),
  special: { '25 December': closed, '1 January': open(['10:00-16:00']), ...special },
  timed_orders: timed,
});

/**
 * Ready-made values for `timed`, in place of the seven days that `week` assumes.
 */
export const todayOnly = rules('current_day', 1);
export const nextOpenDay = rules('next_available_day', 3);
