import { api } from '@/core/backend';
import { customerId } from '@/core/model/customer';
import { hasCoins } from '@/core/model/site';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { isExactlyTrue } from '@/core/theme';

/** Ties the device's push token to whoever is signed in, or to nobody. Where it is the first time, the person is asked. */
export function registerForMessages() {
  const { company, user, selectedStore } = store.getState();
  if (!company) return;
  void api.updateFcmToken({
    company: company.id,
    customer_id: customerId(user),
    email: user ? user.email : null,
    site_id: selectedStore,
  });
}

/**
 * The same, once the app may ask: after onboarding and the tour of the rewards, which neither the tabbed home has nor a
 * brand without coins. At a kiosk the next customer would read the messages.
 */
export function registerOnceAllowed() {
  const { appInstalled, walkthrough, sites } = store.getState();
  const hasSeenTour =
    walkthrough.includes('rewards_hub') || isExactlyTrue('menu,show_tab_menu') || !hasCoins({ sites });
  if (appInstalled && hasSeenTour && !inKiosk()) registerForMessages();
}
