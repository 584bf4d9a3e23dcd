import { type Customer, creditOf, pointsOf } from '@/core/model/customer';
import { sameId } from '@/core/model/id';
import { changesBalance, type Promotion, pointsPriceAt } from '@/core/model/promotion';
import { type Redeemed, redeem, unanswered } from '@/core/promotions/redeem';
import { refreshCustomer, signedInId } from '@/core/session/customer';
import { store } from '@/core/state/store';

/** A redemption that got no answer: the customer as they were before it, and what it costs. */
type Doubt = { before: Customer; price: number };

/** By customer and reward. */
const doubts = new Map<string, Doubt>();

/** Looks at the customer's record to learn how a redemption ended. Null: it didn't go through. */
async function clearUp(key: string, { before, price }: Doubt, { id, name, type }: Promotion): Promise<Redeemed | null> {
  const now = await refreshCustomer();
  if (!now) return { refused: unanswered };
  doubts.delete(key);
  const spent = pointsOf(before) - pointsOf(now);
  // When its connection breaks, a device may send the request again by itself.
  const isPaid = spent > 0 && spent % price === 0;
  if (!isPaid || (type === 'credit' && creditOf(now) <= creditOf(before))) return null;
  return { rewards: [{ id, name, type: type === 'credit' || type === 'list_access' ? type : 'promotion' }] };
}

/** Redeems a reward so that "try again" never pays its coins twice: one that got no answer may have gone through. */
export async function redeemReward(reward: Promotion): Promise<Redeemed> {
  const key = JSON.stringify([String(signedInId()), String(reward.id)]);
  const earlier = doubts.get(key);
  const known = earlier && (await clearUp(key, earlier, reward));
  if (known) return known;

  const { user, selectedStore } = store.getState();
  const price = pointsPriceAt(reward, selectedStore);
  const outcome = await redeem({ promotion: reward });
  if (!user || !price) return outcome;
  if ('rewards' in outcome) {
    // Whatever it gave, it took coins.
    if (!outcome.rewards.some(changesBalance)) await refreshCustomer();
    return outcome;
  }
  if (!outcome.refused.unanswered) return outcome;

  const doubt = { before: user, price };
  doubts.set(key, doubt);
  // The next person's record says nothing about it.
  return (sameId(signedInId(), user.id) && (await clearUp(key, doubt, reward))) || outcome;
}
