/*
 * Builds the six sites out of a short table of places. A place holds what differs, such as
 * address, hours, tables and whether it caters; createSites adds what is the same everywhere and
 * works out order types, zones and surcharges from the place. The payment methods, the surcharges,
 * the loyalty schemes and the half-and-half settings are the same objects at each site that has
 * them, so they are to be read and not changed in place.
 */
import type { LoyaltyScheme } from '@/core/model/loyalty';
import type { SitePaymentMethod } from '@/core/model/payment';
import type { HalfHalfSettings, OpeningHours, Site, SiteSurcharge } from '@/core/model/site';
import { fitzroy, fremantle, newtown, norwood, portland, surryHills } from '../menu/sites';
import type { PictureAddress } from '../picture-address';
import type { PictureName } from '../pictures';
import { homeScreen } from './home-screens';
import { nextOpenDay, open, todayOnly, week } from './hours';
import { orderTypes } from './order-types';
import { type Position, zonesAround } from './zones';

const cashId = 1;
/**
 * Also written as a plain 2 in the catering order type, which takes cards only. Change both
 * together.
 */
const cardId = 2;

const paymentMethods: SitePaymentMethod[] = [
  { id: cardId, type: 'stripe', default: true },
  { id: 3, type: 'paypal', minimum: '10.00' },
  { id: 4, type: 'apple_pay' },
  { id: cashId, type: 'cash' },
];

/**
 * For Australian sites alone; Portland gets an empty list. The first goes by date and the second
 * by payment method, and each leaves the other's list empty. Amounts are percentages as text.
 */
const surcharges: SiteSurcharge[] = [
  {
    id: 1,
    name: 'Public holiday surcharge',
    amount: '15',
    amount_type: 'percent',
    dates: ['1 January', '26 January', '25 April', '26 December'],
    payment_methods: [],
    priority: 1,
  },
  {
    id: 2,
    name: 'Card surcharge',
    amount: '1.2',
    amount_type: 'percent',
    dates: [],
    payment_methods: [String(cardId)],
    priority: 2,
  },
];

/**
 * Shared by four places. Those that differ spread it into a new object, so their changes stay
 * their own.
 */
const allDay = week({ weekdays: open(['06:30-21:30'], ['07:00-21:00']), weekend: open(['07:00-22:00']) });

/**
 * Closed between 15:00 and 17:00, so each day has two spans. On 31 December the special hours name
 * lunch alone.
 */
const lunchAndDinner = week({
  weekdays: open(['11:30-15:00', '17:00-22:00']),
  weekend: open(['08:00-15:00', '17:00-23:00'], ['11:00-15:00', '17:00-22:00']),
  special: { '31 December': open(['11:30-15:00']) },
});

/**
 * Position brings the coordinates that the zones are drawn around. The fields below the picked
 * ones are input for createSites.
 */
type Place = Position &
  Pick<Site, 'name' | 'address' | 'city' | 'state' | 'postcode' | 'country' | 'phone' | 'timezone'> & {
    id: number;
    /**
     * A picture's name, which createSites replaces with its address.
     */
    image: PictureName;
    hours: OpeningHours;
    /**
     * Becomes the list of tables to choose from when dining in: 24 gives Table 1 to Table 24.
     */
    tables: number;
    caters?: boolean;
    /** Without one there is no pickup. */
    hasCounter?: boolean;
  };

/**
 * The sites come out in this order. Portland spreads the special days of allDay before adding 4
 * July, because `special` is replaced whole and would otherwise lose them.
 */
const places: Place[] = [
  {
    id: surryHills,
    name: "Tobbin's Surry Hills",
    image: 'store-surry-hills',
    address: '412 Crown Street',
    city: 'Surry Hills',
    state: 'NSW',
    postcode: '2010',
    country: 'AU',
    phone: '02 5550 0142',
    latitude: -33.88745,
    longitude: 151.21338,
    timezone: 'Australia/Sydney',
    hours: allDay,
    tables: 24,
    caters: true,
  },
  {
    id: fitzroy,
    name: "Tobbin's Fitzroy",
    image: 'store-fitzroy',
    address: '268 Brunswick Street',
    city: 'Fitzroy',
    state: 'VIC',
    postcode: '3065',
    country: 'AU',
    phone: '03 7010 0268',
    latitude: -37.79889,
    longitude: 144.97833,
    timezone: 'Australia/Melbourne',
    hours: lunchAndDinner,
    tables: 18,
    caters: true,
  },
  {
    id: norwood,
    name: "Tobbin's Norwood",
    image: 'store-norwood',
    address: '175 The Parade',
    city: 'Norwood',
    state: 'SA',
    postcode: '5067',
    country: 'AU',
    phone: '08 5550 0175',
    latitude: -34.92115,
    longitude: 138.63236,
    timezone: 'Australia/Adelaide',
    hours: { ...allDay, timed_orders: nextOpenDay },
    tables: 12,
  },
  {
    id: fremantle,
    name: "Tobbin's Fremantle",
    image: 'store-fremantle',
    address: '53 South Terrace',
    city: 'Fremantle',
    state: 'WA',
    postcode: '6160',
    country: 'AU',
    phone: '08 7010 0053',
    latitude: -32.05567,
    longitude: 115.74737,
    timezone: 'Australia/Perth',
    hours: { ...allDay, timed_orders: todayOnly },
    tables: 30,
  },
  {
    id: portland,
    name: "Tobbin's Portland",
    image: 'store-portland',
    address: '817 NW 23rd Avenue',
    city: 'Portland',
    state: 'OR',
    postcode: '97210',
    country: 'US',
    phone: '503-555-0117',
    latitude: 45.52882,
    longitude: -122.69856,
    timezone: 'America/Los_Angeles',
    hours: { ...allDay, special: { ...allDay.special, '4 July': open(['10:00-16:00']) } },
    tables: 16,
    caters: true,
  },
  // Its zones overlap those of Surry Hills, and it delivers after Surry Hills has closed.
  {
    id: newtown,
    name: "Tobbin's Newtown",
    image: 'store-newtown',
    address: '305 King Street',
    city: 'Newtown',
    state: 'NSW',
    postcode: '2042',
    country: 'AU',
    phone: '+61 2 5550 0305',
    latitude: -33.89662,
    longitude: 151.18003,
    timezone: 'Australia/Sydney',
    hours: week({ weekdays: open(['12:00-23:30']), weekend: open(['10:00-23:30']) }),
    tables: 10,
    hasCounter: false,
  },
];

type Surroundings = { picture: PictureAddress; loyalty: LoyaltyScheme[]; halfHalf: HalfHalfSettings };

/**
 * Tables, caters and hasCounter are taken out first, so they don't end up on the site. The place
 * is spread before the other fields, which lets them win over it. Leaving out hasCounter means
 * there is a counter, and leaving out caters means no catering. Times are in seconds: 15 * 60 is
 * 900 for pickup, 40 * 60 is 2,400 for delivery.
 */
export const createSites = ({ picture, loyalty, halfHalf }: Surroundings): Site[] =>
  places.map(({ image, tables, caters = false, hasCounter = true, ...place }) => ({
    ...place,
    image: picture(image),
    status: {
      pickup: { asap: true, timed: true, make_time: 15 * 60 },
      delivery: { asap: true, timed: true, make_time: 40 * 60 },
    },
    order_types: orderTypes({ tables, caters, hasCounter }),
    zones: zonesAround(place.id, place),
    payment_methods: paymentMethods,
    surcharges: place.country === 'AU' ? surcharges : [],
    loyalty,
    half_half: halfHalf,
    make_time_rules: { rules: [{ item_id: '', time_addition_seconds: 30 }], rounding: 5 },
    queue_time: 10 * 60,
    ingredient_swapping: true,
    accept_codes: true,
    accept_order_notes: true,
    accept_product_notes: true,
    delivery: { minimum_includes_discounts: true },
    home_screen: homeScreen(picture),
  }));
