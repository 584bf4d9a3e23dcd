import { lowestPrice, menuDisplayPrice, type PricePlace } from '@/core/cart/display-price';
import type { Id } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import { isExactlyTrue } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';

/** Whether the customer's choices can raise the price of a product. */
export const hasChoices = ({ variations, modifiers }: Pick<Product, 'variations' | 'modifiers'>) =>
  (variations?.length ?? 0) > 1 || Boolean(modifiers?.length);

/** A product's price on the menu: "$18.00", or "From $12.00" where the brand says so for products with choices. */
export function priceLabel(product: Product, siteId: Id | null, place: PricePlace): string | null {
  const isFrom = hasChoices(product) && isExactlyTrue('menu,show_from_text');
  const price = isFrom ? lowestPrice(product, siteId) : menuDisplayPrice(product, siteId, place);
  return price === null ? null : `${isFrom ? 'From ' : ''}${priceText(price)}`;
}
