import type { SavedAddress } from './address';
import type { Id } from './id';
import { type Amount, readAmount } from './money';
import type { SavedCard } from './payment';

export type Customer = {
  id: Id;
  first_name?: string;
  last_name?: string;
  email?: string | null;
  phone?: string;
  /** The mobile number that a code sent by SMS has proven. */
  verified_number?: string | null;
  /** "DD/MM/YYYY". */
  dob?: string;
  photo?: string | null;
  firebase_id?: string;
  provider?: string | null;
  allows_marketing?: boolean;
  status_id?: Id;
  member_number?: string;
  /** 100 points are worth one currency unit. */
  loyalty_points?: number | string | null;
  credit?: Amount | null;
  checked_in?: boolean;
  punchcard?: { id: Id; count: number }[];
  cards?: SavedCard[];
  addresses?: SavedAddress[];
  referral_code?: string;
  strava?: { url: string; connected: boolean };
};

/** The state key `user`: false, not null, while nobody is signed in. */
export type SignedInCustomer = Customer | false;

export type CustomerRegistration = {
  first_name?: string;
  last_name?: string;
  email?: string | null;
  phone?: string | null;
  photo?: string | null;
  firebase_id?: string;
  provider?: string | null;
  dob?: string;
  allows_marketing?: boolean;
  verified_number?: string;
};

export type CustomerUpdate = CustomerRegistration;

/** The id that a request carries: null for a guest. */
export const customerId = (user: SignedInCustomer): Id | null => (user ? user.id : null) || null;

/** What the customer was on the way to when the sign-in came between. */
export type SignUpPromptReason =
  | 'PROMOTIONS'
  | 'PROFILE'
  | 'LOYALTY'
  | 'REORDER'
  | 'REWARDSBALANCE'
  | 'PAYINSTORE'
  | 'PAYMENT'
  | 'LOYALTY_POINTS'
  | 'CREDITS';

export type SignInStep = 'sign-up' | 'details' | 'verification';

const noCards: SavedCard[] = [];

export const cardsOf = (user: SignedInCustomer) => (user ? user.cards : undefined) ?? noCards;

export const pointsOf = (user: SignedInCustomer) => Math.max(0, Math.trunc(readAmount(user ? user.loyalty_points : 0)));

/** Any balance counts, also one that is less than a whole point. */
export const hasPoints = (user: SignedInCustomer) => readAmount(user ? user.loyalty_points : 0) > 0;

export const creditOf = (user: SignedInCustomer) => Math.max(0, readAmount(user ? user.credit : 0));

/** The id of the customer's status level; none for a guest, and where it is null or empty. */
export function statusOf(user: SignedInCustomer): Id | undefined {
  const id = (user ? user.status_id : null) ?? '';
  return id === '' ? undefined : id;
}
