import { type CartEntry, type CartLine, halfHalfOf, isItemLine, isRewardLine } from '@/core/model/cart';
import { findById, type Id } from '@/core/model/id';
import { type Category, isAvailableAt, type MenuSiteEntry, siteEntry } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import { keepsItsPrice } from './half-half-price';
import { unbindAll } from './stamps';

type Listed = { sites?: MenuSiteEntry[] };

const isSoldAt = (record: Listed | undefined, siteId: Id) =>
  isAvailableAt(record, siteId) && (siteEntry(record, siteId)?.in_stock ?? true) === true;

function isOffered(line: CartLine, siteId: Id, menu: readonly Category[]): boolean {
  if (isRewardLine(line)) return true;
  const halfHalf = halfHalfOf(line);
  if (halfHalf)
    return keepsItsPrice(halfHalf, siteId) && halfHalf.halves.every((half) => isOffered(half, siteId, menu));

  const [main, ...options] = line;
  if (!('category_id' in main && main.category_id))
    return options.length === 0 && isAvailableAt(main as Listed, siteId);
  const category = findById(menu, main.category_id);
  const product = findById(category?.products, main.id);
  return (
    isAvailableAt(category, siteId) &&
    isSoldAt(product, siteId) &&
    options.every(({ id, option_set_id, quantity }) => {
      const option = findById(findById(product?.modifiers, option_set_id)?.items, id);
      // What is left out may be sold out.
      return quantity < 0 ? isAvailableAt(option, siteId) : isSoldAt(option, siteId);
    })
  );
}

/** Gives a record that has no terms for this site those of its first one, so that it still has a price here. */
function labelled<Record extends Listed>(record: Record, { id, name }: Site): Record {
  const [first, ...others] = record.sites ?? [];
  return !first || siteEntry(record, id) ? record : { ...record, sites: [{ ...first, id, name }, ...others] };
}

function entryAt(entry: CartEntry, site: Site) {
  const { variations } = entry as { variations?: Listed[] };
  const own = labelled(entry as Listed, site);
  return variations?.length ? { ...own, variations: variations.map((each) => labelled(each, site)) } : own;
}

/** The items that the site doesn't sell, and the deals that it doesn't offer. */
export const notOfferedAt = (cart: readonly CartLine[], site: Site, menu: readonly Category[]) =>
  cart.filter((line) => !isOffered(line, site.id, menu));

/** The cart without what the site doesn't offer. The items that such a deal covered stay, at their own price. */
export function cartAtSite(cart: readonly CartLine[], site: Site, menu: readonly Category[]): CartLine[] {
  const gone = notOfferedAt(cart, site, menu);
  const goes = (line: CartLine) => gone.includes(line);
  const sold = cart.filter((line) => !(isItemLine(line) && goes(line)));
  return unbindAll(sold, goes).map((line) =>
    isRewardLine(line) ? line : (line.map((entry) => entryAt(entry, site)) as CartLine),
  );
}
