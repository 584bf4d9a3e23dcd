import { type Dish, defaultOf, dishAt, kindOf, type ShownSet } from '@/core/customise/dish';
import { plainText } from '@/core/model/character-references';
import { findById, hasId, type Id, sameId } from '@/core/model/id';
import {
  type Category,
  isAvailableAt,
  isSoldOutAt,
  isVariation,
  type OptionItem,
  type OptionSet,
  type Product,
  siteEntry,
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
  /** Only what is sold for this order type. */
  orderTypeId?: Id;
  /** Also match a product whose id has changed since, by the record's `original_id`. */
  byOriginalId?: boolean;
  /** Match an option only in the set that it was chosen in. Left out, any set that offers it will do. */
  inOwnSet?: boolean;
};

export type OptionMatch = {
  record: OrderModifierRecord;
  /** Missing where the option can't be had any more. */
  offer?: { set: OptionSet; item: OptionItem };
  /** What was chosen under it, such as the dough of a pizza in a feast. */
  nested: OptionMatch[];
};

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

/** The record of a nested option may have no id. */
const isOf = (record: OrderModifierRecord) => (item: OptionItem) =>
  (record.id ?? null) === null ? plainText(item.name) === plainText(record.name) : sameId(item.id, record.id);

function matchOption(record: OrderModifierRecord, sets: readonly OptionSet[], dish: Dish | undefined): OptionMatch {
  const own = findById(sets, record.modifier_list_id);
  const set = [...(own ? [own] : []), ...sets].find(({ items }) => items.some(isOf(record)));
  const item = set?.items.find(isOf(record));
  // A removed ingredient needn't be in stock.
  const canBeHad = record.quantity < 0 || !isSoldOutAt(item, dish?.siteId);
  const opened = dish?.nested.filter(({ id }) => hasId(item?.modifiers, id)) ?? [];
  return {
    record,
    offer: set && item && canBeHad ? { set, item } : undefined,
    nested: (record.modifiers ?? []).map((nested) => matchOption(nested, opened, dish)),
  };
}

/** Of a product that several categories list, the first record is used, even if only a later one is on offer here. */
function findProduct(isIt: (product: Product) => boolean, { menu, site }: Search) {
  const listed = menu.flatMap((category) =>
    (category.products ?? []).filter(isIt).map((product) => ({ category, product })),
  );
  const isOnOffer = listed.some(({ product }) => isAvailableAt(product, site.id) && !isSoldOutAt(product, site.id));
  return isOnOffer ? listed[0] : undefined;
}

/** Whether a dish can't be made without an answer to the set. */
const isRequired = (set: ShownSet) =>
  set.min_selected_modifiers > 0 || (set.swap_modifiers === true && kindOf(set) === 'single');

/** Options that can't be had any more and that nothing may silently replace, such as oat milk or a meal's drink. */
export const missingOptions = ({ dish, options }: Pick<DishMatch, 'dish' | 'options'>): OptionMatch[] =>
  options.flatMap((option) => {
    const set = findById(dish?.sets, option.record.modifier_list_id);
    if (!option.offer) return option.record.quantity > 0 && set && isRequired(set) ? option : [];
    return option.nested.filter(({ offer }) => !offer);
  });

function matchDish(record: DishMatch['record'], search: Search): DishMatch {
  const { menu, site, orderTypeId, inOwnSet } = search;
  const formerId = search.byOriginalId && 'original_id' in record ? record.original_id : undefined;
  const { category, product } = findProduct(({ id }) => sameId(id, record.product_id) || id === formerId, search) ?? {};
  const dish = product && dishAt(product, site.id);
  const variation = findById(dish?.variations, record.variation_id);
  const options = (record.modifiers ?? []).map((option) => {
    const sets = dish?.nested ?? [];
    return matchOption(option, inOwnSet ? sets.filter(({ id }) => sameId(id, option.modifier_list_id)) : sets, dish);
  });
  // The product's own category decides its hours, as in checkout: a coffee that breakfast lists too is sold all day.
  const own = product && (findById(menu, product.category_id) ?? category);
  const suitsOrder = [own, product, variation].every(
    (each) => orderTypeId === undefined || siteEntry(each, site.id)?.order_types?.[orderTypeId] !== false,
  );
  const isServed = own !== undefined && (search.served?.(own) ?? true) && suitsOrder;
  const isOnOffer = variation !== undefined && !isSoldOutAt(variation, site.id);
  const isValid = isServed && isOnOffer && missingOptions({ dish, options }).length === 0;
  return { record, category, dish, variation, options, isValid };
}

/** Whether a set must have left an option in the record. A default that the dish includes isn't recorded. */
const needsRecord = (set: ShownSet) => set.min_selected_modifiers > 0 && !(set.swap_modifiers && defaultOf(set));

function matchWhole(record: OrderItemRecord, search: Search): ItemMatch {
  const match = matchDish(record, search);
  const isUnanswered =
    Boolean(record.modifiers) && match.dish?.sets.some(needsRecord) && !match.options.some(({ offer }) => offer);
  const isOffered = isAvailableAt(match.category, search.site.id) && record.promotional_product !== true;
  return { ...match, record, isValid: match.isValid && isOffered && !isUnanswered };
}

function matchHalf(record: OrderSideRecord, search: Search): DishMatch {
  const match = matchDish(record, { ...search, byOriginalId: false });
  const { category_id, subcategories, exclude_variations } = search.site.half_half ?? {};
  const product = match.dish?.product;
  const fits =
    sameId(product?.category_id, category_id) &&
    (!subcategories?.length || subcategories.some((tag) => hasId(product?.tags, tag))) &&
    !exclude_variations?.some((id) => isVariation(record.variation_id, id));
  return { ...match, isValid: match.isValid && fits };
}

/** Looks an item of a past order up in today's menu, and says whether it can be ordered again. */
export function matchItem(record: OrderItemRecord, search: Search): ItemMatch {
  if (!record.sides) return matchWhole(record, search);
  const halves = record.sides.map((side) => matchHalf(side, search));
  const isWhole = halves.length === 2 && halves.every(({ isValid }) => isValid);
  return { record, options: [], halves, isValid: isWhole && search.site.half_half?.enabled === true };
}
