import { isOrderable } from '@/core/checkout/orderable-lines';
import { type CartLine, productOf } from '@/core/model/cart';
import { findById, hasId, sameId } from '@/core/model/id';
import { isOn, type Promotion } from '@/core/model/promotion';
import {
  canBeConverted,
  converted,
  isConverted,
  isProductOf,
  plainLine,
  promoted,
} from '@/core/promotions/promotional-product';
import { containsAll } from '@/core/promotions/requirements';
import { type DealContext, type Former, reachesMinimum } from './deal-context';

/** Whether the cart qualifies for a promotional product. The promotion's own products don't count. */
export function earnsProduct(promotion: Promotion, cart: readonly CartLine[], context: DealContext) {
  const others = cart.filter((line) => !isProductOf(promotion)(line));
  return containsAll(promotion, others) && reachesMinimum(promotion, others, context);
}

/** The customer's lines that the promotion can make its own products, in the menu's order. */
function linesToConvert(
  { products, categories, exclude_products }: Promotion,
  cart: CartLine[],
  { menu }: DealContext,
) {
  if (products?.length || !categories?.length) return [];
  const offered = findById(menu, categories[0])?.products ?? [];
  const rank = (line: CartLine) => offered.findIndex(({ id }) => sameId(id, productOf(line)?.id));
  return cart
    .filter((line) => canBeConverted(line) && rank(line) >= 0 && !hasId(exclude_products, productOf(line)?.id))
    .sort((a, b) => rank(a) - rank(b));
}

/** The menu's record of the first product that the promotion names. */
function namedProduct({ products, categories, exclude_products }: Promotion, { menu }: DealContext) {
  const id = products?.[0];
  if (id === undefined || hasId(exclude_products, id)) return undefined;
  const others = menu.filter((category) => !sameId(category.id, categories?.[0]));
  return others.flatMap((category) => findById(category.products, id) ?? []).at(-1);
}

/**
 * Adds an automatic promotional product. Lines that it had before are kept. New ones are the product that it names or,
 * for a promotion on a category, the customer's own items of that category.
 */
export function withAutomaticProduct(own: CartLine[], promotion: Promotion, former: Former[], context: DealContext) {
  if (!earnsProduct(promotion, own, context)) return own;
  const { site, deals } = context;
  const mayAdd = !hasId(deals.justRemoved.promotions, promotion.id);
  const given = (cart: CartLine[]) => cart.filter(isProductOf(promotion));
  const isUsedUp = (cart: CartLine[]) => isOn(promotion.single_use_per_order) && given(cart).length > 0;

  const kept = former
    .filter(({ line }) => !isConverted(line))
    .map(({ line }) => (productOf(line)?.loyaltyPointsUsed ? line : promoted(line, promotion, site.id)))
    .filter((line) => isOrderable(line, context));
  let cart = kept.length > 0 ? [...own, ...kept] : own;

  const convert = (line: CartLine, place: 'where it is' | 'at the end') => {
    const at = cart.indexOf(line);
    if (at < 0 || isUsedUp(cart) || !canBeConverted(line)) return;
    const product = converted(line, promotion, site.id);
    const next = [...cart];
    next.splice(at, 1);
    next.splice(place === 'at the end' ? next.length : at, 0, product);
    if (isOrderable(product, context) && earnsProduct(promotion, next, context)) cart = next;
  };
  const fitting = linesToConvert(promotion, cart, context);
  for (const line of former.flatMap(({ covered }) => covered)) if (fitting.includes(line)) convert(line, 'where it is');
  if (!mayAdd) return cart;
  for (const line of fitting) convert(line, 'at the end');

  const product = namedProduct(promotion, context);
  if (!product || isUsedUp(cart) || hasId(deals.keptOut, promotion.id)) return cart;
  if (given(cart).some((line) => sameId(productOf(line)?.id, product.id))) return cart;
  const line = promoted(plainLine(product), promotion, site.id);
  return isOrderable(line, context) ? [...cart, line] : cart;
}
