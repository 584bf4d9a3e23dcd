import { variationsAt } from '@/core/customise/dish';
import { halfHalfRange } from '@/core/customise/half-half';
import { hasId, type Id, sameId } from '@/core/model/id';
import { isAvailableAt, isGroup, isSoldOutAt, type Product } from '@/core/model/menu';
import { readAmount, sumOf } from '@/core/model/money';
import type { ComboElement, ComboPrice, OfferTerms, Promotion, Upsell } from '@/core/model/promotion';
import { type HalfHalfSettings, siteById } from '@/core/model/site';
import { elementsOf, passes } from '@/core/promotions/deal-match';
import { eachOnce, productsIn, productsNamed, productsOf } from '@/core/promotions/offered-products';
import type { PromotionContext } from '@/core/promotions/promotion-context';

/** The products that an upsell, or one step of a combo, offers. */
export type Candidates = Pick<OfferTerms, 'includes' | 'excludes'> & {
  /** Groups and their members alike. */
  products: Product[];
  comboPrices?: Record<Id, ComboPrice>;
  /** The site's half & half, where it can be made of these products. */
  halfHalf?: { settings: HalfHalfSettings; products: Product[] };
};

/** The products that are available now. Those with a picture come first, then those with a description. */
const toOffer = (products: Product[], siteId: Id | null) =>
  eachOnce(products)
    .filter((product) => isAvailableAt(product, siteId) && !isSoldOutAt(product, siteId))
    .filter((product) => isGroup(product) || variationsAt(product, siteId).length > 0)
    .sort((a, b) => Number(!a.image) - Number(!b.image) || Number(!a.description) - Number(!b.description));

export function upsellCandidates(
  { type, upsell_elements: named }: Upsell,
  { menu, selectedStore }: PromotionContext,
): Candidates {
  if (type !== 'upsell') return { products: [] };
  const products = [...productsIn(menu, named?.categories), ...productsNamed(menu, named?.products)];
  return { products: toOffer(products, selectedStore) };
}

/** The surcharge of a product in this step; undefined if there is none. */
function surchargeOf({ surcharges = [] }: Promotion, step: number, product: Product) {
  const own = surcharges.filter(
    ({ targets, combo_element_index }) => hasId(targets, product.id) && sameId(combo_element_index ?? step, step),
  );
  return own.length > 0 ? sumOf(own, ({ price }) => readAmount(price)) : undefined;
}

function halfHalfOf({ products, includes, excludes }: Candidates, { sites, selectedStore }: PromotionContext) {
  const site = siteById(sites, selectedStore);
  const settings = site?.half_half;
  if (!site || !settings?.enabled || hasId(excludes, 'half_half')) return undefined;
  const halves = products.filter(({ category_id }) => sameId(category_id, settings.category_id));
  return halfHalfRange(halves, site, { includes, excludes }).bases.length > 0
    ? { settings, products: halves }
    : undefined;
}

function stepCandidates(
  promotion: Promotion,
  element: ComboElement,
  step: number,
  context: PromotionContext,
): Candidates {
  const { menu, selectedStore } = context;
  // Only products that `fill` would accept are offered. Options don't count yet: they are chosen later, in the editor.
  const fitting = (product: Product) =>
    variationsAt(product, selectedStore)
      .map(({ id }) => id)
      .filter((selectedVariation) => passes({ ...element, modifiers: null }, { ...product, selectedVariation }));
  const named = productsOf(menu, element.product_id, element.category_id).filter((product) =>
    isGroup(product) ? !hasId(element.excludes, product.id) : fitting(product).length > 0,
  );
  const surcharge = (product: Product) => surchargeOf(promotion, step, product);
  const products = toOffer(named, selectedStore).sort((a, b) => (surcharge(a) ?? -1) - (surcharge(b) ?? -1));
  const isIncluded = element.charge === false;
  const candidates = {
    products,
    includes: element.includes?.length ? [...new Set(products.flatMap(fitting))] : undefined,
    excludes: element.excludes,
    comboPrices: Object.fromEntries(products.map((each) => [each.id, { isIncluded, surcharge: surcharge(each) }])),
  };
  return { ...candidates, halfHalf: halfHalfOf(candidates, context) };
}

/** The products that each step of a combo offers. */
export const comboSteps = (promotion: Promotion, context: PromotionContext) =>
  elementsOf(promotion).map((element, at) => ({
    name: element.name,
    ...stepCandidates(promotion, element, at, context),
  }));

/** The products to show as tiles: no group without a member, and no product that is sold only within a shown group. */
export const showable = ({ products }: Candidates) =>
  products.filter((product) => {
    const isAnyAmong = (ids: Id[] | undefined) => products.some(({ id }) => hasId(ids, id));
    if (isGroup(product) && !isAnyAmong(product.products)) return false;
    return !product.group_exclusive || !isAnyAmong(String(product.group_id).split(','));
  });
