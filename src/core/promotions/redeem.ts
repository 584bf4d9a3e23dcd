import { api } from '@/core/backend';
import { unchanged } from '@/core/lifetime/late-reply';
import { withRequestTimeout } from '@/core/lifetime/within';
import { changesBalance, type Promotion, type RedeemResult, type Reward, rewardKind } from '@/core/model/promotion';
import { openScenes } from '@/core/navigation/routes';
import { refreshCustomer, signedInId } from '@/core/session/customer';
import { refreshPromotions } from '@/core/session/promotions';
import { addUnlockedPromotion } from '@/core/state/actions';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';

/** What is redeemed: a code as it was typed, or a reward from the list. */
export type Claim = { code: string } | { promotion: Pick<Promotion, 'id'> };

export type Refused = {
  title: string;
  body: string;
  /** Signing in would help. */
  signIn?: boolean;
  /** The reply was lost or unreadable, so the reward may have been granted all the same. */
  unanswered?: boolean;
};

export type Redeemed = { rewards: Reward[] } | { refused: Refused };

/** Delay before the request, in milliseconds, for the keyboard to close and the spinner to appear. */
const lead = 500;

const wentWrong = 'Something went wrong';

export const unanswered: Refused = {
  title: wentWrong,
  body: 'Check your internet connection and try again',
  unanswered: true,
};

const titles = new Map<string | undefined, string>([
  ['CODE_EXPIRED', 'Code expired'],
  ['CODE_CLAIMED', 'Code claimed'],
  ['INVALID_CODE', 'Invalid code'],
]);

function outcomeOf(reply: RedeemResult | 'REQUEST_FAILED'): Redeemed {
  if (reply === 'REQUEST_FAILED') return { refused: unanswered };
  const { errors } = reply;
  const rewards = Array.isArray(reply.rewards) ? reply.rewards : [];
  if (!errors?.code && !rewards.some(rewardKind)) return { refused: unanswered };
  if (!errors) return { rewards };
  if (errors.code === 'AUTHENTICATION_REQUIRED') {
    return {
      refused: { title: 'Account required', body: 'An account is required to claim this promotion.', signIn: true },
    };
  }
  return { refused: { title: titles.get(errors.code) ?? wentWrong, body: errors.detail } };
}

/** The backend keeps no record of a guest, so the device remembers the promotions that their codes unlocked. */
function rememberForGuest(rewards: Reward[]) {
  for (const { id } of rewards) {
    const { user, unlockedPromotions } = store.getState();
    if (!user && typeof id === 'string' && !unlockedPromotions.includes(id)) store.dispatch(addUnlockedPromotion(id));
  }
}

/** Identifies a kiosk's present customer: for each one the first scene is opened anew. */
const kioskVisit = () => inKiosk() && openScenes.get()[0];

async function ask(claim: Claim): Promise<Redeemed> {
  const { company } = store.getState();
  const samePerson = unchanged(signedInId, kioskVisit);
  await new Promise((resolve) => setTimeout(resolve, lead));
  if (!company || !samePerson()) return { refused: unanswered };
  const named = 'code' in claim ? claim : { promotion_id: claim.promotion.id };
  const outcome = outcomeOf(
    await withRequestTimeout(api.redeemReward({ company: company.id, customer_id: signedInId(), ...named })),
  );
  if (!samePerson()) return outcome;
  if ('refused' in outcome) {
    // This try or an earlier one may have been granted, with its reply lost.
    void Promise.all([refreshPromotions(), refreshCustomer()]);
    return outcome;
  }

  const promotions = outcome.rewards.filter((reward) => rewardKind(reward) === 'promotion');
  rememberForGuest(promotions);
  if (promotions.length > 0) await refreshPromotions();
  if (outcome.rewards.some(changesBalance)) await refreshCustomer();
  return outcome;
}

const underWay = new Map<string, Promise<Redeemed>>();

/**
 * Redeems a code or claims a reward, and brings the promotions, points and credit up to date before it answers.
 * Whoever asks for the same while that runs gets the same answer: nothing is claimed twice.
 */
export function redeem(claim: Claim): Promise<Redeemed> {
  const key = JSON.stringify([signedInId(), 'code' in claim ? claim : String(claim.promotion.id)]);
  const answer = underWay.get(key) ?? ask(claim).finally(() => underWay.delete(key));
  underWay.set(key, answer);
  return answer;
}
