import { linePrice } from '@/core/cart/cart-total';
import type { OrderContext } from '@/core/checkout/order-context';
import type { CartLine, CartProductEntry } from '@/core/model/cart';
import type { Id } from '@/core/model/id';
import { type Product, siteEntry, type Variation } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import type { Promotion } from '@/core/model/promotion';
import { withDeal } from '@/core/promotions/apply-deal';
import type { Picks } from '@/core/promotions/deal-match';
import { offeredProducts } from '@/core/promotions/offered-products';
import { plainLine, promoted } from '@/core/promotions/promotional-product';
import { isProduct } from './automatic';

/**
 * The dish and size that cost most, as a line. Lists ask this for each of their rows, and an offer may cover the whole
 * menu: so each price is read once, and only one line is made.
 */
function dearest(products: readonly Product[], siteId: Id): CartLine | undefined {
  let found: { product: Product; size?: Variation; price: number } | undefined;
  for (const product of products) {
    for (const size of product.variations?.length ? product.variations : [undefined]) {
      const price = readAmount(siteEntry(size ?? product, siteId)?.price);
      if (!found || price > found.price) found = { product, size, price };
    }
  }
  if (!found) return undefined;
  const [main] = plainLine(found.product) as [CartProductEntry];
  return [{ ...main, selectedVariation: found.size?.id }];
}

/** The cart with a promotion, and with the same dishes without it; undefined where there is nothing to apply it to. */
export function promotionTried(
  promotion: Promotion,
  cart: CartLine[],
  { site, menu }: Pick<OrderContext, 'site' | 'menu'>,
  picks?: Picks,
): { applied: CartLine[]; without: CartLine[] } | undefined {
  if (!isProduct(promotion)) {
    const applied = withDeal(cart, promotion, site.id, picks);
    return applied ? { applied, without: cart } : undefined;
  }
  // The customer has yet to choose: the offer is judged by the dish and size on which it saves most.
  const line = dearest(offeredProducts(promotion, menu, site.id), site.id);
  if (!line) return undefined;
  const [main] = promoted(line, promotion, site.id) as [CartProductEntry];
  // A required choice may add to the dish's own price, so that alone doesn't make the offer dearer.
  const promotion_price = Math.min(linePrice(line, site.id, 'checkout'), readAmount(main.promotion_price));
  return { applied: [...cart, [{ ...main, promotion_price }]], without: [...cart, line] };
}
