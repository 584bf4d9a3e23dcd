import type { CartModifierEntry } from '@/core/model/cart';
import { findById, type Id } from '@/core/model/id';
import {
  type Category,
  chosenVariations,
  isAvailableAt,
  type OptionSet,
  type Product,
  type Variation,
} from '@/core/model/menu';

/** A set as a sheet shows it. One that an option opened names that option, and the pick that it belongs to. */
export type ShownSet = OptionSet & Pick<CartModifierEntry, 'parent_option_set_id' | 'parent_id' | 'parent_index'>;

/** A product as a site offered it when its sheet was opened. */
export type Dish = {
  product: Product;
  siteId: Id | null;
  variations: Variation[];
  /** Those that the dish itself asks for. */
  sets: ShownSet[];
  /** Every set that an option may open. */
  nested: OptionSet[];
};

/** What the customer has made of a dish. */
export type Choice = {
  /** None where the site offers none: the dish can't be ordered. */
  variation: Variation | undefined;
  /** In the order in which they were chosen, an entry for each unit. */
  options: CartModifierEntry[];
  notes?: string | null;
};

/** The variations that a deal or an upsell lets the customer choose from. */
export type VariationLimits = { includes?: readonly Id[] | null; excludes?: readonly Id[] | null };

const onOffer = <Offered extends Parameters<typeof isAvailableAt>[0]>(
  records: readonly Offered[] | null | undefined,
  siteId: Id | null,
) => (records ?? []).filter((record) => isAvailableAt(record, siteId));

export const variationsAt = (product: Product, siteId: Id | null, limits: VariationLimits = {}) =>
  chosenVariations(onOffer(product.variations, siteId), limits);

export function dishAt(product: Product, siteId: Id | null, limits?: VariationLimits): Dish {
  const sets = onOffer(product.modifiers, siteId).map((set) => ({ ...set, items: onOffer(set.items, siteId) }));
  return {
    product,
    siteId,
    variations: variationsAt(product, siteId, limits),
    sets: sets.filter((set) => !set.parent_items?.length),
    nested: sets,
  };
}

/** The product as the menu holds it now, in the first category that lists it. */
export function onMenu(menu: readonly Category[], id: Id): { product: Product; category: Category } | undefined {
  for (const category of menu) {
    const product = findById(category.products, id);
    if (product) return { product, category };
  }
}

export const isNested = (record: Pick<ShownSet, 'parent_option_set_id'>) =>
  (record.parent_option_set_id ?? null) !== null;

/** The sets that a chosen option opens. Orders know one level of them, so theirs open no more. */
export const setsUnder = (dish: Dish, option: CartModifierEntry): ShownSet[] =>
  isNested(option)
    ? []
    : dish.nested
        .filter((set) => option.modifiers?.includes(set.id))
        .map((set) => ({
          ...set,
          parent_option_set_id: option.option_set_id,
          parent_id: option.id,
          parent_index: option.parent_index ?? null,
        }));

/**
 * How a set is answered: with one option, with several, by counting each, or with picks that each have choices of
 * their own.
 */
export type SetKind = 'single' | 'multiple' | 'quantity' | 'deal';

/** None for a kind that the app doesn't know. */
export function kindOf(set: ShownSet): SetKind | undefined {
  const type = set.selection_type?.toLowerCase();
  if (type === 'single' || (set.min_selected_modifiers === 1 && set.max_selected_modifiers === 1)) return 'single';
  if (type === 'multiple') return 'multiple';
  if (type !== 'quantity') return undefined;
  return !isNested(set) && set.items.some((item) => item.modifiers?.length) ? 'deal' : 'quantity';
}

export const defaultOf = (set: OptionSet) => set.items.find((item) => item.on_by_default);
