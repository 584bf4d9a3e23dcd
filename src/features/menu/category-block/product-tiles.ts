import type { Id } from '@/core/model/id';
import { type Category, isGroup, type MenuRow, type Product, siteEntry } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import { priceText } from '@/core/theme/price-text';
import { availabilityString, isUnavailableFor } from '@/features/menu/product-card/availability';
import { priceLabel } from '@/features/menu/product-card/price-label';
import { describe, type ProductTile } from '@/features/menu/product-card/product-tile';
import { getGroupPrice } from '@/features/menu/product-group/members';

/** Where and for what the menu is shown. */
export type MenuPlace = {
  menu: readonly Category[];
  site: Site | undefined;
  siteId: Id | null;
  orderType: Id | undefined;
  isKiosk: boolean;
};

function tilePrice(product: Product, { menu, siteId }: MenuPlace): string | null {
  const price = priceLabel(product, siteId, 'category-block');
  if (price !== null) return price;
  const isPricedByMembers = isGroup(product) && Boolean(product.products?.length);
  return isPricedByMembers ? `From ${priceText(getGroupPrice(product, menu, siteId))}` : null;
}

export function productTile(product: Product, category: MenuRow, place: MenuPlace, hidesPrice: boolean): ProductTile {
  const { site, siteId, orderType } = place;
  const productTypes = siteEntry(product, siteId)?.order_types;
  const categoryTypes = siteEntry(category, siteId)?.order_types;
  return {
    ...describe(product, category.id, site),
    price: hidesPrice ? null : tilePrice(product, place),
    unavailable: isUnavailableFor(orderType, productTypes, categoryTypes)
      ? availabilityString(site, productTypes, categoryTypes)
      : null,
  };
}
