import type { DeliveryDetails } from '@/core/model/address';
import { type Id, sameId } from '@/core/model/id';
import type { OrderTypeDataValue } from '@/core/model/order-type';
import { type DeliveryZone, siteById } from '@/core/model/site';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { typeDataOf } from '@/core/setup/order-type-data';
import { zoneAt } from '@/core/sites/zones';
import type { AppState } from '@/core/state/app-state';
import { serverClock } from '@/core/time/server-clock';
import { type Moment, siteTime } from '@/core/time/site-time';
import type { TimeContext } from '@/core/time/time-context';
import type { Order } from './order';

/** All that an order is judged and priced by, beside its cart. */
export type OrderContext = TimeContext &
  Pick<AppState, 'company' | 'user' | 'menu' | 'promotions'> & {
    /** When the order is for; null for ASAP while the server's time isn't known. */
    day: Moment | null;
    address: DeliveryDetails | null;
    zone?: DeliveryZone;
    /** What the order type asks for, as it was entered: a table, a tick, a few words. */
    typeData: OrderTypeDataValue[];
    kioskId?: Id;
    /** The deal sheet shows a deal. */
    isChoosingDeal: boolean;
  };

/** Null while no known site is selected. `time` is the server's, in Unix seconds. */
export function orderContextOf(
  order: Pick<Order, 'site' | 'time'>,
  state: Omit<PromotionContext, 'orderItems'>,
  time = serverClock.time(),
): OrderContext | null {
  const { company, user, menu, promotions, sites, selectedStore, orderTypeData, kioskMode, dealModal } = state;
  const site = order.site && sameId(order.site.id, selectedStore) ? order.site : siteById(sites, selectedStore);
  if (!site) return null;
  const { orderType, selectedDeliveryDetails: address = null } = state.customerOrderOptions;
  const now = time === null ? null : siteTime(time * 1000, site.timezone);
  return {
    company,
    user,
    menu,
    promotions,
    site,
    orderType,
    now,
    day: order.time.at ?? now,
    address,
    zone: zoneAt(site, address?.coords),
    typeData: typeDataOf(orderType, orderTypeData),
    kiosk: kioskMode.enabled === true,
    kioskId: kioskMode.kiosk_id,
    isChoosingDeal: Boolean(dealModal.selectedDeal),
  };
}
