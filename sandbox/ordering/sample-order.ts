/*
 * Gives tests one order that agrees with itself. Changes replace whole fields of the inner order,
 * and a new total_price becomes the amount paid too. Nothing else is worked out again, so other
 * items need their totals given.
 */
import type { OrderItemRecord, OrderPayload } from '@/core/model/order';
import { ids } from '../menu';

/**
 * One at 27.5 makes a line_price of 27.5, the same as the sub_total and total_price of
 * sampleOrder.
 */
export const largeMargherita: OrderItemRecord = {
  product_id: ids.margherita,
  variation_id: ids.sizes.large,
  category_id: ids.categories.pizza,
  name: 'Margherita - Large',
  price: 27.5,
  quantity: 1,
  surcharges: [],
  modifiers: [],
  line_price: 27.5,
};

/** Mia takes a pizza away and pays in cash. For tests. */
export const sampleOrder = (changes: Partial<OrderPayload['order']> = {}): OrderPayload => ({
  idempotency_key: 'key',
  make_time: 900,
  site_id: '1',
  customer: { id: 1, first_name: 'Mia', last_name: 'Tran', email: 'mia@example.com', phone: '0491570156' },
  order: {
    notes: '',
    type: 'pickup',
    type_id: 1,
    make_type: 'asap',
    sub_total: 27.5,
    total_price: 27.5,
    loyalty_points: 0,
    credit: 0,
    promotion_points: 0,
    item_count: 1,
    items: [largeMargherita],
    ...changes,
  },
  payment: { method_id: 1, type: 'cash', amount: changes.total_price ?? 27.5 },
  origin: null,
  kiosk_id: null,
});
