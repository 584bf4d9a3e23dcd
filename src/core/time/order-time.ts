import type { NextOrderDate } from '.';
import type { Moment } from './site-time';

/** When the order is for, and what the site says to that. The time sheet and `settleTime` write it. */
export type OrderTime = {
  type: 'asap' | 'custom';
  /** The scheduled time, in the site's time zone; null for ASAP, and while there is none to be had. */
  at: Moment | null;
  /** Shown in place of the time while the order can't be taken as it is; "" otherwise. */
  closed: string;
  /** No order can be placed for now. */
  asapOffline: boolean;
  /** Whether orders for now are taken, or from when ("HH:mm") they are later today. */
  asapAvailable: boolean | string;
  /** The time was moved for the customer; until it is `confirmed`, the order can't be placed. */
  adjusted: boolean;
  confirmed: boolean;
  /** The app chose the scheduled time for an order that was wanted for now, and the customer hasn't confirmed it. */
  proposed?: boolean;
  /** The first date that could be scheduled when the time was last settled. */
  next?: NextOrderDate;
};

/** Every order begins with ASAP. */
export const initialOrderTime: OrderTime = {
  type: 'asap',
  at: null,
  closed: '',
  asapOffline: false,
  asapAvailable: false,
  adjusted: false,
  confirmed: false,
};
