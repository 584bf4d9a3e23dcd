import { cartEntryPrice } from '@/core/cart/entry-price';
import { keepsItsPrice } from '@/core/cart/half-half-price';
import { unbindAll } from '@/core/cart/stamps';
import {
  type CartLine,
  type CartModifierEntry,
  halfHalfOf,
  isDealLine,
  isItemLine,
  productOf,
} from '@/core/model/cart';
import { pointsOf } from '@/core/model/customer';
import { findById, type Id } from '@/core/model/id';
import { type Category, isAvailableAt, isSoldOutAt, type Product, siteEntry } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import { isClaimed, isOn, termsAt } from '@/core/model/promotion';
import { withCurrentPrices } from '@/core/promotions/current-prices';
import { isConverted, unconverted } from '@/core/promotions/promotional-product';
import { promotionOf } from './deals/promotions-in-cart';
import type { OrderContext } from './order-context';

type Priced = Parameters<typeof siteEntry>[0];

const indexes = new WeakMap<Category[], Map<string, Product>>();

/** Of a product that stands in several categories, the last record counts. */
function menuProduct(menu: Category[], id: Id) {
  const index =
    indexes.get(menu) ?? new Map(menu.flatMap(({ products }) => products ?? []).map((each) => [String(each.id), each]));
  indexes.set(menu, index);
  return index.get(String(id));
}

function suitsOrderType(line: CartLine, { site, menu, orderType }: OrderContext) {
  const product = productOf(line);
  const records = product ? [product, findById(menu, product.category_id)] : [];
  return records.every((record) => siteEntry(record, site.id)?.order_types?.[orderType.id] !== false);
}

/** Whether the site still offers a size, or an option on that size, at the price that the cart's copy has. */
function isOfferedAsHeld(offered: Priced, held: Priced, siteId: Id, selectedVariation?: Id) {
  const price = (record: Priced) => cartEntryPrice({ ...record, selectedVariation }, siteId, 'dish-option');
  return siteEntry(held, siteId) !== undefined && isAvailableAt(offered, siteId) && price(offered) === price(held);
}

function matchesMenu(line: CartLine, context: OrderContext): boolean {
  const { site, menu } = context;
  const halfHalf = halfHalfOf(line);
  if (halfHalf) {
    const listed = halfHalf.halves.filter((half) => menuProduct(menu, productOf(half)?.id ?? ''));
    return keepsItsPrice(halfHalf, site.id) && listed.every((half) => matchesMenu(half, context));
  }

  const held = productOf(line);
  if (!held) return true;
  const product = menuProduct(menu, held.id);
  if (!product || !siteEntry(held, site.id) || !isAvailableAt(product, site.id) || isSoldOutAt(product, site.id)) {
    return false;
  }
  const chosen = ({ variations }: Product) => variations?.find(({ id }) => id === held.selectedVariation);
  const isOptionOffered = (option: CartModifierEntry) => {
    const set = findById(product.modifiers, option.option_set_id);
    const item = findById(set?.items, option.id);
    return isAvailableAt(set, site.id) && isOfferedAsHeld(item, option, site.id, held.selectedVariation);
  };
  const [, ...options] = line;
  return isOfferedAsHeld(chosen(product), chosen(held), site.id) && options.every(isOptionOffered);
}

function promotionHolds(line: CartLine, context: OrderContext) {
  if (!isItemLine(line) || (line[0].promotion_id ?? null) === null) return true;
  const promotion = promotionOf(line, context);
  if (promotion?.type !== 'promotional_product') return promotion !== undefined;
  const isForCustomers = isOn(promotion.single_use) && !context.user;
  return isOn(termsAt(promotion, context.site.id)?.available) && !isForCustomers && !isClaimed(promotion);
}

const hasPoints = (line: CartLine, { user }: OrderContext) =>
  readAmount(productOf(line)?.loyaltyPointsUsed) <= pointsOf(user);

/** Whether a line can be ordered as it is: by order type, menu, promotion and points. */
export const isOrderable = (line: CartLine, context: OrderContext) =>
  [suitsOrderType, matchesMenu, promotionHolds, hasPoints].every((holds) => holds(line, context));

/**
 * The cart without what can't be ordered any more; `removed` says that the customer must be told. Their own items
 * outlive the promotion that covered them, and cost their own price again.
 */
export function orderableLines(
  cart: readonly CartLine[],
  context: OrderContext,
): { cart: CartLine[]; removed: boolean } {
  const isGone = (line: CartLine) => isDealLine(line) && !promotionOf(line, context);
  const lines = unbindAll(cart, isGone)
    .map((line) => (isConverted(line) && !promotionHolds(line, context) ? unconverted(line) : line))
    .map((line) => withCurrentPrices(line, context));
  const staying = lines.filter((line) => isOrderable(line, context));
  return { cart: staying, removed: staying.length < lines.length };
}
