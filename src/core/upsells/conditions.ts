import { menuDisplayPrice } from '@/core/cart/display-price';
import { type CartLine, type CartProductEntry, productOf } from '@/core/model/cart';
import { hasId, type Id, sameId } from '@/core/model/id';
import { readAmount, sumOf } from '@/core/model/money';
import type { UpsellCondition } from '@/core/model/promotion';
import { isNamed } from '@/core/promotions/promotion-terms';
import { dateKey, type Moment, weekdayKey } from '@/core/time/site-time';

export type Situation = {
  cart: readonly CartLine[];
  siteId: Id | null;
  /** The current day by the device's clock, not by the server's. */
  today: Moment;
  /** The indexes of the combo's elements that the cart's lines could fill, one for each line and element that match. */
  matched: number[];
};

/** The cart's total at menu prices, each option counted once. `modifiers` are dropped: they are sets, not choices. */
function listedTotal({ cart, siteId }: Situation) {
  const priceOf = (line: CartLine) => {
    const product = productOf(line);
    if (!product) return 0;
    const [, ...options] = line;
    const entries = [{ ...product, modifiers: [] }, ...options];
    const surcharges = sumOf(product.surcharges ?? [], ({ price }) => readAmount(price));
    return surcharges + sumOf(entries, (entry) => menuDisplayPrice(entry, siteId, 'upsell-condition') ?? 0);
  };
  return Math.max(0, sumOf(cart, priceOf));
}

// Text that is no number becomes NaN, and each comparison with it is false: the condition doesn't hold.
const whole = (value: unknown) => Number.parseInt(String(value), 10);
const decimal = (value: unknown) => Number.parseFloat(String(value));

function isTriggered({ values, operator, quantity }: UpsellCondition, cart: readonly CartLine[]) {
  if (!values || Array.isArray(values) || !operator) return false;
  const products = cart.flatMap((line) => productOf(line) ?? []);
  const holdsFor = (counts: (product: CartProductEntry) => boolean) =>
    Math.sign(products.filter(counts).length - whole(quantity)) === { '>': 1, '<': -1, '==': 0 }[operator];
  return (
    (values.categories ?? []).some((id) => holdsFor(({ category_id }) => sameId(category_id, id))) ||
    (values.products ?? []).some((id) => holdsFor((product) => sameId(product.id, id) || sameId(product.group_id, id)))
  );
}

function holds(condition: UpsellCondition, situation: Situation): boolean {
  const { value, values } = condition;
  const { cart, today, matched } = situation;
  switch (condition.type) {
    case 'required_elements':
      return Array.isArray(values) && values.every((position) => hasId(matched, position));
    case 'minimum_elements':
      return matched.length >= whole(value);
    case 'maximum_elements':
      return matched.length <= whole(value);
    case 'days':
      return Array.isArray(value) && isNamed(value, weekdayKey(today));
    case 'dates':
      return Array.isArray(value) && isNamed(value, dateKey(today));
    case 'minimum_price':
      return listedTotal(situation) >= decimal(value);
    case 'maximum_price':
      return listedTotal(situation) <= decimal(value);
    case 'trigger':
      return isTriggered(condition, cart);
    default:
      return false;
  }
}

export const conditionsHold = (conditions: readonly UpsellCondition[] | undefined, situation: Situation) =>
  (conditions ?? []).every((condition) => holds(condition, situation));
