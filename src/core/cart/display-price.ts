import type { Id } from '@/core/model/id';
import {
  chosenVariations,
  isAvailableAt,
  type MenuSiteEntry,
  type OptionItem,
  type OptionSet,
  type Product,
  siteEntry,
  type Variation,
} from '@/core/model/menu';
import { readAmount, sumOf } from '@/core/model/money';
import { isExactlyTrue } from '@/core/theme';
import { cartEntryPrice } from './entry-price';

/** A menu product, or an entry of a cart line. */
export type DisplayedRecord = {
  sites?: MenuSiteEntry[] | null;
  variations?: Variation[] | null;
  /** Option sets; an option of the cart has only their ids. */
  modifiers?: (OptionSet | Id)[] | null;
};

export type PricePlace = 'category-block' | 'group-row' | 'product-items' | 'upsell-condition';

type PlaceRules = {
  /** Counts only the variations that are available at the site. */
  onOffer?: boolean;
  /** Adds the options that are selected by default, where the theme asks for it. */
  withDefaults?: boolean;
};

const placeRules: Record<PricePlace, PlaceRules> = {
  'category-block': { onOffer: true, withDefaults: true },
  'group-row': {},
  'product-items': { withDefaults: true },
  'upsell-condition': {},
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

/** How often a counted option can be chosen. Its own limit holds only where the menu says how many the dish has. */
const mostUnits = ({ quantity, max_selected = 0 }: OptionItem) =>
  quantity !== undefined && max_selected > 0 ? Math.max(1, max_selected - quantity) : Infinity;

/** The least that the answers to a set cost which the customer can't leave out. */
function leastAnswers(set: OptionSet, siteId: Id | null, selectedVariation?: Id): number[] {
  const isAsked = isAvailableAt(set, siteId) && !set.parent_items?.length && set.max_selected_modifiers > 0;
  // What the product comes with is in its own price.
  if (!isAsked || set.ingredient_list || (set.swap_modifiers && defaultOption(set))) return [];
  const isCounted = set.selection_type?.toLowerCase() === 'quantity';
  let missing = Math.max(0, Math.min(set.min_selected_modifiers, set.max_selected_modifiers));
  return set.items
    .filter((item) => isAvailableAt(item, siteId))
    .map((item) => ({ item, price: cartEntryPrice({ ...item, selectedVariation }, siteId, 'dish-option') }))
    .sort((a, b) => a.price - b.price)
    .flatMap(({ item, price }) => {
      const units = Math.min(missing, isCounted ? mostUnits(item) : 1);
      missing -= units;
      return Array.from({ length: units }, () => price);
    });
}

/** The least that somebody can order the product for; null where nobody can. */
export function lowestPrice(product: DisplayedRecord & Pick<Product, 'included_ingredients'>, siteId: Id | null) {
  const priceWith = (variation?: Variation) => {
    const answers = optionSets(product).flatMap((set) => leastAnswers(set, siteId, variation?.id));
    const charged = answers.sort((a, b) => b - a).slice(Math.max(0, product.included_ingredients ?? 0));
    const price = sitePrice(variation ?? product, siteId);
    return price === null ? [] : price + sumOf(charged, (each) => each);
  };
  const prices = product.variations?.length
    ? product.variations.filter((variation) => isAvailableAt(variation, siteId)).flatMap(priceWith)
    : [priceWith()].flat();
  return prices.length > 0 ? Math.min(...prices) : null;
}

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
  const price = sitePrice(source ?? product, siteId);
  // Some products cost nothing themselves: their size is a required choice.
  return price || (sitePrice(requiredChoice(product), siteId) ?? price);
}
