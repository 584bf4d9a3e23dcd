import { storeSite } from '@/core/catalogue/site';
import { Lifetime } from '@/core/lifetime/lifetime';
import { siteById } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { forgetPerson } from '@/core/session/clear-customer';
import { signOut } from '@/core/session/sign-in';
import { resetActiveOrders, setQuickReordering, updateKioskData } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';

/** Under this key the device keeps the card reader that it was paired with. */
export const readerKey = 'readerId';

let session = new Lifetime();

/** What belongs to whoever stands before a kiosk, and ends when they go. On other devices it never ends. */
export const kioskSession = () => session;

/** A customer may have chosen another site or order type at checkout. */
function returnToOwnSite() {
  const { sites, kioskMode } = store.getState();
  const site = kioskMode.kiosk_id && siteById(sites, kioskMode.site_id ?? null);
  if (site) storeSite(site, site.order_types?.[0]);
}

/** Whoever stands before a kiosk next finds nothing of the customer before. */
export function forgetKioskCustomer() {
  session.end();
  session = new Lifetime();
  store.dispatch(updateKioskData({ nameForOrder: '' }));
  forgetPerson();
  // On somebody's own phone these outlast a sign-out.
  store.dispatch(resetActiveOrders());
  store.dispatch(setQuickReordering(false));
  returnToOwnSite();
  if (auth.currentUser()) void signOut();
}

/** The only way back to the kiosk's home, whatever is under way. */
export function leaveKiosk() {
  forgetKioskCustomer();
  navigation.restart({ redirect: true });
}
