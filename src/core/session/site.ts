import type { OrderType } from '@/core/model/order-type';
import { type Site, siteById } from '@/core/model/site';
import { setOpeningHours, setSelectedStore, updateCustomerOrderOptions } from '@/core/state/actions';
import { store } from '@/core/state/store';

/** The site's present record of the order type, or its first type where it doesn't offer that one. */
export const fittingOrderType = (site: Site, chosen: OrderType | undefined): OrderType | undefined =>
  site.order_types.find(({ id }) => id === chosen?.id) ?? site.order_types[0];

/** Gives the order in preparation a type that the site offers. */
export function repickOrderType(site: Site) {
  const options = store.getState().customerOrderOptions;
  const orderType = fittingOrderType(site, options.orderType);
  if (orderType) store.dispatch(updateCustomerOrderOptions({ ...options, orderType }));
}

/** Makes a site the selected one, with all that follows from it. */
export function chooseSite(site: Site) {
  repickOrderType(site);
  store.dispatch(setOpeningHours(site.hours ?? {}));
  store.dispatch(setSelectedStore(site.id));
}

/** The selected site's record, or undefined before a site was chosen. */
export const selectedSite = () => {
  const { sites, selectedStore } = store.getState();
  return siteById(sites, selectedStore);
};
