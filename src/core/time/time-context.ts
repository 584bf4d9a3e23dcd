import { isPickup, type OrderType } from '@/core/model/order-type';
import type { DeliveryZone, KindStatus, Site } from '@/core/model/site';
import type { Moment } from './site-time';

/** What the order's time is judged by. */
export type TimeContext = {
  site: Site;
  orderType: OrderType;
  /** The server's clock in the site's time zone; null while it isn't known. */
  now: Moment | null;
  /** The zone that holds the delivery address. */
  zone?: Pick<DeliveryZone, 'hours'> | null;
  kiosk: boolean;
};

type Place = Pick<TimeContext, 'site' | 'orderType'>;

/** Which orders of this type the site takes. What is neither pickup nor delivery goes by deliveries. */
export const statusOf = ({ site, orderType }: Place): Partial<KindStatus> =>
  site.status?.[isPickup(orderType) ? 'pickup' : 'delivery'] ?? {};

/** Seconds. */
export const makeTimeOf = (place: Place) => statusOf(place).make_time || (isPickup(place.orderType) ? 900 : 2700);
