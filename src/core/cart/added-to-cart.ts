import { findById, type Id } from '@/core/model/id';
import type { Product, Variation } from '@/core/model/menu';
import { store } from '@/core/state/store';
import { advertising } from '@/platform/advertising';
import { analytics } from '@/platform/analytics';
import { currency } from '@/platform/currency';

export type Addition = {
  product: Product;
  variation: Variation | undefined;
  /** The price of one unit. */
  value: number;
  quantity: number;
  upsell_id?: Id | null;
  promotion_id?: Id | null;
};

const text = (id: Id | null | undefined) => String(id ?? '');

/** A dish in the form of an analytics item. */
export function reportedItem({ product, variation, quantity }: Pick<Addition, 'product' | 'variation' | 'quantity'>) {
  const { menu, selectedStore } = store.getState();
  return {
    item_id: text(product.id),
    item_list_id: text(product.category_id),
    item_list_name: findById(menu, product.category_id)?.name ?? '',
    item_name: product.name,
    item_variant: variation?.name,
    quantity,
    item_location_id: text(selectedStore),
  };
}

/** Logs an analytics event about a dish. */
export function reportDish(event: 'view_item' | 'add_to_wishlist' | 'add_to_cart', dish: Addition) {
  analytics.log(event, { currency, value: dish.value, items: [reportedItem(dish)] });
}

/** Logs that a product was added to the cart, for analytics and for ad campaigns. */
export function reportAddedToCart({ product, variation, value, quantity, upsell_id, promotion_id }: Addition) {
  advertising.logEvent('fb_mobile_add_to_cart', value, currency, {
    fb_content_type: 'product',
    fb_content_id: text(product.id),
    fb_currency: currency,
    fb_num_items: quantity,
    product_name: product.name,
    upsell_id: text(upsell_id),
    promotion_id: text(promotion_id),
    category_id: text(product.category_id),
    product_id: text(product.id),
    ...(variation && { variation_id: text(variation.id), variation_name: variation.name }),
  });
  reportDish('add_to_cart', { product, variation, value, quantity });
}
