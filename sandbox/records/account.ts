import type { Customer } from '@/core/model/customer';
import type { Id } from '@/core/model/id';
import type { InStoreOrder } from '@/core/model/loyalty';

/** A customer, with what the backend knows beyond the record that it shows. */
export type Account = {
  customer: Customer;
  favourites: Id[];
  /** Promotions that a code opened. */
  unlocked: Id[];
  /** Promotions and codes that were used up. */
  claimed: Id[];
  /** All coins ever earned; they decide the status. */
  coinsEarned: number;
  counter?: CounterVisit;
};

/** The customer stands at a site's counter. */
export type CounterVisit = {
  site_id: Id;
  /** Unix seconds. */
  since: number;
  order?: InStoreOrder;
  /** The rewards that were handed over. */
  redeemed: Id[];
};
