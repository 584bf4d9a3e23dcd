import type { DeliveryDetails } from '@/core/model/address';
import { isDelivery, type OrderType, type OrderTypeData } from '@/core/model/order-type';
import { type Site, siteOrderType } from '@/core/model/site';
import { zoneAt } from '@/core/sites/zones';
import { isFilled, typeDataOf } from './order-type-data';

/** An order's setup while the customer works on it. Its site is the selected one. */
export type Draft = {
  orderType: OrderType;
  address: DeliveryDetails | null;
  orderTypeData: OrderTypeData;
  /** What the order had when the sheet opened. */
  firstSite: Site;
  firstType: OrderType;
  /** The type that a change of site has put in its place, and told the customer so. */
  forcedType?: OrderType;
};

/** The order's type if the customer leaves without saving. */
export const standingType = ({ forcedType, firstType }: Draft) => forcedType ?? firstType;

type Visibility = { everyType: boolean; fromQrLanding: boolean };

/** The types to choose from, by the one that the order has. */
export function visibleTypes(all: readonly OrderType[], context: OrderType, { everyType, fromQrLanding }: Visibility) {
  if (context.hide_others_when_selected === true && !everyType) return all.filter(({ id }) => id === context.id);
  return all.filter((type) => type.only_visible_when_selected !== true || type.id === context.id || fromQrLanding);
}

/** The draft's address where the site delivers there. */
export const reachedAddress = ({ address }: Draft, site: Site) => (zoneAt(site, address?.coords) ? address : null);

export function canSave(draft: Draft, site: Site) {
  const orderType = siteOrderType(site, draft.orderType);
  if (!orderType || (isDelivery(orderType) && !reachedAddress(draft, site))) return false;
  return isFilled(typeDataOf(orderType, draft.orderTypeData));
}

/** The type that the order takes along to a site until the draft is saved; none where the site offers none of them. */
export const typeAlongTo = (site: Site, draft: Draft) =>
  [standingType(draft), draft.firstType, draft.orderType].find((type) => siteOrderType(site, type));

/** A site that offers neither the order's type nor the chosen one puts its own first in their place. */
export function forcedChange(site: Site, { firstType, orderType }: Draft) {
  const forcedType = site.order_types?.[0];
  if (!forcedType || siteOrderType(site, firstType) || siteOrderType(site, orderType)) return null;
  return {
    forcedType,
    title: `${firstType.name} Unavailable`,
    body: `Your order type has been changed to ${forcedType.name} as ${firstType.name} is unavailable at our ${site.name} store.`,
  };
}
