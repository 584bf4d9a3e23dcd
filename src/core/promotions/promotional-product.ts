import { withFreeOptions, withoutStamps } from '@/core/cart/stamps';
import { type CartLine, type CartProductEntry, type ItemLine, productOf } from '@/core/model/cart';
import { type Id, sameId } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import { type Promotion, termsAt } from '@/core/model/promotion';
import { canBeCovered } from './deal-match';

/** The id of the promotion whose product a line is. Undefined for a line that a deal merely covers. */
export function promotedBy(line: CartLine) {
  const product = productOf(line);
  return product && !product.uniqueDealID ? (product.promotion_id ?? undefined) : undefined;
}

export const isProductOf = (promotion: Promotion) => (line: CartLine) => sameId(promotedBy(line), promotion.id);

/** Makes a line the promotion's product, at its current price. */
export function promoted([main, ...options]: CartLine, promotion: Promotion, siteId: Id | null): CartLine {
  const { id, charge_for_modifiers } = promotion;
  const price = termsAt(promotion, siteId)?.price ?? 0;
  const entry: CartProductEntry = {
    ...(main as CartProductEntry),
    type: 'promotional_product',
    promotion_id: id,
    promotion_price: price,
    charge: readAmount(price) > 0 || charge_for_modifiers,
    charge_for_modifiers,
  };
  const line: ItemLine = [entry, ...options];
  return charge_for_modifiers ? line : withFreeOptions(line);
}

/** A cart line for a product without any choices: its first variation, no options. */
export const plainLine = (product: Product): CartLine => [
  {
    ...product,
    modifiers: [],
    imageUri: product.image,
    categoryID: product.category_id,
    selectedVariation: product.variations?.[0]?.id,
    quantity: 1,
    notes: '',
  },
];

export const canBeConverted = (line: CartLine) =>
  canBeCovered(line) && promotedBy(line) === undefined && line.every(({ uniqueDealID }) => !uniqueDealID);

/** Makes the customer's own line the promotion's product, so that `unconverted` can restore it. */
export function converted([main, ...options]: CartLine, promotion: Promotion, siteId: Id | null): CartLine {
  const product = main as CartProductEntry;
  return promoted([{ ...product, converted: { type: product.type } }, ...options], promotion, siteId);
}

export const isConverted = (line: CartLine) => Boolean(productOf(line)?.converted);

export function unconverted([main, ...options]: CartLine): CartLine {
  const { converted: before, promotion_price: _, ...product } = main as CartProductEntry;
  if (before?.type === undefined) delete product.type;
  else product.type = before.type;
  return withoutStamps([product, ...options]);
}
