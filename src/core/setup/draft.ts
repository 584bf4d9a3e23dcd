import type { DeliveryDetails } from '@/core/model/address';
import { isDelivery, type OrderType, type OrderTypeData } from '@/core/model/order-type';
import { type Site, siteOrderType } from '@/core/model/site';
import { zoneAt } from '@/core/sites/zones';
import { isFilled, typeDataOf } from './order-type-data';

/** An order's setup while the customer works on it. Its site is the selected one. */
export type SetupDraft = {
  chosenType: OrderType;
  address: DeliveryDetails | null;
  orderTypeData: OrderTypeData;
  /** What the order had when the sheet opened. */
  openingSite: Site;
  openingType: OrderType;
  /** The type that a change of site has put in its place, and told the customer so. */
  imposedType?: OrderType;
};

/** The order's type if the customer leaves without saving. */
export const typeIfLeft = ({ imposedType, openingType }: SetupDraft) => imposedType ?? openingType;

type Visibility = { everyType: boolean; fromQrLanding: boolean };

/** The types to choose from, by the one that the order has. */
export function visibleTypes(all: readonly OrderType[], held: OrderType, { everyType, fromQrLanding }: Visibility) {
  if (held.hide_others_when_selected === true && !everyType) return all.filter(({ id }) => id === held.id);
  return all.filter((type) => type.only_visible_when_selected !== true || type.id === held.id || fromQrLanding);
}

/** The draft's address where the site delivers there. */
export const reachedAddress = ({ address }: SetupDraft, site: Site) => (zoneAt(site, address?.coords) ? address : null);

export function canSave(draft: SetupDraft, site: Site) {
  const orderType = siteOrderType(site, draft.chosenType);
  if (!orderType || (isDelivery(orderType) && !reachedAddress(draft, site))) return false;
  return isFilled(typeDataOf(orderType, draft.orderTypeData));
}

/** The order's type at a site that the customer looks at, until the draft is saved; none where the site offers none. */
export const typeUntilSaved = (site: Site, draft: SetupDraft) =>
  [typeIfLeft(draft), draft.openingType, draft.chosenType].find((type) => siteOrderType(site, type));

/** A site that offers neither the order's type nor the chosen one puts its own first in their place. */
export function imposedChange(site: Site, { openingType, chosenType }: SetupDraft) {
  const imposedType = site.order_types?.[0];
  if (!imposedType || siteOrderType(site, openingType) || siteOrderType(site, chosenType)) return null;
  return {
    imposedType,
    title: `${openingType.name} Unavailable`,
    body: `Your order type has been changed to ${imposedType.name} as ${openingType.name} is unavailable at our ${site.name} store.`,
  };
}
