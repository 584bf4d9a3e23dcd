import { linePrice } from '@/core/cart/cart-total';
import type { OrderContext } from '@/core/checkout/order-context';
import { variationsAt } from '@/core/customise/dish';
import type { CartLine, CartProductEntry } from '@/core/model/cart';
import { isAvailableAt, isGroup, isSoldOutAt } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import { type Promotion, pointsPriceAt } from '@/core/model/promotion';
import { withDeal } from '@/core/promotions/apply-deal';
import type { Picks } from '@/core/promotions/deal-match';
import { offeredProducts, productsNamed } from '@/core/promotions/offered-products';
import { plainLine, promoted } from '@/core/promotions/promotional-product';
import { isProduct } from './automatic';

/** The cart with a promotion, and with the same dishes without it. */
export type Tried = { applied: CartLine[]; without: CartLine[] };

type Shop = Pick<OrderContext, 'site' | 'menu'>;

/** Undefined where there is nothing to apply the promotion to. An offer of a dish is tried with the first that it names. */
export function promotionTried(
  promotion: Promotion,
  cart: CartLine[],
  { site, menu }: Shop,
  picks?: Picks,
): Tried | undefined {
  if (!isProduct(promotion)) {
    const applied = withDeal(cart, promotion, site.id, picks);
    return applied ? { applied, without: cart } : undefined;
  }
  const [product] = offeredProducts(promotion, menu, site.id);
  if (!product) return undefined;
  const line = plainLine(product);
  return { applied: [...cart, promoted(line, promotion, site.id)], without: [...cart, line] };
}

/** Each try prices the order twice, while the customer waits for a tap to be answered. */
const mostTries = 8;

/** What the customer can choose for an offer of a dish: a dish and size for each of its prices, the dearest first. */
function choicesFor(promotion: Promotion, { site, menu }: Shop): CartLine[] {
  const dishes = offeredProducts(promotion, menu, site.id)
    .flatMap((product) => (isGroup(product) ? productsNamed(menu, product.products) : product))
    .filter((dish) => isAvailableAt(dish, site.id) && !isSoldOutAt(dish, site.id));
  const byPrice = new Map<number, CartLine>();
  for (const dish of dishes) {
    const [main] = plainLine(dish) as [CartProductEntry];
    for (const size of variationsAt(dish, site.id).filter((each) => !isSoldOutAt(each, site.id))) {
      const line: CartLine = [{ ...main, selectedVariation: size.id }];
      const price = linePrice(line, site.id, 'checkout');
      if (!byPrice.has(price)) byPrice.set(price, line);
    }
  }
  const lines = [...byPrice].sort(([a], [b]) => b - a).map(([, line]) => line);
  // Of more prices, the dearest, the cheapest and some between them speak for the rest.
  const spread = Math.max(1, (lines.length - 1) / (mostTries - 1));
  return lines.slice(0, mostTries).map((_, at) => lines[Math.round(at * spread)]);
}

/** The customer has yet to choose the dish of an offer, so that is tried with dishes of different prices. */
export function everyWayTried(promotion: Promotion, cart: CartLine[], shop: Shop, picks?: Picks): Tried[] {
  if (!isProduct(promotion)) {
    const tried = promotionTried(promotion, cart, shop, picks);
    return tried ? [tried] : [];
  }
  return choicesFor(promotion, shop).map((line) => {
    const [main] = promoted(line, promotion, shop.site.id) as [CartProductEntry];
    // Options that come free are worth something too, so the offer's own price alone doesn't make it dearer.
    const most = promotion.charge_for_modifiers ? Number.POSITIVE_INFINITY : linePrice(line, shop.site.id, 'checkout');
    const costsPoints = pointsPriceAt(promotion, shop.site.id) !== undefined;
    const promotion_price = costsPoints ? 0 : Math.min(most, readAmount(main.promotion_price));
    return { applied: [...cart, [{ ...main, promotion_price }]], without: [...cart, line] };
  });
}
