import { api } from '@/core/backend';
import { customerId } from '@/core/model/customer';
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

/** The same, once the app may ask: after onboarding and the tour of the rewards, which the tabbed home doesn't have. */
export function registerOnceAllowed() {
  const { appInstalled, walkthrough } = store.getState();
  if (appInstalled && (walkthrough.includes('rewards_hub') || isExactlyTrue('menu,show_tab_menu')))
    registerForMessages();
}
