import { api } from '@/core/backend';
import { unchanged } from '@/core/lifetime/late-reply';
import { patience, within, withRequestTimeout } from '@/core/lifetime/within';
import type { Customer } from '@/core/model/customer';
import type { Id } from '@/core/model/id';
import { writeNow } from '@/core/state/persistence';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';
import { forgetPerson } from './clear-customer';
import { authUserId } from './customer';
import { signedOut, signOut } from './sign-in';

/** The customer logs out; the listener clears what was theirs. False: it was refused, and nothing has changed. */
export async function logOut(): Promise<boolean> {
  if (auth.currentUser()) return within(patience, signOut(), false);
  // The service has nobody to report.
  signedOut();
  return true;
}

async function deleteRecord(company: Id, { id, firebase_id }: Customer) {
  if ((await withRequestTimeout(api.deleteCustomer({ company, customer_id: id }))) !== 'REQUEST_FAILED') return true;
  // Perhaps only the reply was lost. The search goes by who is signed in, so it tells only where that is this customer.
  if (!firebase_id || firebase_id !== authUserId()) return false;
  return (
    (await withRequestTimeout(api.searchCustomer({ company, site_id: store.getState().selectedStore }))) ===
    'INVALID_CUSTOMER'
  );
}

/** Deletes the signed-in customer, and leaves nothing of them on the device. False: the backend still has them. */
export async function deleteAccount(): Promise<boolean> {
  const { company, user } = store.getState();
  const samePerson = unchanged(authUserId);
  if (!company || !user || !(await deleteRecord(company.id, user))) return false;
  // Whoever has signed in while the reply was on its way keeps their account.
  if (auth.currentUser() && !samePerson()) return true;
  forgetPerson();
  writeNow(store);
  // The service refuses that long after a sign-in; they are then only signed out.
  if (auth.currentUser()) await within(patience, auth.deleteUser(), undefined);
  else signedOut();
  if (samePerson()) await signOut();
  return true;
}
