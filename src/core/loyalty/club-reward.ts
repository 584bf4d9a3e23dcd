import { unchanged } from '@/core/lifetime/late-reply';
import { isDeal, type Promotion } from '@/core/model/promotion';
import { nextStep } from '@/core/offers/next-step';
import { takeStep } from '@/core/offers/take-step';
import { withDeal } from '@/core/promotions/apply-deal';
import { lacksCoins } from '@/core/promotions/coins';
import { type Refused, unanswered } from '@/core/promotions/redeem';
import { signedInId } from '@/core/session/customer';
import { readyToAdd } from '@/core/setup/order-session';
import { filterOrderItems } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { redeemReward } from './redeem-reward';

const lacking: Refused = {
  title: 'Requirements not met',
  body: 'Add what this reward is for to your order first.',
};

function cartWith(deal: Promotion) {
  const { orderItems, selectedStore } = store.getState();
  return withDeal(orderItems, deal, selectedStore);
}

/**
 * What the button of a club's card does. A deal is redeemed first, and then bound to the cart as it is by then: one
 * that is refused mustn't stay in the order. Answers nothing where another screen goes on.
 */
export async function takeClubReward(promotion: Promotion): Promise<'taken' | 'coins-lack' | Refused | undefined> {
  if (promotion.type !== 'credit' && !(await readyToAdd())) return unanswered;
  if (lacksCoins(promotion, store.getState())) return 'coins-lack';
  const step = nextStep(promotion, 'club', store.getState());
  if (step.to !== 'claim') return void (await takeStep(step, 'club'));
  if (isDeal(promotion) && !cartWith(promotion)) return lacking;

  const samePerson = unchanged(signedInId);
  const outcome = isDeal(promotion) && promotion.in_store === true ? undefined : await redeemReward(promotion);
  if (!samePerson()) return undefined;
  if (outcome && 'refused' in outcome) return outcome.refused;
  if (!isDeal(promotion)) return 'taken';

  const cart = cartWith(promotion);
  if (!cart) return lacking;
  store.dispatch(filterOrderItems(cart));
  return 'taken';
}
