import { unbindAll } from '@/core/cart/stamps';
import { promotionOf } from '@/core/checkout/deals/promotions-in-cart';
import type { OrderContext } from '@/core/checkout/order-context';
import { type CartLine, dealOf, halfHalfOf, isItemLine, isRewardLine, productOf } from '@/core/model/cart';
import { isDelivery } from '@/core/model/order-type';
import { isAutomatic } from '@/core/model/promotion';
import { isConverted, promotedBy } from '@/core/promotions/promotional-product';
import type { OrderFingerprint } from '@/core/state/pending-orders';

/** What the kitchen makes of a line, whatever it costs and whichever deal holds it. */
function itemText(line: CartLine): string {
  const [, ...options] = line;
  const { id, selectedVariation, notes } = productOf(line) ?? {};
  const chosen = options.map((option) => [option.option_set_id, option.id, option.quantity].join()).sort();
  return JSON.stringify([[id, selectedVariation, notes].join(), chosen, halfHalfOf(line)?.halves.map(itemText)]);
}

/**
 * Recognises an order by its items and destination, whatever they cost and whenever the cart was filled. Products of
 * automatic promotions don't count, since the app adds and removes them. The text is stored with a pending order, and has
 * to stay the same in later versions.
 */
export function fingerprintOf(cart: readonly CartLine[], context: OrderContext): OrderFingerprint {
  const { site, orderType, address } = context;
  const items = cart.filter(isItemLine);
  const isPromoted = (line: CartLine) => promotedBy(line) !== undefined && !isConverted(line);
  const own = items.filter((line) => !isPromoted(line)).map(itemText);
  const rewards = items.filter((line) => isPromoted(line) && !isAutomatic(promotionOf(line, context))).map(itemText);
  const to = isDelivery(orderType) ? [address?.address, address?.subpremise] : [];
  return { text: JSON.stringify([[site.id, orderType.id, ...to].join(), own.sort()]), rewards };
}

/** The cart without what was ordered: what the customer has added since. */
export function withoutOrdered(cart: readonly CartLine[], ordered: readonly CartLine[]): CartLine[] {
  const deals = ordered.flatMap((line) => dealOf(line)?.uniqueDealID ?? []);
  const items = ordered.filter(isItemLine).map(itemText);
  const wasUsed = (line: CartLine) => isRewardLine(line) || deals.includes(dealOf(line)?.uniqueDealID ?? '');
  return unbindAll(cart, wasUsed).filter((line) => {
    const place = isItemLine(line) ? items.indexOf(itemText(line)) : -1;
    if (place >= 0) items.splice(place, 1);
    return place < 0;
  });
}
