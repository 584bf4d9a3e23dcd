import { findById, type Id } from '@/core/model/id';
import { type Category, isAvailableAt } from '@/core/model/menu';
import type { PushMessageData, PushTargets } from '@/core/model/message';
import type { ProductItemsProps } from './scenes';

const asRecord = (props: PushMessageData['props']): PushTargets => {
  if (typeof props !== 'string') return props ?? {};
  try {
    return JSON.parse(props) ?? {};
  } catch {
    return {};
  }
};

/** The records that a message's route leads to: each an id, or null. */
export function pushTargets(props: PushMessageData['props']) {
  const { payload_department_key, payload_product_key, payload_promotion_key } = asRecord(props);
  return {
    category: payload_department_key || null,
    product: payload_product_key || null,
    promotion: payload_promotion_key || null,
  };
}

type Shop = { menu: Category[]; selectedStore: Id | null };

/** What a route other than "dealModal" opens its scene with; null where the menu has no such category. */
export function categoryRouteProps(props: PushMessageData['props'], context: Shop): ProductItemsProps | null {
  const { category: department, product } = pushTargets(props);
  // A product decides alone, even where the message names a category as well.
  const category = product
    ? context.menu.find(({ products }) => findById(products, product))
    : department && findById(context.menu, department);
  if (!category || (category.name ?? null) === null) return null;
  const allProducts = category.products ?? [];
  return {
    categoryID: product ? category.id : (department as Id),
    categoryTitle: category.name,
    products: allProducts.filter((each) => isAvailableAt(each, context.selectedStore)),
    allProducts,
    payload_product_key: product,
  };
}
