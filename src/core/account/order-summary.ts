import { titleCase } from '@/core/model/character-references';
import type { OrderHistoryEntry } from '@/core/model/order';
import { priceText } from '@/core/theme/price-text';
import { deviceTime } from '@/core/time/site-time';

const refunds: Record<string, string> = { refunded: 'Refunded', partially_refunded: 'Partially Refunded' };

function place({ order, customer, site }: OrderHistoryEntry) {
  if (order.type !== 'delivery') return `${order.type === 'in_store' ? 'In-store at' : 'Pickup from'} ${site.name}`;
  const { short_address, address } = customer?.delivery_details ?? {};
  return `Delivery to ${short_address || (address ?? '').replace(', Australia', '')}`;
}

/** Three lines by which a customer knows the order that they want to write about. */
export const orderSummary = (entry: OrderHistoryEntry) => ({
  where: place(entry),
  when: deviceTime(entry.time * 1000).format('D MMM YYYY h:mma'),
  state: [priceText(entry.order.total_price), titleCase(entry.order_status), refunds[entry.payment?.status ?? '']]
    .filter(Boolean)
    .join(' - '),
});
