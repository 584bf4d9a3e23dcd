import { type Dish, defaultOf, dishAt, kindOf, type ShownSet } from '@/core/customise/dish';
import { findById, hasId, sameId } from '@/core/model/id';
import {
  type Category,
  isAvailableAt,
  isVariation,
  type OptionItem,
  type Product,
  type Variation,
} from '@/core/model/menu';
import type { OrderItemRecord, OrderModifierRecord, OrderSideRecord } from '@/core/model/order';
import type { Site } from '@/core/model/site';

/** Where the items of a past order are looked for, and what counts as the same. */
export type Search = {
  menu: readonly Category[];
  site: Site;
  /** Whether a category is sold at the time of the new order. Left out, every category is. */
  served?: (category: Category) => boolean;
  /** Also match a product whose id has changed since, by the record's `original_id`. */
  byOriginalId?: boolean;
  /** Match an option only in the set that it was chosen in. Left out, the first set that offers it is taken. */
  inOwnSet?: boolean;
};

export type OptionMatch = { record: OrderModifierRecord; offer?: { set: ShownSet; item: OptionItem } };

/** A dish of a past order, or one half of a half & half, with what today's menu has of it. */
export type DishMatch = {
  record: OrderItemRecord | OrderSideRecord;
  category?: Category;
  dish?: Dish;
  variation?: Variation;
  options: OptionMatch[];
  isValid: boolean;
};

export type ItemMatch = DishMatch & { record: OrderItemRecord; halves?: DishMatch[] };

function findOption(record: OrderModifierRecord, dish: Dish | undefined, { inOwnSet }: Search): OptionMatch {
  for (const set of dish?.nested ?? []) {
    const item = (!inOwnSet || sameId(set.id, record.modifier_list_id)) && findById(set.items, record.id);
    if (item) return { record, offer: { set, item } };
  }
  return { record };
}

/** Of a product that several categories list, the first record is used, even if only a later one is on offer here. */
function findProduct(isIt: (product: Product) => boolean, { menu, site }: Search) {
  const listed = menu.flatMap((category) =>
    (category.products ?? []).filter(isIt).map((product) => ({ category, product })),
  );
  return listed.some(({ product }) => isAvailableAt(product, site.id)) ? listed[0] : undefined;
}

/** Options that replaced a default (oat milk for cow's milk) and are no longer available. */
export const lostSwaps = ({ dish, options }: Pick<DishMatch, 'dish' | 'options'>) =>
  options.filter(({ record, offer }) => {
    const set = findById(dish?.sets, record.modifier_list_id);
    return !offer && record.quantity > 0 && set?.swap_modifiers && kindOf(set) === 'single';
  });

function findDish(record: DishMatch['record'], search: Search): DishMatch {
  const formerId = search.byOriginalId && 'original_id' in record ? record.original_id : undefined;
  const { category, product } = findProduct(({ id }) => sameId(id, record.product_id) || id === formerId, search) ?? {};
  const dish = product && dishAt(product, search.site.id);
  const variation = findById(dish?.variations, record.variation_id);
  const options = (record.modifiers ?? []).map((option) => findOption(option, dish, search));
  // The product's own category decides its hours, as in checkout: a coffee that breakfast lists too is sold all day.
  const own = product && (findById(search.menu, product.category_id) ?? category);
  const isServed = own !== undefined && (search.served?.(own) ?? true);
  const isValid = isServed && variation !== undefined && lostSwaps({ dish, options }).length === 0;
  return { record, category, dish, variation, options, isValid };
}

/** Whether a set must have left an option in the record. A default that the dish includes isn't recorded. */
const needsRecord = (set: ShownSet) => set.min_selected_modifiers > 0 && !(set.swap_modifiers && defaultOf(set));

function findWhole(record: OrderItemRecord, search: Search): ItemMatch {
  const found = findDish(record, search);
  const isUnanswered =
    Boolean(record.modifiers) && found.dish?.sets.some(needsRecord) && !found.options.some(({ offer }) => offer);
  const isOffered = isAvailableAt(found.category, search.site.id) && record.promotional_product !== true;
  return { ...found, record, isValid: found.isValid && isOffered && !isUnanswered };
}

function findHalf(record: OrderSideRecord, search: Search): DishMatch {
  const found = findDish(record, { ...search, byOriginalId: false });
  const { category_id, subcategories, exclude_variations } = search.site.half_half ?? {};
  const product = found.dish?.product;
  const fits =
    sameId(product?.category_id, category_id) &&
    (!subcategories?.length || subcategories.some((tag) => hasId(product?.tags, tag))) &&
    !exclude_variations?.some((id) => isVariation(record.variation_id, id));
  return { ...found, isValid: found.isValid && fits };
}

/** Looks an item of a past order up in today's menu, and says whether it can be ordered again. */
export function matchItem(record: OrderItemRecord, search: Search): ItemMatch {
  if (!record.sides) return findWhole(record, search);
  const halves = record.sides.map((side) => findHalf(side, search));
  const isWhole = halves.length === 2 && halves.every(({ isValid }) => isValid);
  return { record, options: [], halves, isValid: isWhole && search.site.half_half?.enabled === true };
}
