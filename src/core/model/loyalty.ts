import { hasId, type Id } from './id';
import type { Amount } from './money';

/** A points scheme or a punch card of a site. */
export type LoyaltyScheme = {
  id: Id;
  /** "points" or "punchcard". */
  type: string;
  name?: string;
  title?: string;
  description?: string;
  image?: string;
  initial_image?: string;
  /** How many items fill the card; the next one is free. */
  items?: number | string;
  categories?: Id[];
  exclude_products?: Id[];
  charge_for_modifiers?: boolean;
  /** The least number of points that an order can use. */
  minimum?: number | string;
};

/** The punch cards on which a product counts. */
export const punchCardsFor = (product: Id, category: Id, loyalty: readonly LoyaltyScheme[] | undefined) =>
  (loyalty ?? []).filter(
    ({ type, categories, exclude_products }) =>
      type === 'punchcard' && hasId(categories, category) && !hasId(exclude_products, product),
  );

export type StatusLevel = {
  id: Id;
  name: string;
  description: string;
  image: string;
  color: string;
  background: { color: string; location: number | string }[];
  benefits: StatusBenefit[];
  benefits_visible_to_other_status: boolean;
  benefits_hidden_image: string;
  benefits_hidden_message: string;
};

export type StatusBenefit = { id: Id; name: string; description: string; image: string };

/** What the counter rang up for a customer who is checked in; without an `id` nothing yet. */
export type InStoreOrder = {
  id?: Id | null;
  order?: { items: InStoreOrderItem[]; credit?: Amount; total_price: Amount };
  points_earned?: number | string;
};

export type InStoreOrderItem = {
  quantity: number;
  name: string;
  line_price: number;
  modifiers?: InStoreOrderModifier[];
};

export type InStoreOrderModifier = {
  quantity: number;
  name: string;
  price: number;
  modifiers?: InStoreOrderModifier[];
};
