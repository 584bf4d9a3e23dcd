import { storeSite } from '@/core/catalogue/site';
import { type Site, siteById } from '@/core/model/site';
import { setSites, setUserSelectedLocalStore } from '@/core/state/actions';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { region } from '@/core/theme/region';

/** Nothing can be ordered at a site without order types. */
const takesOrders = ({ order_types }: Site) => Boolean(order_types?.length);

/** The site that somebody starts with who hasn't chosen any: the first of the region, or else the first of all. */
export function defaultSite(sites: Site[], country: string) {
  const orderable = sites.filter(takesOrders);
  const near = orderable.filter((site) => site.country === country);
  return { site: near[0] ?? orderable[0], isOnlyOne: near.length === 1 };
}

/** Stores the brand's sites, and selects one where the chosen one is gone or none was chosen. */
export function takeSites(sites: Site[]) {
  const { selectedStore, kioskMode } = store.getState();
  const chosen = siteById(sites, selectedStore);
  const isPaired = inKiosk() && Boolean(kioskMode.kiosk_id);
  const { site, isOnlyOne } =
    chosen && takesOrders(chosen) ? { site: chosen, isOnlyOne: false } : defaultSite(sites, region);
  if (!site) throw new Error('No site takes orders');
  if (isPaired && site !== chosen) throw new Error(`The kiosk's site ${selectedStore} takes no orders`);
  store.dispatch(setSites(sites));
  if (isOnlyOne) store.dispatch(setUserSelectedLocalStore(true));
  storeSite(site);
}
