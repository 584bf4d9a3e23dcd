import type { CartLine, CartModifierEntry, CartProductEntry } from '@/core/model/cart';
import { readAmount } from '@/core/model/money';
import type { OfferTerms } from '@/core/model/promotion';
import type { Site } from '@/core/model/site';
import type { Choice, Dish } from './dish';
import { isUnder } from './options';
import { priceDish, type Terms } from './price';

/** What a line's first entry holds beside the product and the choice. */
export type Marks = Partial<CartProductEntry>;

const isSet = <T>(value: T | null | undefined): value is T => value !== null && value !== undefined;

/** What an offer leaves on the line. A price in points goes before one in money. */
export function offerMarks(offer: OfferTerms): Marks {
  const { upsell_id, promotion_id, charge_for_modifiers, loyaltyPointsUsed, promotion_price } = offer;
  return {
    ...(isSet(upsell_id) && { upsell_id }),
    ...(isSet(promotion_id) && { promotion_id }),
    ...(isSet(charge_for_modifiers) && { charge_for_modifiers }),
    ...((loyaltyPointsUsed ?? 0) > 0
      ? { loyaltyPointsUsed, charge: false }
      : isSet(promotion_price) && { promotion_price, ...(readAmount(promotion_price) === 0 && { charge: false }) }),
  };
}

/**
 * What an edited line keeps of the one that was opened. What a deal or a punch card gave it goes: the order's rules
 * give it again where they still cover the line.
 */
export const keptMarks = (opened: CartProductEntry): Marks => ({
  ...offerMarks({
    ...opened,
    ...(isSet(opened.combo_element_index) && { promotion_id: undefined }),
    ...(isSet(opened.loyalty_id) && { charge_for_modifiers: undefined }),
  }),
  ...(opened.type === 'promotional_product' && { type: opened.type }),
  ...(opened.converted && { converted: opened.converted }),
});

/** The terms of a line with these marks at a site. */
export const termsOf = (marks: Marks, site: Site | undefined): Terms => ({
  promotionPrice:
    marks.charge === false ? 0 : isSet(marks.promotion_price) ? readAmount(marks.promotion_price) : undefined,
  optionsFree: marks.charge_for_modifiers === false,
  swapping: site?.ingredient_swapping === true,
});

/** The options as the cart holds them. An included default is in it only to carry the choices under it. */
function writtenOptions(dish: Dish, choice: Choice, terms: Terms): CartModifierEntry[] {
  const { options } = priceDish(dish, choice, terms);
  return options
    .filter((entry) => !entry.includedModifier || options.some(isUnder(entry)))
    .map((entry) => ({
      ...entry,
      ...((terms.optionsFree || entry.included || entry.includedModifier) && { charge: false }),
      // A half is priced without a look at `charge`.
      ...(terms.half && entry.includedModifier && { swapPrice: 0 }),
      selectedVariation: choice.variation?.id,
    }));
}

/** One unit of the dish as it was chosen. */
export const lineOf = (dish: Dish, choice: Choice, terms: Terms, marks: Marks = {}): CartLine => [
  {
    ...dish.product,
    modifiers: [],
    categoryID: dish.product.category_id,
    selectedVariation: choice.variation?.id,
    quantity: 1,
    notes: choice.notes?.trim() || null,
    ...marks,
  },
  ...writtenOptions(dish, choice, terms),
];
