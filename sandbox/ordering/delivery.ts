import { findById } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import type { OrderPayload } from '@/core/model/order';
import type { Site } from '@/core/model/site';
import { Refusal } from '../refusal';

/** The zone's fee, more of it where the order lacks to the zone's minimum, or nothing with a free-delivery deal. */
export function checkDelivery({ customer, order }: OrderPayload, site: Site, free: boolean) {
  const zone = findById(site.zones, order.delivery_zone_id);
  if (!zone || !customer.delivery_details?.address) {
    throw new Refusal('INVALID_ADDRESS', `${site.name} doesn't deliver to this address.`);
  }
  const fee = readAmount(order.delivery_fee);
  const least = readAmount(zone.price);
  const most = zone.inflates ? Math.max(least, readAmount(zone.minimum_price)) : least;
  if (free ? fee !== 0 : fee < least || fee > most) {
    throw new Refusal('INVALID_DELIVERY_FEE', 'The delivery fee has changed. Please check your order again.');
  }
}
