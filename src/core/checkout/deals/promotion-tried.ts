import type { OrderContext } from '@/core/checkout/order-context';
import type { CartLine } from '@/core/model/cart';
import type { Promotion } from '@/core/model/promotion';
import { withDeal } from '@/core/promotions/apply-deal';
import type { Picks } from '@/core/promotions/deal-match';
import { offeredProducts } from '@/core/promotions/offered-products';
import { plainLine, promoted } from '@/core/promotions/promotional-product';
import { isProduct } from './automatic';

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
  const [product] = offeredProducts(promotion, menu, site.id);
  if (!product) return undefined;
  const line = plainLine(product);
  return { applied: [...cart, promoted(line, promotion, site.id)], without: [...cart, line] };
}
