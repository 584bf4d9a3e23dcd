import { api } from '@/core/backend';
import { unchanged } from '@/core/lifetime/late-reply';
import { patience, within, withRequestTimeout } from '@/core/lifetime/within';
import type { Id } from '@/core/model/id';
import { withLoader } from '@/core/navigation/loader';
import { signedInId } from '@/core/session/customer';
import { saveMenu, setCatalogLastUpdated } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { serverClock } from '@/core/time/server-clock';
import { checkMenuTimeRestrictions } from './category-restrictions';

async function isOutdated(company: Id) {
  const lastUpdate = await api.checkIfShouldFetchMenu(company);
  const { menu, catalogLastUpdated } = store.getState();
  if (menu.length === 0) return true;
  if (lastUpdate === 'REQUEST_FAILED') return false;
  // Both are whole seconds: a menu may have changed again in the second in which it was fetched.
  return catalogLastUpdated === null || Number.parseInt(String(lastUpdate), 10) >= catalogLastUpdated;
}

/** A site's menu with the signed-in customer's favourites; null where none came. */
export async function fetchMenuOf(site_id: Id | null) {
  const { company } = store.getState();
  if (!company) return null;
  const menu = await api.fetchCatalog({ company: company.id, customer_id: signedInId(), site_id });
  return menu === 'REQUEST_FAILED' || menu === undefined ? null : (menu ?? []);
}

/** The backend has a newer menu, which hasn't come. */
let lacksNewest = false;

export const isMenuOutdated = () => lacksNewest;

async function fetchNewerMenu(): Promise<boolean> {
  const { company } = store.getState();
  lacksNewest = company !== null && (await isOutdated(company.id));
  return lacksNewest && fetchMenu();
}

let refreshing: Promise<boolean> | undefined;

/**
 * Fetches the menu where the backend has a newer one; answers whether it did. A failure leaves what is stored. Several
 * callers at once, as at the start, share one request.
 */
export function refreshMenu(): Promise<boolean> {
  // A request that never gets an answer must not hold up all that come after it.
  refreshing ??= within(patience, fetchNewerMenu(), false).finally(() => {
    refreshing = undefined;
  });
  return refreshing;
}

/** Fetches the selected site's menu, however new the stored one is; answers whether it came. */
export async function fetchMenu(): Promise<boolean> {
  const { company, selectedStore } = store.getState();
  if (!company) return false;
  // The reply holds this customer's favourites.
  const same = unchanged(signedInId, () => store.getState().selectedStore);
  // What changes from then on counts as newer.
  const askedAt = Math.floor(serverClock.now() / 1000);
  const menu = await fetchMenuOf(selectedStore);
  if (!menu) return false;
  if (!same()) return fetchNewerMenu();

  lacksNewest = false;
  store.dispatch(saveMenu(menu));
  store.dispatch(setCatalogLastUpdated(askedAt));
  void checkMenuTimeRestrictions();
  return true;
}

const hasMenu = () => store.getState().menu.length > 0;

/** The fetch that all who miss a menu wait for. */
let missed: Promise<unknown> | undefined;

/** For what can be reached before the menu was ever opened; answers whether there is a menu now. */
export async function ensureMenu() {
  if (hasMenu()) return true;
  missed ??= withRequestTimeout(fetchMenu()).finally(() => {
    missed = undefined;
  });
  return (await missed) === true;
}

/** The same after a tap: the app is covered while the customer waits. */
export const waitForMenu = async () => hasMenu() || (await withLoader(ensureMenu)) === true;
