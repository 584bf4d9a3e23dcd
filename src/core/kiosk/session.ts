import { storeSite } from '@/core/catalogue/site';
import { Lifetime } from '@/core/lifetime/lifetime';
import { siteById } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { openScenes } from '@/core/navigation/routes';
import { forgetPerson } from '@/core/session/clear-customer';
import { signOut } from '@/core/session/sign-in';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';

/** Whether the kiosk holds anything of a customer: an open screen, an account, an order. Staff's set-up doesn't count. */
export function isKioskInUse() {
  if (!inKiosk() || navigation.isOpen('storeSelectorMapView')) return false;
  const { user, orderItems, activeOrders, kioskMode } = store.getState();
  const isPersonKnown = Boolean(user || auth.currentUser() || kioskMode.nameForOrder);
  return openScenes.get().length > 1 || isPersonKnown || orderItems.length + activeOrders.length > 0;
}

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
