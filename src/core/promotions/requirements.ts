import { type CartLine, isHalfHalfLine, productOf } from '@/core/model/cart';
import { findById, hasId } from '@/core/model/id';
import { discountsOneLine, isAutomatic, isDeal, isOn, type Promotion } from '@/core/model/promotion';
import { elementsOf, fill, type Picks } from './deal-match';
import { isConverted, promotedBy } from './promotional-product';

// What a promotion requires the cart to contain.

/** The elements of a deal that no line of the cart fits. */
export function openElements(promotion: Promotion, cart: readonly CartLine[], picks?: Picks) {
  const lines = discountsOneLine(promotion) ? cart.filter((line) => !isHalfHalfLine(line)) : cart;
  const isFilled = (places: unknown[]) => places.every(Boolean);
  const places = fill(promotion, lines, picks);
  if (isFilled(places) || (picks && isFilled(fill(promotion, lines)))) return [];
  return elementsOf(promotion).filter((_, at) => !places[at]);
}

const productIds = (cart: readonly CartLine[]) => cart.flatMap((line) => productOf(line)?.id ?? []);

const optionIds = (cart: readonly CartLine[]) => cart.flatMap(([, ...options]) => options.map(({ id }) => id));

/** For deals: whether the cart contains at least one of the required products and options. */
export function containsAny(promotion: Promotion, cart: readonly CartLine[]) {
  if (!isOn(promotion.order_must_contain_item)) return true;
  const { order_must_contain_products: products, order_must_contain_modifiers: options } = promotion;
  return [...productIds(cart), ...optionIds(cart)].some((id) => hasId(products, id) || hasId(options, id));
}

/** For automatic promotional products: whether the cart contains all of the required products and options. */
export function containsAll(promotion: Promotion, cart: readonly CartLine[]) {
  if (!isOn(promotion.order_must_contain_item)) return true;
  const options = optionIds(cart);
  const anything = [...productIds(cart), ...options];
  return (
    (promotion.order_must_contain_products ?? []).every((id) => hasId(anything, id)) &&
    (promotion.order_must_contain_modifiers ?? []).every((id) => hasId(options, id))
  );
}

/**
 * Whether the order lacks the products or options that a deal requires (`order_must_contain_item`). What checkout has
 * added by itself doesn't count: it may go again.
 */
export function lacksItem(
  promotion: Promotion,
  { orderItems, promotions }: { orderItems: readonly CartLine[]; promotions: readonly Promotion[] },
) {
  const isAdded = (line: CartLine) => !isConverted(line) && isAutomatic(findById(promotions, promotedBy(line)));
  return (
    isDeal(promotion) &&
    !containsAny(
      promotion,
      orderItems.filter((line) => !isAdded(line)),
    )
  );
}
