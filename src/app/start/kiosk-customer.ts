import { clearCustomer } from '@/core/session/log-out';
import { setOrderTypeData, updateCustomerOrderOptions } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';

/** Whoever stands before a kiosk next finds nothing of the customer before. */
export function forgetKioskCustomer() {
  if (auth.currentUser()) auth.signOut().catch((cause) => console.warn('Signing out failed', cause));
  clearCustomer();
  store.dispatch(updateCustomerOrderOptions({ ...store.getState().customerOrderOptions, orderNotes: '' }));
  store.dispatch(setOrderTypeData(null));
}
