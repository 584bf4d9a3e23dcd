import { api } from '@/core/backend';
import { Newest, unchanged } from '@/core/lifetime/late-reply';
import { customerId } from '@/core/model/customer';
import { setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';

/** The signed-in customer's id, or null. */
export const signedInId = () => customerId(store.getState().user);

const refreshes = new Newest();

/** Fetches the signed-in customer again. Only the newest reply counts, and only while the same person is signed in. */
export async function refreshCustomer() {
  const { company, selectedStore } = store.getState();
  const id = signedInId();
  if (!company || id === null) return;
  const newest = refreshes.begin();
  const samePerson = unchanged(signedInId);
  const customer = await api.fetchCustomer({ company: company.id, customer_id: id, site_id: selectedStore });
  if (customer !== 'REQUEST_FAILED' && customer.id && newest() && samePerson()) store.dispatch(setUser(customer));
}
