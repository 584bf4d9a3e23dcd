import { type Promotion, termsAt } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import type { SceneParams } from '@/core/navigation/scenes';
import type { Lock } from '@/core/promotions/rewards';
import { setShowMenu } from '@/core/state/actions';
import { store } from '@/core/state/store';

/** Says "Redeemed!". Whoever then wants to order is taken to the menu: `startOrder` shows it where it is hidden. */
export async function confirmReward(what: SceneParams<'redeemCreditsSuccessModal'>, startOrder: () => void) {
  if ((await navigation.ask('redeemCreditsSuccessModal', what)) !== 'order') return;
  navigation.backToMenu();
  startOrder();
}

export const tellCoinsLack = () =>
  navigation.open('rewardLockedModal', {
    title: 'Unlock this reward',
    body: "Earn 10 coins for every $1 spent.\nYou're almost there.",
  });

const tellHours = (reward: Promotion) =>
  navigation.open('rewardLockedModal', {
    timeLocked: true,
    title: 'Could not redeem reward',
    body: termsAt(reward, store.getState().selectedStore)?.time_restriction_message,
  });

/** Tells what locks a reward, or shows it and confirms what the customer did there. */
export async function openReward(reward: Promotion, lock: Lock, startOrder: () => void) {
  if (navigation.isOpen('rewardModal') || navigation.isOpen('rewardLockedModal')) return;
  if (lock === 'coins') return tellCoinsLack();
  if (lock === 'time') return tellHours(reward);
  const answer = await navigation.ask('rewardModal', { reward });
  if (answer) await confirmReward({ reward, inStore: answer === 'redeemed' }, startOrder);
}

/** How an order is started from a scene, which can't reach the home beneath it. */
export const showMenu = () => void store.dispatch(setShowMenu(true));
