import { isHiddenSet } from '@/core/customise/hidden-sets';
import { plainText } from '@/core/model/character-references';
import { findById, type Id, sameId } from '@/core/model/id';
import { type Category, isSoldOutAt, type Product } from '@/core/model/menu';
import type { OrderItemRecord, OrderModifierRecord } from '@/core/model/order';
import { configured } from '@/core/theme';

/** The brand's message for an out-of-stock option. A rule with a `product_id` also leaves that product out. */
type UnavailableRule = { message: string; product_id?: Id; modifier_list_id?: Id };

/** The product of a past item, in the category that it was sold from. */
export const listedProduct = (
  item: Pick<OrderItemRecord, 'category_id' | 'product_id' | 'original_id'>,
  menu: readonly Category[],
): Product | undefined =>
  findById(menu, item.category_id)?.products?.find(
    ({ id }) => sameId(id, item.product_id) || sameId(id, item.original_id),
  );

const setOf = (option: OrderModifierRecord, product: Product | undefined) =>
  findById(product?.modifiers, option.modifier_list_id);

/** An item's options without those in sets that the theme hides everywhere. */
export const filterHiddenModifierItems = (item: Pick<OrderItemRecord, 'modifiers'>, product: Product | undefined) =>
  (item.modifiers ?? []).filter(
    (option) => !isHiddenSet({ id: option.modifier_list_id, name: setOf(option, product)?.name ?? '' }),
  );

export const isSoldOut = (option: OrderModifierRecord, product: Product | undefined, siteId: Id | null) =>
  isSoldOutAt(findById(setOf(option, product)?.items, option.id), siteId);

/** A message for each out-of-stock option of an item, and whether a rule leaves the item out for it. */
export function shortagesOf(item: OrderItemRecord, menu: readonly Category[], siteId: Id | null) {
  const product = listedProduct(item, menu);
  const rules = configured<UnavailableRule[]>('reorder_unavailable_rules', []);
  const productRule = rules.find(({ product_id }) => product_id === item.product_id);
  const messages = (item.modifiers ?? [])
    .filter((option) => isSoldOut(option, product, siteId))
    .map((option) => {
      const rule = productRule ?? rules.find(({ modifier_list_id }) => modifier_list_id === setOf(option, product)?.id);
      const text = rule?.message ?? configured('reorder_unavailable_message', '{item_name} is out of stock');
      return text.replace('{item_name}', () => plainText(option.name));
    });
  return { messages, isBlocked: messages.length > 0 && productRule !== undefined };
}
