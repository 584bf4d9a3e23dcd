import { reportedItem } from '@/core/cart/added-to-cart';
import { rowOf, withoutRow } from '@/core/cart/edited-row';
import { editRow } from '@/core/customise/edit-row';
import { type CartLine, halfHalfOf, isItemLine, productOf } from '@/core/model/cart';
import { findById, sameId } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import type { Promotion } from '@/core/model/promotion';
import type { OpenedRow } from '@/core/navigation/scenes';
import { plainLine } from '@/core/promotions/promotional-product';
import { filterOrderItems, removeOrderItem, setDealModal, updateOrderItems } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { analytics } from '@/platform/analytics';
import { currency } from '@/platform/currency';

const cart = () => store.getState().orderItems;

/** A dish opens its editor, a deal or a reward its sheet. */
export async function openRow({ line, row }: OpenedRow) {
  if (!isItemLine(line)) {
    const { menu: categories, company } = store.getState();
    const selectedDeal = line[0] as Promotion;
    store.dispatch(setDealModal({ selectedDeal, deal_index: row, isInCart: true, categories, company }));
  } else if ((await editRow({ line, row })) === 'remove') {
    const at = rowOf(cart(), line, row);
    if (at !== undefined) store.dispatch(removeOrderItem(at));
  }
}

export const removeRow = (row: CartLine) => void store.dispatch(filterOrderItems(withoutRow(cart(), row)));

export const isLineOf = (product: Product) => (line: CartLine) => sameId(productOf(line)?.id, product.id);

/** Puts one of the product into the cart, or takes all of it out. */
export function toggleQuickAdd(product: Product) {
  if (cart().some(isLineOf(product)))
    store.dispatch(filterOrderItems(cart().filter((line) => !isLineOf(product)(line))));
  else store.dispatch(updateOrderItems(plainLine(product)));
}

/** An item as the brand's analytics know it; a half & half has only its name. */
export function reportedLine(line: CartLine, quantity = 1) {
  const product = productOf(line);
  if (!product) return { item_name: halfHalfOf(line)?.name, quantity };
  const item = reportedItem({ product, variation: findById(product.variations, product.selectedVariation), quantity });
  return { ...item, item_list_name: product.category_name ?? item.item_list_name };
}

export function reportCartViewed() {
  const items = cart().flatMap((line) => (isItemLine(line) ? reportedLine(line) : []));
  if (items.length > 0) analytics.log('view_cart', { items });
}

/** Only of what the customer chose at its own price. */
export function reportRemoved(line: CartLine, value: number) {
  if (!isItemLine(line) || (line[0].promotion_id ?? null) !== null) return;
  const item: { item_variant?: string; quantity: number } = reportedLine(line, Number(line[0].quantity));
  analytics.log('remove_from_cart', {
    currency,
    value,
    items: [{ ...item, item_variant: item.item_variant ?? '' }],
  });
}
