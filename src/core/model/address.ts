import type { Id } from './id';
import type { Amount } from './money';

/** The delivery address of the order in preparation. */
export type DeliveryDetails = {
  address?: string;
  shortAddress?: string;
  /** Only on an address that comes from the place search. */
  addressComponents?: { long_name: string; types: string[] }[];
  coords?: { lat: number; lng: number };
  containsStreetNumber?: boolean;
  place_id?: string;
  /** The saved address that this is. */
  id?: Id | null;
  name?: string;
  subpremise?: string;
};

/** An address in the customer's account. With a `subpremise`, both texts begin with it and a slash. */
export type SavedAddress = {
  id: Id;
  name?: string | null;
  notes?: string;
  address: string;
  short_address?: string;
  subpremise?: string;
  latitude: Amount;
  longitude: Amount;
  place_id: string;
};
