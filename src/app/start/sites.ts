import { storeSite } from '@/core/catalogue/site';
import { countryOf, type Site, siteById } from '@/core/model/site';
import { sitesAround } from '@/core/sites/around';
import { nearestFirst } from '@/core/sites/nearest';
import { setSites, setUserSelectedLocalStore } from '@/core/state/actions';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';

/** Nothing can be ordered at a site without order types. */
const takesOrders = ({ order_types }: Site) => Boolean(order_types?.length);

/** The site that somebody starts with who hasn't chosen any. In place of one that is gone, the nearest is taken. */
export function defaultSite(sites: Site[], gone?: Site) {
  const around = sitesAround(nearestFirst(sites.filter(takesOrders), gone), gone && countryOf(gone));
  return { site: around.at(0), isOnlyOne: around.length === 1 };
}

/** Stores the brand's sites, and selects one where the chosen one is gone or none was chosen. */
export function takeSites(sites: Site[]) {
  const { selectedStore, kioskMode, sites: known } = store.getState();
  const chosen = siteById(sites, selectedStore);
  const isPaired = inKiosk() && Boolean(kioskMode.kiosk_id);
  const { site, isOnlyOne } =
    chosen && takesOrders(chosen)
      ? { site: chosen, isOnlyOne: false }
      : defaultSite(sites, siteById(known, selectedStore));
  if (!site) throw new Error('No site takes orders');
  if (isPaired && site !== chosen) throw new Error(`The kiosk's site ${selectedStore} takes no orders`);
  store.dispatch(setSites(sites));
  if (isOnlyOne) store.dispatch(setUserSelectedLocalStore(true));
  storeSite(site);
}
