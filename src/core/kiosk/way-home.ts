import { storeSite } from '@/core/catalogue/site';
import { Lifetime } from '@/core/lifetime/lifetime';
import { siteById } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { forgetPerson } from '@/core/session/clear-customer';
import { signOut } from '@/core/session/sign-in';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';

/** Device storage key of the paired card reader's serial number. */
export const readerKey = 'readerId';

let session = new Lifetime();

/** The lifetime of the kiosk's current customer: it ends when they leave. On other devices it never ends. */
export const kioskSession = () => session;

/** Selects the kiosk's own site and order type again, since a customer may have changed them. */
function returnToOwnSite() {
  const { sites, kioskMode } = store.getState();
  const site = kioskMode.kiosk_id && siteById(sites, kioskMode.site_id ?? null);
  if (site) storeSite(site, site.order_types?.[0]);
}

/** Removes everything of the current customer from the kiosk, and signs them out. */
export function forgetKioskCustomer() {
  session.end();
  session = new Lifetime();
  forgetPerson();
  returnToOwnSite();
  if (auth.currentUser()) void signOut();
}

/** Ends the current customer's session and shows the kiosk's home. */
export function leaveKiosk() {
  forgetKioskCustomer();
  navigation.restart({ redirect: true });
}
