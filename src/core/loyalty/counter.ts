import { api } from '@/core/backend';
import { inTurns } from '@/core/lifetime/in-turn';
import { unchanged } from '@/core/lifetime/late-reply';
import { withRequestTimeout } from '@/core/lifetime/within';
import type { Id } from '@/core/model/id';
import { authUserId, signedInId } from '@/core/session/customer';
import { store } from '@/core/state/store';
import { counterMemory, remember } from './counter-memory';

/** A check-out that overtook its check-in would leave the customer checked in. */
const inTurn = inTurns();

/** Answers whether the backend did it. It goes out for whoever asked, or not at all. */
function tell(operation: 'checkIn' | 'checkOut', siteInItsTurn: () => Id | null) {
  const samePerson = unchanged(signedInId, authUserId);
  return inTurn(async () => {
    const { company } = store.getState();
    const customer_id = signedInId();
    if (!company || customer_id === null || !samePerson()) return false;
    const site_id = siteInItsTurn();
    remember({ inDoubt: true, ...(operation === 'checkIn' && { site: site_id }) });
    const done = (await withRequestTimeout(api[operation]({ company: company.id, customer_id, site_id }))) === true;
    if (done && operation === 'checkIn') remember({ inDoubt: false, handedOver: false });
    return done;
  });
}

/** Tells the staff of a site that the customer stands at their counter. */
export const checkIn = (site: Id) => tell('checkIn', () => site);

/** Without a site it is that of the last check-in, else the selected one. */
export const checkOut = (site?: Id) =>
  tell('checkOut', () => site ?? counterMemory().site ?? store.getState().selectedStore);
