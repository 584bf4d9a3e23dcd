/*
 * Builds the sandbox's customers, each from a few given facts laid over common defaults. What is
 * given wins, because it is spread last: Mia gets her 2840 coins, Noah the newcomer's 50. Some
 * defaults derive from the id and the first name, so customer 1 becomes member TB-000001 with the
 * code MIA1, and a customer without a first name gets FRIEND and the id. What the customer's
 * record doesn't show, such as favourites and coins earned, lies beside it in the account and has
 * defaults of its own.
 */
import type { SavedAddress } from '@/core/model/address';
import type { Customer } from '@/core/model/customer';
import type { SavedCard } from '@/core/model/payment';
import type { Account } from './account';

/**
 * A function rather than a constant, so each call hands out new objects and a change to one
 * customer's addresses doesn't reach the next set of accounts. The coordinates are strings, as the
 * type wants them.
 */
const addresses = (): SavedAddress[] => [
  {
    id: 1,
    name: 'Home',
    notes: 'Blue door, the bell is shy',
    address: '5/88 Devonshire Street, Surry Hills NSW 2010, Australia',
    short_address: '5/88 Devonshire Street',
    subpremise: '5',
    latitude: '-33.88581',
    longitude: '151.20934',
    place_id: 'sandbox-devonshire-88',
  },
  {
    id: 2,
    name: 'Work',
    notes: '',
    address: '21 Gertrude Street, Fitzroy VIC 3065, Australia',
    short_address: '21 Gertrude Street',
    subpremise: '',
    latitude: '-37.80609',
    longitude: '144.97502',
    place_id: 'sandbox-gertrude-21',
  },
];

/**
 * Made anew at each call too, which matters here: switching the provider writes new ids into these
 * very objects. They start with text ids, which suit every card provider but eWAY. Just one of
 * them is the default.
 */
const cards = (): SavedCard[] => [
  { id: 'card_visa', brand: 'Visa', last4: '4242', exp_month: 8, exp_year: 2031, name: 'Everyday', default: true },
  { id: 'card_master', brand: 'MasterCard', last4: '4444', exp_month: 11, exp_year: 2030, name: null, default: false },
];

/** The app promises them to whoever is new. */
const newcomersCoins = 50;

/** A customer as they are kept from the first moment on. */
export const newAccount = (
  customer: Omit<Customer, 'id'>,
  id: number,
  url: string,
  known?: Partial<Account>,
): Account => ({
  favourites: [],
  unlocked: [],
  claimed: [],
  coinsEarned: newcomersCoins,
  ...known,
  customer: {
    id,
    photo: null,
    verified_number: null,
    dob: '',
    provider: 'email',
    allows_marketing: true,
    status_id: 1,
    member_number: `TB-${String(id).padStart(6, '0')}`,
    loyalty_points: newcomersCoins,
    credit: '0.00',
    checked_in: false,
    punchcard: [],
    cards: [],
    addresses: [],
    referral_code: `${(customer.first_name || 'friend').toUpperCase()}${id}`,
    strava: { url: `${url}/strava/${id}`, connected: false },
    ...customer,
  },
});

/** Mia has everything, Noah is new, Ava hasn't proven her number, and Sam comes from the app before this one. */
export const createAccounts = (url: string, favourites: number[]): Account[] => [
  newAccount(
    {
      first_name: 'Mia',
      last_name: 'Tran',
      email: 'mia@example.com',
      phone: '0491570156',
      verified_number: '0491570156',
      dob: '14/07/1991',
      firebase_id: 'sandbox-mia',
      status_id: 3,
      loyalty_points: 2840,
      credit: '15.00',
      punchcard: [{ id: 2, count: 6 }],
      cards: cards(),
      addresses: addresses(),
    },
    1,
    url,
    { favourites, coinsEarned: 12_600 },
  ),
  newAccount(
    {
      first_name: 'Noah',
      last_name: 'Clarke',
      email: 'noah@example.com',
      phone: '0491570157',
      verified_number: '0491570157',
      firebase_id: 'sandbox-noah',
    },
    2,
    url,
  ),
  newAccount(
    {
      first_name: 'Ava',
      last_name: 'Rossi',
      email: 'ava@example.com',
      phone: '0491570158',
      dob: '02/11/2001',
      firebase_id: 'sandbox-ava',
      loyalty_points: 320,
    },
    3,
    url,
    { coinsEarned: 320 },
  ),
  newAccount(
    {
      first_name: 'Sam',
      last_name: 'Okafor',
      email: 'sam@example.com',
      phone: '0491570159',
      verified_number: '0491570159',
      firebase_id: '',
      provider: null,
      loyalty_points: 750,
    },
    4,
    url,
    { coinsEarned: 750 },
  ),
];
