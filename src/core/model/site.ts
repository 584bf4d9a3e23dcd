import { findById, type Id } from './id';
import type { LoyaltyScheme } from './loyalty';
import type { Amount } from './money';
import type { OrderKind, OrderType } from './order-type';
import type { SitePaymentMethod } from './payment';

export type Site = {
  id: Id;
  name: string;
  address: string;
  city: string;
  state: string;
  postcode: string;
  /** Two letters. */
  country: string;
  phone?: string;
  latitude: Amount;
  longitude: Amount;
  image?: string;
  /** IANA name; every time of the site is shown in it. */
  timezone: string;
  hours?: OpeningHours;
  status: Record<OrderKind, KindStatus>;
  /** The first is the site's default. */
  order_types: OrderType[];
  zones?: DeliveryZone[];
  payment_methods?: SitePaymentMethod[];
  surcharges?: SiteSurcharge[];
  loyalty?: LoyaltyScheme[];
  half_half?: HalfHalfSettings;
  make_time_rules?: MakeTimeRules;
  /** Seconds that every order takes. */
  queue_time?: number;
  ingredient_swapping?: boolean;
  accept_codes?: boolean;
  accept_order_notes?: boolean;
  accept_product_notes?: boolean;
  delivery?: { minimum_includes_discounts?: boolean };
  home_screen?: HomeElement[];
};

export type KindStatus = {
  /** Orders for as soon as possible are taken; false while staff have paused them. */
  asap: boolean;
  /** Orders for a later time are taken. */
  timed: boolean;
  /** Seconds. */
  make_time?: number;
};

export type OpeningHours = {
  /** By weekday: monday. */
  normal?: Record<string, OpeningDay | null | undefined>;
  /** By date: 25 December. Such a day replaces the weekday's whole. */
  special?: Record<string, OpeningDay | null | undefined>;
  timed_orders?: Partial<Record<OrderKind, TimedOrderRule>>;
};

export type TimedOrderRule = {
  /** "current_day", "next_available_day", or anything else for no rule. */
  rule: string;
  /** How many calendar days ahead an order can be placed, today included. */
  days: number;
};

export type OpeningDay = { closed?: boolean } & Partial<Record<OrderKind, TimeBlock[]>>;

/** Local times "HH:mm" of one day. */
export type TimeBlock = {
  start: string;
  end: string;
  closed?: boolean;
  /** "exact": the first order time is the start itself, not the start plus the make time. */
  timed_orders?: string;
};

export type DeliveryZone = {
  id: Id;
  name: string;
  coordinates: { lat: Amount; lng: Amount }[];
  price: Amount;
  minimum_price?: Amount;
  /** Raises the fee to make up for what an order lacks to the minimum. */
  inflates?: boolean;
  hours?: TimeBlock[];
};

export type SiteSurcharge = {
  id: Id;
  name: string;
  amount: Amount;
  /** "percent", or anything else for a fixed amount. */
  amount_type: string;
  /** Dates such as 25 December in any letter case; empty means every day. */
  dates: string[];
  /** Ids of payment methods, as text; empty means every method. */
  payment_methods: string[];
  priority?: number | null;
};

export type HalfHalfSettings = {
  enabled: boolean;
  category_id: Id;
  subcategories?: string[] | null;
  exclude_variations?: Id[] | null;
  name: string;
  description?: string;
  image?: string;
  surcharge?: { id: Id; name: string; price: Amount } | null;
  order_types?: Record<string, boolean>;
};

export type MakeTimeRules = {
  rules?: {
    /** A product or category id, or "" for every line of the cart. */
    item_id: Id;
    time_addition_seconds: number | string;
  }[];
  /** 5 rounds to five minutes. */
  rounding?: number | null;
};

/** A piece of a home screen that the backend lays out. */
export type HomeElement = {
  type: string;
  props?: Record<string, unknown>;
  children?: HomeElement[] | string;
  /** Names of the customer's fields that go into a text. */
  variables?: string[];
  condition?: string[];
  group_id?: string;
  conditions?: string[];
};

export const pointsSchemeOf = ({ loyalty }: Pick<Site, 'loyalty'>) => loyalty?.find(({ type }) => type === 'points');

/** Whether the brand has coins at all. */
export const hasCoins = ({ sites }: { sites: readonly Site[] }) => sites.some(pointsSchemeOf);

/** In capitals. A site without one is in Australia. */
export const countryOf = (site: Pick<Site, 'country'> | undefined) => site?.country?.toUpperCase() || 'AU';

/** The chosen site of a list; `selectedStore` holds its id as text. */
export const siteById = (sites: readonly Site[], id: Id | null | undefined) =>
  id === null || id === undefined ? undefined : findById(sites, id);

/** These parts of a site's record as one text; some brands leave the city or the postcode out. */
const partsOf = (site: Site, names: ('name' | 'address' | 'city' | 'state' | 'postcode')[], between = ', ') =>
  names.flatMap((name) => site[name] || []).join(between);

export const streetAddress = (site: Site) => partsOf(site, ['address', 'city']);
export const fullAddress = (site: Site) => partsOf(site, ['address', 'city', 'state', 'postcode']);
export const nameAndCity = (site: Site) => partsOf(site, ['name', 'city'], ' - ');

/** The site's own record of an order type, where it offers that. */
export const siteOrderType = (site: Pick<Site, 'order_types'>, type: Pick<OrderType, 'id'> | undefined) =>
  site.order_types?.find(({ id }) => id === type?.id);

/** Whether the site takes orders for delivery, now or for later. */
export const offersDelivery = ({ status }: Site) => Boolean(status?.delivery?.asap || status?.delivery?.timed);
