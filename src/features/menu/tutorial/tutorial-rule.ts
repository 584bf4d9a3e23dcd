import { hasCoins } from '@/core/model/site';
import { nextPrompt } from '@/core/navigation/start-prompts';
import { registerForMessages } from '@/core/session/messages';
import { setWalkthrough } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import type { TutorialType } from './lessons';

/** Each is shown once, when nothing else is in the customer's way. */
export const isTutorialDue = (state: AppState, type: TutorialType) =>
  !state.loader.show &&
  !state.walkthrough.includes(type) &&
  (type !== 'checkout_button' || state.orderItems.length > 0) &&
  (type !== 'rewards_hub' || hasCoins(state)) &&
  nextPrompt(state) === null;

/** The customer has understood. Whoever knows the rewards is asked whether the brand may send messages. */
export function acknowledge(type: TutorialType) {
  if (store.getState().walkthrough.includes(type)) return;
  store.dispatch(setWalkthrough(type));
  if (type === 'rewards_hub') registerForMessages();
}
