import { findById, hasId, type Id, sameId } from '@/core/model/id';
import { type Category, isAvailableAt, isGroup, type Product, siteEntry } from '@/core/model/menu';
import { orderKind } from '@/core/model/order-type';
import { isClaimed, type Promotion, termsAt } from '@/core/model/promotion';
import type { AppState } from '@/core/state/app-state';
import { isUsedUp } from './eligibility-rules';
import type { PromotionContext } from './promotion-context';

type Ids = readonly Id[] | null | undefined;

/** The menu's products with these ids. One that several categories list comes several times. */
export function productsNamed(menu: readonly Category[], ids: Ids): Product[] {
  const all = menu.flatMap(({ products }) => products ?? []);
  return (ids ?? []).flatMap((id) => all.filter((product) => sameId(product.id, id)));
}

export const productsIn = (menu: readonly Category[], categories: Ids): Product[] =>
  (categories ?? []).flatMap((id) => findById(menu, id)?.products ?? []);

/** The named products; the categories count only where no product is named. */
export const productsOf = (menu: readonly Category[], products: Ids, categories: Ids) =>
  products?.length ? productsNamed(menu, products) : productsIn(menu, categories);

export const eachOnce = (products: readonly Product[]) =>
  products.filter((product, at) => products.findIndex(({ id }) => id === product.id) === at);

/** Marks a product as a promotion's, by the type that the item editor and the order request look for. */
export const asPromotional = (product: Product): Product =>
  isGroup(product) ? product : { ...product, type: 'promotional_product' };

/** The products that the customer can choose from for a promotion of the type "promotional_product". */
export function offeredProducts(
  { products, categories, exclude_products }: Promotion,
  menu: readonly Category[],
  siteId: Id | null,
  { repeats = false } = {},
): Product[] {
  const named = productsOf(menu, products, categories).filter(({ id }) => !hasId(exclude_products, id));
  return (repeats ? named : eachOnce(named))
    .filter((product) => siteEntry(product, siteId)?.available === true)
    .map(asPromotional);
}

export const inOpenCategories = (products: readonly Product[], { menu, selectedStore }: PromotionContext) =>
  products.filter(({ category_id }) => isAvailableAt(findById(menu, category_id), selectedStore));

/** The promotional products that `points` can buy. With `earned`, only those that these last points made affordable. */
export function affordable(
  context: PromotionContext & Pick<AppState, 'customerOrderOptions'>,
  points: number,
  earned?: number,
) {
  const { promotions, selectedStore, customerOrderOptions } = context;
  const kind = orderKind(customerOrderOptions.orderType);
  return promotions.filter((promotion) => {
    const { type, visible } = promotion;
    const terms = termsAt(promotion, selectedStore);
    if (type !== 'promotional_product' || visible !== true || terms?.available !== true) return false;
    if (!kind || !promotion[kind] || isClaimed(promotion) || isUsedUp(promotion, context)) return false;
    const price = Number(terms.loyalty_price);
    return price <= points && (earned === undefined || price > points - earned);
  });
}
