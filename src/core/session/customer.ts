import { api } from '@/core/backend';
import { inTurns } from '@/core/lifetime/in-turn';
import { Newest, unchanged } from '@/core/lifetime/late-reply';
import { withRequestTimeout } from '@/core/lifetime/within';
import { type Customer, type CustomerUpdate, customerId } from '@/core/model/customer';
import { setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { auth } from '@/platform/auth';
import type { AuthUser } from '@/platform/auth/contract';

/** The signed-in customer's id, or null. */
export const signedInId = () => customerId(store.getState().user);

/** Who is signed in to the authentication service. */
export const authUserId = () => auth.currentUser()?.id;

const refreshes = new Newest();

/** Stores a record that is newer than what any refresh under way will bring. */
export function storeCustomer(customer: Customer) {
  refreshes.begin();
  store.dispatch(setUser(customer));
}

/**
 * Fetches the signed-in customer again, and answers the record while the same person is signed in. Only the newest
 * reply is stored.
 */
export async function refreshCustomer(): Promise<Customer | undefined> {
  const { company, selectedStore } = store.getState();
  const id = signedInId();
  if (!company || id === null) return;
  const newest = refreshes.begin();
  const samePerson = unchanged(signedInId);
  const customer = await withRequestTimeout(
    api.fetchCustomer({ company: company.id, customer_id: id, site_id: selectedStore }),
  );
  if (customer === 'REQUEST_FAILED' || !customer.id || !samePerson()) return;
  if (newest()) store.dispatch(setUser(customer));
  return customer;
}

/** "INVALID_CUSTOMER_ACTION": another account has the number. */
export type Refusal = 'REQUEST_FAILED' | 'INVALID_CUSTOMER' | 'INVALID_CUSTOMER_ACTION';

const inTurn = inTurns();

/** Changes the signed-in customer's record and stores the reply. Changes go out in turn, each for whoever asked. */
export function changeCustomer(update: CustomerUpdate): Promise<Customer | Refusal> {
  const samePerson = unchanged(signedInId, authUserId);
  return inTurn(async () => {
    const { company, selectedStore: site_id } = store.getState();
    const customer_id = signedInId();
    if (!company || customer_id === null || !samePerson()) return 'REQUEST_FAILED';
    const reply = await withRequestTimeout(
      api.updateCustomer({ company: company.id, customer_id, site_id, user: update }),
    );
    if (typeof reply === 'string') return reply;
    if (!reply.id || !samePerson()) return 'REQUEST_FAILED';
    storeCustomer(reply);
    return reply;
  });
}

export const photoOf = ({ photoUrl }: AuthUser) => (photoUrl ? `${photoUrl}?height=600` : null);

/** What a change of the customer's details says of their account with the authentication service. */
export function accountDetails(): Pick<CustomerUpdate, 'firebase_id' | 'photo'> {
  const user = auth.currentUser();
  return user ? { firebase_id: user.id, photo: photoOf(user) } : { firebase_id: '', photo: '' };
}
