import type { CategoryRestriction, CategoryRestrictionRules } from '@/core/model/category-restrictions';
import type { Id } from '@/core/model/id';
import type { Category } from '@/core/model/menu';
import { type OrderKind, type OrderType, orderKind } from '@/core/model/order-type';
import type { OpeningHours, TimeBlock } from '@/core/model/site';
import { isSoldAt, restrictionOf, restrictionRules, restrictionsAt } from './category-hours';
import { isSoonest, type OrderSetting } from './ready-times';
import { isOrderTime, nextOrderTime, orderTimes } from './scheduling';
import { calendarDate, type MomentInput, siteTime } from './site-time';
import { type OrderTimeSlot, slotGrid } from './slot-grid';

/** The first date on which an order can be scheduled. */
export type NextOrderDate = {
  /** No date can be scheduled. */
  error: boolean;
  /** With an error, what to tell the customer. */
  message?: string;
  /** 0 is today. */
  daysToAddToCurrentDate: number;
  /** With its offset. With an error, when the site could take an order if its rules let it, or now. */
  initialSelectedDate: string;
};

type Asked = {
  orderType: OrderType;
  /** Seconds. */
  makeTime?: number;
  /** The server's clock; without it the device's holds. */
  serverTime?: MomentInput;
  timezone?: string;
  /** Only deliveries follow them. */
  zoneHours?: TimeBlock[] | null;
};

type SelectedTime = { moment: MomentInput; upperCaseDate?: string; date?: string; day?: string };

let hours: OpeningHours | null | undefined;
let makeTimes: Partial<Record<OrderKind, number>> = {};
let restrictions: CategoryRestriction[] = [];

/** What is neither pickup nor delivery keeps the hours of deliveries. */
const setting = (asked: Asked, openingHours: OpeningHours | null | undefined): OrderSetting => {
  const kind = orderKind(asked.orderType) ?? 'delivery';
  return {
    kind,
    now: siteTime(asked.serverTime, asked.timezone),
    timezone: asked.timezone,
    makeTime: (asked.makeTime ?? makeTimes[kind]) || 0,
    hours: openingHours,
    zoneHours: asked.zoneHours ?? [],
    rule: openingHours?.timed_orders?.[kind],
  };
};

/** The app's answers about time; it remembers the last site's hours and the last restrictions of the menu. */
const TimeMethods = {
  processStoreOpeningHours(site: {
    openingHours: OpeningHours | null | undefined;
    makeTimes: Partial<Record<OrderKind, number>>;
    serverTime?: MomentInput;
    timezone?: string;
  }) {
    hours = site.openingHours;
    makeTimes = site.makeTimes;
  },

  /** Every date it answers has a time to choose, whether or not orders for now are taken. */
  getNextAvailableOrderDate(asked: Asked & { asapDisabled?: boolean }): NextOrderDate {
    const order = setting(asked, hours);
    const next = nextOrderTime(order);
    // While an order could be placed for now, the date is now: a later moment would be announced as a wait.
    const date =
      !next || (next.daysAhead === 0 && isSoonest(next.time, order)) ? order.now : siteTime(next.time, asked.timezone);
    const answer = { daysToAddToCurrentDate: next?.daysAhead ?? 0, initialSelectedDate: date.format() };
    if (next?.allowed) return { error: false, ...answer };
    const name = asked.orderType.name ?? 'this order type';
    return {
      error: true,
      message: `There are no times to schedule an order for ${name} at the moment. Please check back soon.`,
      ...answer,
    };
  },

  /** The times of a date to choose from. */
  getValidOpeningHours(
    asked: Asked & { date?: MomentInput; momentTime?: MomentInput; openingHours: OpeningHours | null | undefined },
  ): { intervalTimeBlocks: OrderTimeSlot[]; selectedTimeIndex?: number } {
    const { date, momentTime, openingHours, timezone } = asked;
    const times = orderTimes(calendarDate(siteTime(date, timezone)), setting(asked, openingHours));
    const chosen = momentTime ? times.indexOf(siteTime(momentTime, timezone).valueOf()) : -1;
    const intervalTimeBlocks = slotGrid(times, times[Math.max(chosen, 0)], timezone);
    return {
      intervalTimeBlocks,
      selectedTimeIndex: chosen < 0 ? undefined : intervalTimeBlocks.findIndex(({ selected }) => selected),
    };
  },

  /** Whether an order can still be scheduled for the chosen time. */
  isSelectedDateValid(
    asked: Asked & {
      selectedDate: MomentInput;
      openingHours: OpeningHours | null | undefined;
      timedOrderRules?: OpeningHours['timed_orders'];
      orderTimeType?: string;
    },
  ): boolean {
    const { selectedDate, openingHours, timedOrderRules, timezone } = asked;
    if (!selectedDate) return false;
    const order = setting(asked, {
      ...openingHours,
      timed_orders: timedOrderRules ?? openingHours?.timed_orders,
    });
    return isOrderTime(siteTime(selectedDate, timezone), order);
  },

  /** Remembers the menu's restrictions at a site; `asList` answers them instead. */
  processCategoryRestrictions(
    categories: readonly Category[],
    siteId: Id | null,
    asList?: boolean,
  ): CategoryRestriction[] | undefined {
    const list = restrictionsAt(categories, siteId);
    if (asList) return list;
    restrictions = list;
    return undefined;
  },

  /** What can be ordered at the server's time, in unix seconds. */
  generateCategoryRestrictionRules(asked: {
    categories?: readonly Category[];
    serverTime?: number | null;
    timezone?: string;
    customCategoryRestrictions?: CategoryRestriction[];
  }): CategoryRestrictionRules {
    const at = siteTime(asked.serverTime && asked.serverTime * 1000, asked.timezone);
    return restrictionRules(at, asked.customCategoryRestrictions ?? restrictions);
  },

  setCategoryRestrictions(list: CategoryRestriction[]) {
    restrictions = list;
  },

  _checkIfTimeIsValidForCategory(asked: {
    category: Id;
    selectedTime: SelectedTime;
    serverTime?: MomentInput;
    timezone?: string;
    customCategoryRestrictions?: CategoryRestriction[];
  }): boolean {
    const restriction = restrictionOf(asked.customCategoryRestrictions ?? restrictions, asked.category);
    const at = siteTime(asked.selectedTime.moment || asked.serverTime, asked.timezone);
    return !restriction || isSoldAt(at, restriction);
  },
};

export default TimeMethods;

// The app imports it. The global is for whoever asks it something in a debugger's console.
Object.assign(globalThis, { TimeMethods });
