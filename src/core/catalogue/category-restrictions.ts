import type { Id } from '@/core/model/id';
import { siteById } from '@/core/model/site';
import { setCategoryRestrictions } from '@/core/state/actions';
import { store } from '@/core/state/store';
import TimeMethods from '@/core/time';
import { serverClock } from '@/core/time/server-clock';

type Check = {
  /** The site that the customer is about to choose; the selected one unless given. */
  selectedStore?: Id | null;
  /** Asks for the server's time first. */
  fetchTime?: boolean;
};

/** Works out which categories a site sells now. A site's id alone will do. */
export async function checkMenuTimeRestrictions(check: Check | Id = {}) {
  const { selectedStore, fetchTime }: Check = typeof check === 'object' ? check : { selectedStore: check };
  const chosenBefore = store.getState().selectedStore;
  if (fetchTime) await serverClock.ask();

  const state = store.getState();
  // Whoever chose yet another site meanwhile has asked for its own rules.
  const siteId = state.selectedStore === chosenBefore ? (selectedStore ?? chosenBefore) : state.selectedStore;
  const site = siteById(state.sites, siteId);
  if (!site) return;
  TimeMethods.processCategoryRestrictions(state.menu, siteId);
  const rules = TimeMethods.generateCategoryRestrictionRules({
    categories: state.menu,
    serverTime: serverClock.time(),
    timezone: site.timezone,
  });
  // The same rules again would have every list drawn again.
  if (JSON.stringify(rules) !== JSON.stringify(state.categoryRestrictions))
    store.dispatch(setCategoryRestrictions(rules));
}

/** Keeps the rules right as the server's clock runs on; answers how to stop. */
export const followCategoryHours = () => serverClock.subscribe(() => void checkMenuTimeRestrictions());
