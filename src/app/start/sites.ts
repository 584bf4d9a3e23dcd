import { storeSite } from '@/core/catalogue/site';
import { type Site, siteById } from '@/core/model/site';
import { setSites, setUserSelectedLocalStore } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { region } from '@/core/theme/region';

/** The site that somebody starts with who hasn't chosen any: the first of the region, or else the first of all. */
export function defaultSite(sites: Site[], country: string) {
  const near = sites.filter((site) => site.country === country);
  return { site: near[0] ?? sites[0], isOnlyOne: near.length === 1 };
}

/** Stores the brand's sites, and selects one where the chosen one is gone or none was chosen. */
export function takeSites(sites: Site[]) {
  const chosen = siteById(sites, store.getState().selectedStore);
  store.dispatch(setSites(sites));
  const { site, isOnlyOne } = chosen ? { site: chosen, isOnlyOne: false } : defaultSite(sites, region);
  if (!site.order_types) throw new Error(`Site ${site.id} came without its order types`);
  if (isOnlyOne) store.dispatch(setUserSelectedLocalStore(true));
  storeSite(site);
}
