// The rewards' screens come together, once the first screen stands.
export { ClubTab } from './club/club-tab';
export { RewardsModal } from './club/rewards-modal';
export { CoinSpinModal } from './coin-spin-modal';
export { RewardsHub, RewardsHubScene } from './hub/rewards-hub';
export { PromptSignUpModal, RewardLockedModal, RewardsBalanceModal } from './prompt-sheets';
export { PunchCardModal } from './punch-card/punch-card-modal';
export { RedeemCreditsSuccessModal } from './reward/redeemed-modal';
export { RewardModal } from './reward/reward-modal';
