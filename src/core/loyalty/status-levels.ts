import { api } from '@/core/backend';
import { Newest } from '@/core/lifetime/late-reply';
import { signedInId } from '@/core/session/customer';
import { setStatuses } from '@/core/state/actions';
import { store } from '@/core/state/store';

const refreshes = new Newest();

/** Fetches the levels that a customer can reach. Where that fails, the stored ones stay. */
export async function refreshStatuses() {
  const { company } = store.getState();
  if (!company) return;
  const newest = refreshes.begin();
  const statuses = await api.getStatuses({ company: company.id, customer_id: signedInId() });
  if (!Array.isArray(statuses) || !newest()) return;
  if (JSON.stringify(statuses) !== JSON.stringify(store.getState().statuses)) store.dispatch(setStatuses(statuses));
}
