import { plainText } from '@/core/model/character-references';
import type { Company } from '@/core/model/company';
import { findById, type Id } from '@/core/model/id';
import type { Category, MenuRow, Product } from '@/core/model/menu';
import type { HalfHalfSettings } from '@/core/model/site';
import { availabilityString, isUnavailableFor } from '@/features/menu/product-card/availability';
import type { ProductTile } from '@/features/menu/product-card/product-tile';
import type { MenuPlace } from './product-tiles';

/** What the half & half builder is opened with. */
export type HalfHalfOffer = {
  title: string;
  description: string;
  image: string;
  fromPromotions: boolean;
  includes: Id[];
  excludes: Id[];
  subcategories: string[];
  company: Company | null;
  allProducts: Product[];
  products: Product[];
};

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

export function halfHalfOffer(
  tile: ProductTile,
  category: Id | undefined,
  menu: readonly Category[],
  company: Company | null,
): HalfHalfOffer {
  const products = findById(menu, category)?.products ?? [];
  return {
    title: tile.title,
    description: tile.description,
    image: tile.image,
    fromPromotions: false,
    includes: [],
    excludes: [],
    subcategories: [],
    company,
    allProducts: products,
    products,
  };
}
