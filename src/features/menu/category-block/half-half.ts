import { plainText } from '@/core/model/character-references';
import type { MenuRow, Product } from '@/core/model/menu';
import type { HalfHalfSettings } from '@/core/model/site';
import { availabilityString, isUnavailableFor } from '@/features/menu/product-card/availability';
import type { ProductTile } from '@/features/menu/product-card/product-tile';
import type { MenuPlace } from './product-tiles';

/** The site's half & half item, where this row of the menu is its place. */
export function halfHalfIn(row: MenuRow, products: readonly Product[], { site }: MenuPlace) {
  const item = site?.half_half;
  if (!item?.enabled || !products.some(({ category_id }) => category_id === item.category_id)) return undefined;
  const { subcategories } = item;
  return !subcategories?.length || subcategories.includes(row.subcategory ?? '') ? item : undefined;
}

export const halfHalfTile = (item: HalfHalfSettings, { site, orderType }: MenuPlace): ProductTile => ({
  id: 'half_half_prod',
  product: null,
  title: plainText(item.name) || 'Half & Half',
  description: plainText(item.description),
  image: item.image ?? '',
  tags: [],
  price: null,
  isSoldOut: false,
  unavailable: isUnavailableFor(orderType, item.order_types, undefined)
    ? availabilityString(site, item.order_types, undefined)
    : null,
  punchCards: [],
});
