import { priceOrder } from '@/core/checkout/money/bill';
import { orderRequest } from '@/core/checkout/request';
import { sampleOrder } from '@/core/checkout/sample-shop';
import type { Standing } from '@/core/checkout/standing';
import type { CartLine } from '@/core/model/cart';
import type { OrderHistoryEntry } from '@/core/model/order';

// For tests.

/** A cart as the backend remembers it once it was ordered. */
export function pastOrder(cart: CartLine[], standing: Standing): OrderHistoryEntry {
  const order = sampleOrder();
  const request = orderRequest(order, standing, priceOrder(cart, standing, order.spend));
  const asText = (key: string, value: unknown) => (key === 'variation_id' ? String(value) : value);
  return {
    id: 77,
    time: 1_700_000_000,
    order_status: 'completed',
    site_id: request.site_id,
    site: { name: 'Quay', address: '1 Quay Street' },
    order: JSON.parse(JSON.stringify(request.order), asText),
  };
}
