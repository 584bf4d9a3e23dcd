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

/** Where and how the items of a past order are looked for. */
export type Search = {
  menu: readonly Category[];
  site: Site;
  /** Whether a category is sold at the order's time; every one is, unless given. */
  served?: (category: Category) => boolean;
  /** A product that has had a new id since counts too. */
  byOriginalId?: boolean;
  /** An option counts only in the set that it was chosen in, not in the first that offers it. */
  inOwnSet?: boolean;
};

export type FoundOption = { record: OrderModifierRecord; offer?: { set: ShownSet; item: OptionItem } };

/** A dish or a half of a past order, with what the site still offers of it. */
export type FoundDish = {
  record: OrderItemRecord | OrderSideRecord;
  category?: Category;
  dish?: Dish;
  variation?: Variation;
  options: FoundOption[];
  isValid: boolean;
};

export type Found = FoundDish & { record: OrderItemRecord; halves?: FoundDish[] };

function findOption(record: OrderModifierRecord, dish: Dish | undefined, { inOwnSet }: Search): FoundOption {
  for (const set of dish?.nested ?? []) {
    const item = (!inOwnSet || sameId(set.id, record.modifier_list_id)) && findById(set.items, record.id);
    if (item) return { record, offer: { set, item } };
  }
  return { record };
}

/** The first category that lists a product decides, though it may be a later one that has it at the site. */
function findProduct(isIt: (product: Product) => boolean, { menu, site }: Search) {
  const listed = menu.flatMap((category) =>
    (category.products ?? []).filter(isIt).map((product) => ({ category, product })),
  );
  return listed.some(({ product }) => isAvailableAt(product, site.id)) ? listed[0] : undefined;
}

/** The options that took the place of a default, such as another milk, and can't be had any more. */
export const lostSwaps = ({ dish, options }: Pick<FoundDish, 'dish' | 'options'>) =>
  options.filter(({ record, offer }) => {
    const set = findById(dish?.sets, record.modifier_list_id);
    return !offer && record.quantity > 0 && set?.swap_modifiers && kindOf(set) === 'single';
  });

function findDish(record: FoundDish['record'], search: Search): FoundDish {
  const formerId = search.byOriginalId && 'original_id' in record ? record.original_id : undefined;
  const { category, product } = findProduct(({ id }) => sameId(id, record.product_id) || id === formerId, search) ?? {};
  const dish = product && dishAt(product, search.site.id);
  const variation = findById(dish?.variations, record.variation_id);
  const options = (record.modifiers ?? []).map((option) => findOption(option, dish, search));
  // A coffee that the breakfast menu lists too is sold all day, as in checkout.
  const own = product && (findById(search.menu, product.category_id) ?? category);
  const isServed = own !== undefined && (search.served?.(own) ?? true);
  const isValid = isServed && variation !== undefined && lostSwaps({ dish, options }).length === 0;
  return { record, category, dish, variation, options, isValid };
}

/** An included default leaves no record, and so its set needs none. */
const needsRecord = (set: ShownSet) => set.min_selected_modifiers > 0 && !(set.swap_modifiers && defaultOf(set));

function findWhole(record: OrderItemRecord, search: Search): Found {
  const found = findDish(record, search);
  const isUnanswered =
    Boolean(record.modifiers) && found.dish?.sets.some(needsRecord) && !found.options.some(({ offer }) => offer);
  const isOffered = isAvailableAt(found.category, search.site.id) && record.promotional_product !== true;
  return { ...found, record, isValid: found.isValid && isOffered && !isUnanswered };
}

function findHalf(record: OrderSideRecord, search: Search): FoundDish {
  const found = findDish(record, { ...search, byOriginalId: false });
  const { category_id, subcategories, exclude_variations } = search.site.half_half ?? {};
  const product = found.dish?.product;
  const fits =
    sameId(product?.category_id, category_id) &&
    (!subcategories?.length || subcategories.some((tag) => hasId(product?.tags, tag))) &&
    !exclude_variations?.some((id) => isVariation(record.variation_id, id));
  return { ...found, isValid: found.isValid && fits };
}

/** What the menu has of an item of a past order, and whether it can be ordered again. */
export function find(record: OrderItemRecord, search: Search): Found {
  if (!record.sides) return findWhole(record, search);
  const halves = record.sides.map((side) => findHalf(side, search));
  const isWhole = halves.length === 2 && halves.every(({ isValid }) => isValid);
  return { record, options: [], halves, isValid: isWhole && search.site.half_half?.enabled === true };
}
