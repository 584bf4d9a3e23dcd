import { api } from '@/core/backend';
import { Newest, unchanged } from '@/core/lifetime/late-reply';
import { withRequestTimeout } from '@/core/lifetime/within';
import { setLockedPromotions, setPromotions } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { signedInId } from './customer';

const requests = new Newest();
let latest = Promise.resolve(false);
let isUnderWay = false;

async function fetchAndStore(): Promise<boolean> {
  const { company, unlockedPromotions } = store.getState();
  if (!company) return false;
  const newest = requests.begin();
  isUnderWay = true;
  const samePerson = unchanged(signedInId, () => store.getState().unlockedPromotions);
  const reply = await withRequestTimeout(
    api.fetchPromotions({ company: company.id, customer_id: signedInId(), unlockedPromotions }),
  );
  if (!newest()) return latest;
  isUnderWay = false;
  if (reply === 'REQUEST_FAILED' || !samePerson()) return false;
  store.dispatch(setPromotions(reply.promotions));
  store.dispatch(setLockedPromotions(reply.locked_promotions));
  return true;
}

/**
 * Fetches the promotions of whoever is here, guest or customer; answers whether fresh ones are in the store. A reply
 * counts only for the person for whom it was asked, and a newer request answers for the older ones too.
 */
export function refreshPromotions(): Promise<boolean> {
  latest = fetchAndStore();
  return latest;
}

/** Runs a step now, or as soon as the promotions that were asked for have come or failed to. */
export function afterPromotions(step: () => void) {
  if (isUnderWay) void latest.then(step);
  else step();
}
