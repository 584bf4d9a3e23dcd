import type { Id } from '@/core/model/id';
import {
  chosenVariations,
  isAvailableAt,
  type MenuSiteEntry,
  type OptionItem,
  type OptionSet,
  siteEntry,
  type Variation,
} from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import { isExactlyTrue } from '@/core/theme';

/** A menu product, or an entry of a cart line. */
export type DisplayedRecord = {
  sites?: MenuSiteEntry[] | null;
  variations?: Variation[] | null;
  /** Option sets; an option of the cart has only their ids. */
  modifiers?: (OptionSet | Id)[] | null;
};

export type PricePlace = 'category-block' | 'group-member' | 'group-row' | 'product-items' | 'upsell-condition';

type PlaceRules = {
  /** Counts only the variations that are available at the site. */
  onOffer?: boolean;
  /** Shows the price of a required option set's default, where it has one: for some products that set is the size. */
  requiredChoice?: boolean;
  /** Adds the options that are selected by default, where the theme asks for it. */
  withDefaults?: boolean;
};

const placeRules: Record<PricePlace, PlaceRules> = {
  'category-block': { onOffer: true, requiredChoice: true, withDefaults: true },
  'group-member': { onOffer: true },
  'group-row': {},
  'product-items': { withDefaults: true },
  'upsell-condition': { requiredChoice: true },
};

type Sited = { sites?: MenuSiteEntry[] | null };

const sitePrice = (record: Sited | undefined, siteId: Id | null): number | null => {
  const price = siteEntry(record, siteId)?.price;
  return price === undefined || price === null ? null : readAmount(price);
};

const optionSets = (record: DisplayedRecord) =>
  (record.modifiers ?? []).filter((set): set is OptionSet => typeof set === 'object');

const defaultOption = ({ items }: OptionSet) => items.find((item) => item.on_by_default);

function requiredChoice(record: DisplayedRecord): OptionItem | undefined {
  const set = optionSets(record).find((set) => set.min_selected_modifiers > 0 && defaultOption(set));
  return set && defaultOption(set);
}

/** The price of the options that are selected by default. Ingredient lists are part of the product's own price. */
const defaultsPrice = (record: DisplayedRecord, siteId: Id | null) =>
  optionSets(record)
    .filter((set) => set.ingredient_list !== true)
    .flatMap((set) => set.items.filter((item) => item.on_by_default))
    .reduce((sum, item) => sum + Math.max(0, sitePrice(item, siteId) ?? 0), 0);

export const defaultVariation = (variations: readonly Variation[]) =>
  variations.find((variation) => variation.on_by_default) ?? variations[0];

/** The one price that a product shows in a list, or null where it has none. */
export function menuDisplayPrice(
  product: DisplayedRecord,
  siteId: Id | null,
  place: PricePlace,
  choice: { includes?: Id[] | null; excludes?: Id[] | null } = {},
): number | null {
  const rules = placeRules[place];
  if (place === 'product-items' && isExactlyTrue('hide_product_item_price')) return null;

  const variations = product.variations ?? [];
  const onOffer = defaultVariation(variations.filter((variation) => isAvailableAt(variation, siteId)));
  if (rules.withDefaults && isExactlyTrue('category,product_price_plus_modifiers')) {
    const price = sitePrice(onOffer, siteId);
    return price === null ? null : price + defaultsPrice(product, siteId);
  }

  if (rules.onOffer && variations.length > 0 && !onOffer) return null;
  const source = rules.onOffer ? onOffer : defaultVariation(chosenVariations(variations, choice));
  const required = rules.requiredChoice ? sitePrice(requiredChoice(product), siteId) : null;
  return required !== null && required > 0 ? required : sitePrice(source ?? product, siteId);
}
