import type { DeliveryDetails } from '@/core/model/address';
import type { CartLine } from '@/core/model/cart';
import { type OrderType, orderKind } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import { calculateOrderMakeTime } from '@/core/time/make-time';
import { isSiteOpenNow } from './open-now';

export type OrderStatus = {
  site: Site;
  orderType: OrderType;
  /** Unix seconds. */
  serverTime: number | null;
};

/**
 * " approx 15mins": the site's own make time, as it stands, and nothing where it tells none. What is neither pickup nor
 * delivery is never open, and takes as long as a delivery.
 */
export function makeTimeText({ site, orderType, serverTime }: OrderStatus): { isOpen: boolean; minutes: string } {
  const kind = orderKind(orderType);
  const makeTime = site.status?.[kind ?? 'delivery']?.make_time;
  return {
    isOpen: kind !== undefined && isSiteOpenNow(site, kind, serverTime),
    minutes: makeTime ? `${makeTime / 60}mins` : '',
  };
}

export type TwoLines = { title: string; place: string; status: string };

/** "Delivery to" over "12 Smith Street - 25 mins". What is neither pickup nor delivery reads as a delivery. */
export function twoLines(
  { site, orderType, serverTime }: OrderStatus,
  address: DeliveryDetails | null | undefined,
  cart: readonly CartLine[],
): TwoLines {
  const kind = orderKind(orderType) ?? 'delivery';
  const isPickup = kind === 'pickup';
  const isQuoteMissing = orderType.integration?.type === 'uber' && !orderType.integration.estimate_id;

  const status = () => {
    if (isQuoteMissing) return '';
    if (!isSiteOpenNow(site, kind, serverTime)) return ' - Closed';
    const minutes = calculateOrderMakeTime(cart, site.status?.[kind]?.make_time, site);
    return minutes > 0 && (isPickup || address) ? ` - ${minutes} mins` : '';
  };
  return {
    title: `${orderType.name ?? ''} ${isPickup ? 'from' : 'to'}`,
    place: isPickup ? site.name : address?.name || address?.shortAddress || address?.address || 'No address selected',
    status: status(),
  };
}
