import { api } from '@/core/backend';
import { resolveToken } from '@/core/backend/client';
import { kioskSession } from '@/core/kiosk/session';
import { inTurns } from '@/core/lifetime/in-turn';
import { unchanged } from '@/core/lifetime/late-reply';
import { withRequestTimeout } from '@/core/lifetime/within';
import type { Id } from '@/core/model/id';
import { authUserId, signedInId } from '@/core/session/customer';
import { inKiosk } from '@/core/state/in-kiosk';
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

/**
 * Returns a step that checks the present customer out, even when they are signed out by then: it has their access token.
 * Whoever walks off from a kiosk mustn't pay for what the staff sell to the next one.
 */
function checkOutOf(site_id: Id) {
  const { company } = store.getState();
  const customer_id = signedInId();
  const token = resolveToken();
  return () =>
    void inTurn(async () => {
      const accessToken = await token;
      if (!company || customer_id === null || accessToken === 'REQUEST_FAILED') return;
      await withRequestTimeout(api.checkOut({ company: company.id, customer_id, site_id, accessToken }));
    });
}

/** Tells the staff of a site that the customer stands at their counter. */
export function checkIn(site: Id) {
  if (inKiosk()) kioskSession().add(checkOutOf(site));
  return tell('checkIn', () => site);
}

/** Without a site it is that of the last check-in, else the selected one. */
export const checkOut = (site?: Id) =>
  tell('checkOut', () => site ?? counterMemory().site ?? store.getState().selectedStore);
