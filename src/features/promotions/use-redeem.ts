import { useState } from 'react';
import { Keyboard } from 'react-native';
import { redeemReward } from '@/core/loyalty/redeem-reward';
import { type Promotion, type Reward, rewardKind } from '@/core/model/promotion';
import { type Refused, redeem } from '@/core/promotions/redeem';
import { refreshCustomer } from '@/core/session/customer';
import { easeNextLayout } from '@/ui/motion/layout';

export type Redemption = { applyingCode?: boolean; rewards?: Reward[]; refused?: Refused };

export const joinsList = (rewards: Reward[]) => rewards.some((reward) => rewardKind(reward) === 'list');

/** Redeems a code or a reward for a sheet, and holds the progress and the outcome for it to draw. */
export function useRedeem() {
  const [redemption, setRedemption] = useState<Redemption>({});
  const show = (next: Redemption) => {
    easeNextLayout();
    setRedemption(next);
  };

  /** Resolves to the rewards that were granted, if any. */
  const apply = async (claim: { code: string } | { promotion: Promotion }) => {
    if (redemption.applyingCode) return;
    Keyboard.dismiss();
    show({ applyingCode: true });
    const outcome: Redemption = await ('code' in claim ? redeem(claim) : redeemReward(claim.promotion));
    if (outcome.rewards && joinsList(outcome.rewards)) await refreshCustomer();
    show(outcome);
    return outcome.rewards;
  };

  return { ...redemption, apply, reset: () => show({}) };
}
