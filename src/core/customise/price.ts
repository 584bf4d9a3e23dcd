import { cartEntryPrice } from '@/core/cart/entry-price';
import type { CartModifierEntry } from '@/core/model/cart';
import { type OptionItem, siteEntry, type Variation } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import { type Choice, type Dish, isNested, kindOf } from './dish';
import { isRemoval, type Options } from './options';

/** What the line will be sold under. */
export type Terms = {
  /** In place of the dish's price. */
  promotionPrice?: number;
  /** In place of the dish's price where a combo includes it; 0 for none. */
  surcharge?: number;
  optionsFree?: boolean;
  /** The site lets what is taken away pay for what is added. */
  swapping?: boolean;
  /** One half of a half & half, in which no added option is included. */
  half?: boolean;
};

/** What of its prices a dish costs. */
export const shareOf = ({ half }: Terms) => (half ? 0.5 : 1);

export const variationPrice = (dish: Dish, variation: Variation | undefined) =>
  readAmount(siteEntry(variation, dish.siteId)?.price);

/** One unit of an option, which may cost more on one variation than on another. */
export const optionPrice = (dish: Dish, variation: Variation | undefined, option: OptionItem) =>
  cartEntryPrice({ ...option, selectedVariation: variation?.id }, dish.siteId, 'dish-option');

/** The dish without its options. */
const basePrice = (dish: Dish, variation: Variation | undefined, terms: Terms) =>
  terms.promotionPrice ?? terms.surcharge ?? variationPrice(dish, variation);

/** Leaving out one of several included options is no swap: nothing takes its place. */
function earnsCredit(dish: Dish, removal: CartModifierEntry) {
  const set = (isNested(removal) ? dish.nested : dish.sets).find(({ id }) => id === removal.option_set_id);
  return !set || kindOf(set) !== 'multiple';
}

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

/**
 * The price of one unit, not rounded, and the options with the marks by which the cart comes to the same price:
 * `included` on the first added ones that the dish includes, `swapPrice` on the removals that earn a credit.
 */
export function priceDish(
  dish: Dish,
  { variation, options }: Choice,
  terms: Terms,
): { total: number; options: Options } {
  const price = (entry: CartModifierEntry) => optionPrice(dish, variation, entry);
  const added = options.filter((entry) => !isRemoval(entry) && !entry.includedModifier);
  const places = terms.half ? 0 : Math.max(0, dish.product.included_ingredients ?? 0);
  const included = added.slice(0, places);
  const charged = added.slice(places).map(price);

  let payable = terms.swapping && !terms.optionsFree ? sum(charged.filter((amount) => amount > 0)) : 0;
  const marked = options.map((entry) => {
    const credit = isRemoval(entry) && earnsCredit(dish, entry) ? Math.min(payable, Math.max(0, price(entry))) : 0;
    payable -= credit;
    return { ...entry, included: included.includes(entry) || null, swapPrice: credit > 0 ? -credit : null };
  });

  const credits = sum(marked.map(({ swapPrice }) => swapPrice ?? 0));
  const total = terms.optionsFree ? 0 : basePrice(dish, variation, terms) + sum(charged) + credits;
  return { total, options: marked };
}
