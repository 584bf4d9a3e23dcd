import { api } from '@/core/backend';
import { Newest, unchanged } from '@/core/lifetime/late-reply';
import { patience, within } from '@/core/lifetime/within';
import { type Id, sameId } from '@/core/model/id';
import { isDelivery, type OrderType } from '@/core/model/order-type';
import { type Site, siteById, siteOrderType } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { withLoader } from '@/core/navigation/loader';
import { refreshCustomer, signedInId } from '@/core/session/customer';
import {
  saveMenu,
  setCatalogLastUpdated,
  setOpeningHours,
  setSelectedStore,
  setSites,
  setUserSelectedLocalStore,
  updateCustomerOrderOptions,
} from '@/core/state/actions';
import type { CustomerOrderOptions } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { followSiteTheme } from '@/core/theme/refresh';
import { analytics } from '@/platform/analytics';
import { checkMenuTimeRestrictions } from './category-restrictions';
import { fetchMenuOf } from './menu';

/**
 * The site's present record of the order type, or its first type where it doesn't offer that one. Nobody is asked for an
 * address at a kiosk, so there it is never delivery.
 */
export function fittingOrderType(site: Site, chosen: OrderType | undefined): OrderType | undefined {
  const types = site.order_types?.filter((type) => !inKiosk() || !isDelivery(type));
  return siteOrderType({ order_types: types }, chosen) ?? types?.[0];
}

/** Stores the order in preparation with another type. */
export function setOrderOptions(options: CustomerOrderOptions) {
  analytics.setUserProperty('order_type', options.orderType.name ?? '');
  store.dispatch(updateCustomerOrderOptions(options));
}

/** Gives the order in preparation a type that the site offers. */
function repickOrderType(site: Site, wanted?: OrderType) {
  const options = store.getState().customerOrderOptions;
  const orderType = fittingOrderType(site, wanted ?? options.orderType);
  if (orderType) setOrderOptions({ ...options, orderType });
}

/** Whether a kiosk refuses the site: its food is made where it stands. Only staff choose another, as they set it up. */
export function isRefusedAtKiosk(siteId: Id | null | undefined) {
  const { kiosk_id, site_id } = store.getState().kioskMode;
  return inKiosk() && Boolean(kiosk_id) && !sameId(siteId, site_id) && !navigation.isOpen('storeSelectorMapView');
}

/** Makes a site the selected one, at once: its id, its opening and category hours, and a fitting order type. */
export function storeSite(site: Site, orderType?: OrderType) {
  if (isRefusedAtKiosk(site.id)) return;
  const { selectedStore, menu } = store.getState();
  repickOrderType(site, orderType);
  analytics.setUserProperty('location_id', String(site.id));
  store.dispatch(setOpeningHours(site.hours ?? {}));
  store.dispatch(setSelectedStore(site.id));
  if (menu.length > 0 && !sameId(site.id, selectedStore)) void checkMenuTimeRestrictions();
}

/** What another site changes for the customer: it knows them by a record of its own, and may have another currency. */
export async function followSite() {
  await Promise.all([followSiteTheme(), refreshCustomer()]);
  await checkMenuTimeRestrictions();
}

type Choice = {
  orderType?: OrderType;
  /** The customer has picked it as their own store. */
  settles?: boolean;
  /** The site's own menu is fetched first and stored with it. Where that fails, the stored menu stays. */
  fetchesMenu?: boolean;
};

/** The customer chooses a site. The app is covered until all has followed; the same site again needs no cover. */
export async function chooseSite(site: Site, { orderType, settles, fetchesMenu }: Choice = {}) {
  if (isRefusedAtKiosk(site.id)) return;
  const choose = () => {
    storeSite(site, orderType);
    if (settles) store.dispatch(setUserSelectedLocalStore(true));
  };
  if (sameId(site.id, store.getState().selectedStore)) return choose();

  await withLoader(async () => {
    if (fetchesMenu) {
      const sameSite = unchanged(() => store.getState().selectedStore);
      const samePerson = unchanged(signedInId);
      const menu = await within(patience, fetchMenuOf(site.id), null);
      if (!sameSite()) return;
      if (menu && samePerson()) store.dispatch(saveMenu(menu));
      // The stored menu is another site's: the next look at it fetches this one's.
      else store.dispatch(setCatalogLastUpdated(null));
    }
    choose();
    await followSite();
  });
}

const refreshes = new Newest();

/**
 * Fetches the sites again, with the delivery address of the order in preparation. A list without the selected
 * site is ignored: the next start chooses another.
 */
export async function refreshSites() {
  const { company, customerOrderOptions } = store.getState();
  if (!company) return;
  const newest = refreshes.begin();
  const samePerson = unchanged(signedInId);
  const sites = await api.fetchSites({
    company: company.id,
    orderOptions: customerOrderOptions,
    customer_id: signedInId(),
  });
  if (sites === 'REQUEST_FAILED' || !newest() || !samePerson()) return;

  const state = store.getState();
  const site = siteById(sites ?? [], state.selectedStore);
  if (!site) return;
  const chosen = state.customerOrderOptions.orderType;
  if (fittingOrderType(site, chosen)?.id !== chosen?.id) repickOrderType(site);
  if (JSON.stringify(sites) !== JSON.stringify(state.sites)) store.dispatch(setSites(sites));
}

/** The selected site's record, or undefined before a site was chosen. */
export const selectedSite = () => {
  const { sites, selectedStore } = store.getState();
  return siteById(sites, selectedStore);
};
