import { menuDisplayPrice } from '@/core/cart/display-price';
import { isOffered } from '@/core/model/categories';
import type { Product } from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import type { ProductItemsProps } from '@/core/navigation/scenes';
import { priceText } from '@/core/theme/price-text';
import { describe, type ProductTile } from '@/features/menu/product-card/product-tile';

/** A reward or promotion that costs nothing. */
const isFree = ({ promotion_price }: ProductItemsProps) =>
  promotion_price !== undefined && promotion_price !== null && Number(promotion_price) === 0;

/** The cards of the products that the customer can choose from at a site. */
export function offeredTiles(scene: ProductItemsProps, site: Site | undefined): (ProductTile & { product: Product })[] {
  const siteId = site?.id ?? null;
  const tile = (product: Product) => {
    const price = isFree(scene) ? null : menuDisplayPrice(product, siteId, 'product-items', scene);
    return {
      ...describe(product, product.category_id, site),
      price: price === null ? null : priceText(price),
      unavailable: null,
    };
  };
  return scene.products.filter((product) => isOffered(product, siteId)).map(tile);
}
