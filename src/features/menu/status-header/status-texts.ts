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

/** What is neither pickup nor delivery is never open, and takes as long as a delivery. */
function state({ site, orderType, serverTime }: OrderStatus) {
  const kind = orderKind(orderType);
  return {
    isPickup: kind === 'pickup',
    isOpen: kind !== undefined && isSiteOpenNow(site, kind, serverTime),
    makeTime: site.status?.[kind ?? 'delivery']?.make_time,
  };
}

/** " approx 15mins": the site's own make time, as it stands. */
export function makeTimeText(order: OrderStatus): { isOpen: boolean; minutes: string } {
  const { isOpen, makeTime = 0 } = state(order);
  return { isOpen, minutes: `${makeTime / 60}mins` };
}

export type TwoLines = { title: string; place: string; status: string };

/** "Delivery to" over "12 Smith Street - 25 mins". */
export function twoLines(
  order: OrderStatus,
  address: DeliveryDetails | null | undefined,
  cart: readonly CartLine[],
): TwoLines {
  const { site, orderType } = order;
  const { isPickup, isOpen, makeTime } = state(order);
  const isQuoteMissing = orderType.integration?.type === 'uber' && !orderType.integration.estimate_id;

  const status = () => {
    if (isQuoteMissing) return '';
    if (!isOpen) return ' - Closed';
    const minutes = calculateOrderMakeTime(cart, makeTime, site);
    return isPickup || (address && minutes > 0) ? ` - ${minutes} mins` : '';
  };
  return {
    title: `${orderType.name ?? ''} ${isPickup ? 'from' : 'to'}`,
    place: isPickup ? site.name : address?.name || address?.shortAddress || address?.address || 'No address selected',
    status: status(),
  };
}
