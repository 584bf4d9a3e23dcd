import { findById, type Id, sameId } from './id';
import type { Amount } from './money';

/** What a menu record is at one site. */
export type MenuSiteEntry = {
  id: Id;
  available: boolean;
  price?: Amount;
  /** Only false means sold out. */
  in_stock?: boolean;
  /** By order type id, as text. */
  order_types?: Record<string, boolean>;
  price_overrides?: PriceOverride[];
};

/** The price that holds instead when the variation `target` is chosen. */
export type PriceOverride = { target: Id; price: Amount };

export type Category = {
  id: number;
  name: string;
  description?: string | null;
  image?: string | null;
  slug?: string;
  order?: number;
  product_count?: number;
  products?: Product[];
  /** Tags; each makes a row of its own out of the products that carry it. */
  subcategories?: string[];
  sites: MenuSiteEntry[];
  /** When the category can be ordered at a site. No entry for a site means always. */
  time_restrictions?: CategoryTimeRestriction[];
};

/** A row of the menu's list: a category, or the products of it that carry one of its tags. */
export type MenuRow = Category & {
  /** The category's id, with "_" and the tag where the row has one. */
  list_id: Id;
  /** The tag. */
  subcategory?: string;
};

export type CategoryTimeRestriction = {
  site_id: Id;
  /** "hide" takes the category off the menu outside its hours; anything else shows it with the message. */
  rule: string;
  message: string;
  /** By "daily", a weekday (monday) or a date (25 December); the closest of them decides. */
  times: Record<string, TimeWindow[]>;
};

/** From `start` up to `end`, both "HH:mm" in the site's time zone. */
export type TimeWindow = { start: string; end: string };

export type Product = {
  id: number;
  name: string;
  description?: string | null;
  image?: string | null;
  category_id: number;
  category_name?: string;
  tags?: string[];
  /** "group" is a tile that opens its member products. */
  type?: string;
  /** Ids of a group's members, as text. */
  products?: string[];
  /** Offered only inside the groups that hold it. */
  group_exclusive?: boolean;
  group_id?: string;
  /** How many added options are free of charge. */
  included_ingredients?: number | null;
  favourite?: boolean;
  sites: MenuSiteEntry[];
  variations?: Variation[];
  /** Every option set of the product, nested ones included. */
  modifiers?: OptionSet[];
};

export type Variation = {
  /** A text may hold several ids, joined by commas: the variation stands for each of them. */
  id: Id;
  name: string;
  on_by_default?: boolean;
  image?: string | null;
  description?: string | null;
  tags?: string[];
  sites: MenuSiteEntry[];
};

export type OptionSet = {
  id: number;
  name: string;
  items: OptionItem[];
  /** 0 or -1: no choice is required. */
  min_selected_modifiers: number;
  /** 0 or -1: no limit. */
  max_selected_modifiers: number;
  /** "SINGLE", "MULTIPLE" or "quantity", the last in any letter case. */
  selection_type: string;
  swap_modifiers?: boolean;
  ingredient_list?: boolean;
  collapsible?: boolean;
  /** Not empty: offered only through the `modifiers` of an option. */
  parent_items?: unknown[] | null;
  sites: MenuSiteEntry[];
};

export type OptionItem = {
  id: number;
  name: string;
  description?: string | null;
  image?: string | null;
  tags?: string[];
  on_by_default?: boolean;
  /** How many of it the product holds before the customer changes anything. */
  quantity?: number;
  max_selected?: number;
  /** Ids of the option sets that open when it is chosen. */
  modifiers?: number[];
  sites: MenuSiteEntry[];
};

type SiteRecord = { sites?: MenuSiteEntry[] | null };

export const siteEntry = (record: SiteRecord | null | undefined, siteId: Id | null | undefined) =>
  findById(record?.sites, siteId);

export const isAvailableAt = (record: SiteRecord | null | undefined, siteId: Id | null | undefined) =>
  Boolean(siteEntry(record, siteId)?.available);

export const isSoldOutAt = (record: SiteRecord | null | undefined, siteId: Id | null | undefined) =>
  siteEntry(record, siteId)?.in_stock === false;

export const timeRestrictionAt = (category: Category, siteId: Id | null | undefined) =>
  category.time_restrictions?.find(({ site_id }) => sameId(site_id, siteId));

export const isGroup = (product: Pick<Product, 'type'> | null | undefined) => product?.type === 'group';

/** Whether an id from a list names this variation, which may stand for several ids. */
export const isVariation = (variationId: Id, id: Id) =>
  String(variationId)
    .split(',')
    .some((each) => sameId(each, id)) || sameId(variationId, id);

/** The variations that a promotion or a group lets the customer choose from, in the order of its list. */
export function chosenVariations(
  variations: readonly Variation[],
  { includes, excludes }: { includes?: readonly Id[] | null; excludes?: readonly Id[] | null },
): Variation[] {
  const named = (ids: readonly Id[]) => ids.flatMap((id) => variations.filter((each) => isVariation(each.id, id)));
  const included = includes?.length ? [...new Set(named(includes))] : [...variations];
  const excluded = new Set(named(excludes ?? []));
  return included.filter((each) => !excluded.has(each));
}
