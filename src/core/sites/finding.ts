import type { OrderType } from '@/core/model/order-type';
import { type Site, siteOrderType } from '@/core/model/site';

/** Every order type that any site offers; the first site that lists one gives its record. */
export function orderTypesOf(sites: readonly Site[]): OrderType[] {
  const types = new Map<OrderType['id'], OrderType>();
  for (const type of sites.flatMap(({ order_types }) => order_types ?? []))
    if (!types.has(type.id)) types.set(type.id, type);
  return [...types.values()];
}

/** Finds the sites whose name, street or city holds the text, in any letter case. */
export function matching(text: string) {
  const sought = text.toLowerCase();
  return ({ name, address, city }: Site) => [name, address, city].some((part) => part?.toLowerCase().includes(sought));
}

type Narrowing = {
  current?: Site;
  searchText: string;
  /** Only the sites that offer it. */
  filter: OrderType | null;
  /** Only these beside the current one, unless there are none. */
  delivering: readonly Site[];
};

export type ListedSite = { site: Site; caption?: string; isCurrent?: boolean };

const headed = (caption: string, sites: Site[]): ListedSite[] =>
  sites.map((site, position) => (position === 0 ? { site, caption } : { site }));

/** The rows of the list of stores: the current one and the others, or what a search finds. */
export function listedSites(sites: readonly Site[], { current, searchText, filter, delivering }: Narrowing) {
  const passes = (site: Site) => !filter || Boolean(siteOrderType(site, filter));
  if (searchText) return headed('Search Results', sites.filter(passes).filter(matching(searchText)));

  const delivers = new Set(delivering.map(({ id }) => id));
  const others = sites.filter(
    (site) => site.id !== current?.id && passes(site) && (delivers.size === 0 || delivers.has(site.id)),
  );
  const head: ListedSite[] =
    current && passes(current) ? [{ site: current, caption: 'Current Store', isCurrent: true }] : [];
  return [...head, ...headed('Other Stores', others)];
}
