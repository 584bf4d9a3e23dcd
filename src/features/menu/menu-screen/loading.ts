import { refreshMenu } from '@/core/session/catalogue';
import { checkMenuTimeRestrictions } from '@/core/session/category-restrictions';
import { refreshCustomer } from '@/core/session/customer';
import { hideLoader, withLoader } from '@/core/session/loader';
import { store } from '@/core/state/store';

/**
 * Brings the menu up to date; answers whether there was a newer one. The app is covered only where the customer
 * waits for it; otherwise whoever chose a site before and covered the app is done.
 */
export async function loadMenu({ quiet, inView }: { quiet: boolean; inView: boolean }): Promise<boolean> {
  const covers = !quiet || (inView && store.getState().menu.length === 0);
  if (!covers) hideLoader();
  return withLoader(covers, refreshMenu);
}

/** What another site changes for the customer. Whoever chose it may have covered the app until this is known. */
export async function followSite() {
  try {
    await refreshCustomer();
    await checkMenuTimeRestrictions();
  } finally {
    hideLoader();
  }
}
