import { readAmount } from '@/core/model/money';
import type { ActiveOrder } from '@/core/model/order';
import { advertising } from '@/platform/advertising';
import { currency } from '@/platform/currency';

/** Reports a placed order to the brand's advertising service. */
export function reportToAdvertising({ order, totalOrderPrice, orderType, paymentMethod, storeName }: ActiveOrder) {
  try {
    const ids = order.flatMap(([main]) => ('id' in main ? (main.id ?? []) : [])).map(String);
    advertising.logPurchase(readAmount(totalOrderPrice), currency, {
      fb_content_type: 'product',
      fb_content_id: JSON.stringify(ids),
      fb_num_items: order.length,
      fb_currency: currency,
      order_type: orderType.name ?? '',
      payment_method: paymentMethod ?? '',
      store_name: storeName,
    });
  } catch (cause) {
    console.warn('The purchase could not be reported', cause);
  }
}
