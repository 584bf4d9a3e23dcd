// One door, so that the three are fetched as one piece and what they share stays out of the app's start.
export { BirthdayModal } from './birthday-modal';
export { OnBoardingAlt } from './onboarding/on-boarding-alt';
export { PromptChain } from './prompt-chain';
