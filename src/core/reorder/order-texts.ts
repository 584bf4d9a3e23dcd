import { titleCase } from '@/core/model/character-references';
import type { OrderHistoryEntry } from '@/core/model/order';
import { priceText } from '@/core/theme/price-text';
import { deviceTime } from '@/core/time/site-time';

// How a past order is told.

export const wasDelivered = ({ order }: OrderHistoryEntry) => order.type === 'delivery';

export const deliveryAddress = ({ customer }: OrderHistoryEntry) =>
  (customer?.delivery_details?.address ?? '').replace(', Australia', '');

export const pickupTitle = ({ site }: OrderHistoryEntry) => `Pickup from ${site.name}`;

export function orderTitle(entry: OrderHistoryEntry) {
  if (wasDelivered(entry))
    return `Delivery to ${entry.customer?.delivery_details?.short_address || deliveryAddress(entry)}`;
  return entry.order.type === 'in_store' ? `In-store at ${entry.site.name}` : pickupTitle(entry);
}

export const placedAt = ({ time }: OrderHistoryEntry) => deviceTime(time * 1000).format('D MMM YYYY h:mma');

const refunds = new Map([
  ['refunded', '- Refunded'],
  ['partially_refunded', '- Partially Refunded'],
]);

/** Empty where nothing was paid back. */
export const refundStatus = ({ payment }: OrderHistoryEntry) => refunds.get(payment?.status ?? '') ?? '';

/** "$12.50 - Declined - Refunded" */
export const outcomeText = (entry: OrderHistoryEntry) =>
  `${priceText(entry.order.total_price)} - ${titleCase(entry.order_status)} ${refundStatus(entry)}`;
