import { defaultVariation } from '@/core/cart/display-price';
import { halfHalfPrice } from '@/core/cart/half-half-price';
import type { CartLine, CartProductEntry, HalfHalfEntry } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import { findById, hasId } from '@/core/model/id';
import {
  type Category,
  chosenVariations,
  isAvailableAt,
  isGroup,
  isSoldOutAt,
  type Product,
  type Variation,
} from '@/core/model/menu';
import type { Site } from '@/core/model/site';
import { dishAt, onMenu, type VariationLimits, variationsAt } from './dish';
import { reopenedOptions } from './first-options';
import { lineOf, termsOf } from './line';
import { needsChoice } from './options';

/** What a half & half can be made of at a site. Products share a base by the name of a variation. */
export type HalfHalfRange = {
  site: Site;
  limits: VariationLimits;
  bases: Variation[];
  products: Product[];
  /** The tags that narrowed the products. */
  subcategories: string[] | null | undefined;
};

type Terms = Pick<HalfHalfRange, 'site' | 'limits'>;

const variationOn = (base: Variation, product: Product, { site, limits }: Terms) =>
  variationsAt(product, site.id, limits).find(({ name }) => name === base.name);

/** A half that stands on the base already stays there when it sells out. */
function canStandOn(base: Variation, product: Product, terms: Terms, half?: CartLine) {
  const variation = variationOn(base, product, terms);
  const isHeld = half && variationOf(half)?.name === base.name;
  return variation && (isHeld || ![product, variation].some((each) => isSoldOutAt(each, terms.site.id)));
}

export function halfHalfRange(
  offered: readonly Product[],
  site: Site,
  { subcategories, ...limits }: VariationLimits & { subcategories?: string[] | null } = {},
  halves: readonly CartLine[] = [],
): HalfHalfRange {
  const dishes = offered.filter((product) => !isGroup(product));
  const candidates = dishes.filter(
    (product) =>
      isAvailableAt(product, site.id) &&
      variationsAt(product, site.id).length > 0 &&
      !hasId(limits.excludes, product.id) &&
      !product.group_exclusive,
  );
  const tags = site.half_half?.subcategories?.length ? site.half_half.subcategories : subcategories;
  const carried = tags?.filter((tag) => candidates.some((product) => product.tags?.includes(tag)));
  const products = tags?.length
    ? candidates.filter((product) => carried?.some((tag) => product.tags?.includes(tag)))
    : candidates;
  const held = halves[0] && variationOf(halves[0]);
  const terms = { site, limits };
  const basesAmong = (sizes: readonly Variation[]) => {
    const allowed = chosenVariations(sizes, { excludes: site.half_half?.exclude_variations });
    return chosenVariations(allowed, limits).filter((base) =>
      products.some((product) => canStandOn(base, product, terms, halves[0])),
    );
  };
  // The first dish with a size on offer gives the bases, also where it can't be a half itself.
  const sizes = dishes.find(({ variations = [] }) => basesAmong(variations).length > 0)?.variations ?? [];
  const all = held && !sizes.some(({ name }) => name === held.name) ? [held, ...sizes] : sizes;
  return { ...terms, bases: basesAmong(all), products, subcategories: carried ?? tags };
}

/** What either side can be on this base. */
export const productsOn = (range: HalfHalfRange, base: Variation | undefined) =>
  base ? range.products.filter((product) => canStandOn(base, product, range)) : [];

export const halfProduct = ([main]: CartLine) => main as CartProductEntry;

const variationOf = (half: CartLine) => findById(halfProduct(half).variations, halfProduct(half).selectedVariation);

/** The base that halves stand on, while it is on offer; else the usual one. */
export const firstBase = ({ bases }: HalfHalfRange, [first]: readonly CartLine[]): Variation | undefined =>
  bases.find(({ name }) => first && name === variationOf(first)?.name) ?? defaultVariation(bases);

/** The halves on a base, their options marked anew for its prices. One that can't be had on it is left out. */
export const halvesOn = (
  range: HalfHalfRange,
  base: Variation | undefined,
  halves: readonly CartLine[],
  menu: readonly Category[],
): CartLine[] =>
  halves.flatMap((half) => {
    const { id, notes, imageUri } = halfProduct(half);
    const product = onMenu(menu, id)?.product;
    const variation = base && product && isAvailableAt(product, range.site.id) && variationOn(base, product, range);
    if (!variation || !canStandOn(base, product, range, half)) return [];
    const dish = dishAt(product, range.site.id);
    const options = reopenedOptions(dish, half);
    if (dish.sets.some(needsChoice(options))) return [];
    const terms = { ...termsOf({}, range.site), half: true };
    return [lineOf(dish, { variation, options, notes }, terms, { imageUri })];
  });

/** The cart's entry for two halves. */
export function halfHalfEntry(
  { site, products, subcategories }: Pick<HalfHalfRange, 'site' | 'products' | 'subcategories'>,
  halves: [CartLine, CartLine],
): HalfHalfEntry {
  const { image, surcharge } = site.half_half ?? {};
  return {
    image: image || '',
    name: `Half Half - ${variationOf(halves[0])?.name}`,
    ...halfHalfPrice(halves, site.id),
    quantity: 1,
    subcategories,
    products: JSON.stringify(products),
    halfHalf: true,
    variations: [],
    selectedVariation: 0,
    halves,
    ...(surcharge && { surcharges: [{ id: surcharge.id, name: surcharge.name, price: surcharge.price }] }),
  };
}

/** A half's options in a few words: "+2 Cheese, No Onion". */
export function modifiersText([, ...options]: CartLine): string {
  const counted = new Map<number, { name: string; quantity: number }>();
  for (const { id, name, quantity } of options) {
    counted.set(id, { name: plainText(name), quantity: (counted.get(id)?.quantity ?? 0) + quantity });
  }
  return [...counted.values()]
    .map(({ name, quantity }) => (quantity < 0 ? `No ${name}` : `+${quantity} ${name}`))
    .join(', ');
}
