/** The lists of a record by name, each with those of its own entries. One with a "?" may be missing. */
type Lists = { [name: string]: Lists };

type Entry = Record<string, unknown> | null | undefined;

/**
 * Some brands' records have null in place of an empty list, or lack it. Here they get the lists that their types
 * promise, in place: a menu has many records.
 */
export function withLists<T>(records: T, lists: Lists): T {
  for (const record of (Array.isArray(records) ? records : [records]) as Entry[]) {
    if (typeof record !== 'object' || record === null) continue;
    for (const key in lists) {
      const name = key.replace('?', '');
      const list = record[name] ?? undefined;
      if (list !== undefined) withLists(list, lists[key]);
      else if (name === key) record[name] = [];
      else if (record[name] === null) delete record[name];
    }
  }
  return records;
}

const none: Lists = {};

/** A reply's own list. Null in its place, or nothing, says that the brand has none of these. */
export const listOf = <T>(records: unknown, lists: Lists = none): T[] =>
  Array.isArray(records) ? withLists(records, lists) : [];
const sites = { 'price_overrides?': none };

export const menuLists: Lists = {
  sites,
  'subcategories?': none,
  'time_restrictions?': none,
  'products?': {
    sites,
    'tags?': none,
    'products?': none,
    'variations?': { sites, 'tags?': none },
    'modifiers?': { sites, items: { sites, 'tags?': none, 'modifiers?': none } },
  },
};

/** A site without `order_types` can't be ordered from; that isn't the same as an empty list. */
export const siteLists: Lists = {
  'order_types?': {
    'data?': { 'options?': none },
    'collect_customer_data?': none,
    'payment_methods?': none,
  },
  'zones?': { coordinates: none, 'hours?': none },
  'payment_methods?': none,
  'surcharges?': { dates: none, payment_methods: none },
  'loyalty?': { 'categories?': none, 'exclude_products?': none },
  'home_screen?': none,
};

export const promotionLists: Lists = {
  sites: none,
  'days?': none,
  'dates?': none,
  'combo_elements?': none,
  'order_must_contain_products?': none,
  'order_must_contain_modifiers?': none,
  'surcharges?': { targets: none },
  'rules?': none,
};

export const upsellLists: Lists = {
  sites: none,
  conditions: none,
  'upsell_elements?': { categories: none, products: none },
};

export const customerLists: Lists = { 'punchcard?': none, 'cards?': none, 'addresses?': none };

export const alertLists: Lists = { sites: none, dates: none };

export const statusLists: Lists = { background: none, benefits: none };

export const pastOrderLists: Lists = {
  'promotions?': none,
  items: { modifiers: none, 'surcharges?': none, 'sides?': none },
};

export const inStoreLists: Lists = { items: { 'modifiers?': { 'modifiers?': none } } };

export const formLists: Lists = { sites: none, inputs: none };
