import { findById, type Id } from '@/core/model/id';
import { registerOnceAllowed } from '@/core/session/messages';
import { afterPromotions } from '@/core/session/promotions';
import { updateAppInstalled } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { configured } from '@/core/theme';
import type { Show } from './state';

/** Whether the gift for completing onboarding can be given to whoever is signed in. */
export function isGiftDue(
  gift: Id | null,
  { user, promotions, selectedStore }: Pick<AppState, 'user' | 'promotions' | 'selectedStore'>,
) {
  const promotion = gift !== null && promotions.find(({ id }) => id === gift);
  if (!user || !promotion || promotion.claimed === true) return false;
  return findById(promotion.sites, selectedStore)?.available === true;
}

/** A gift that is due comes before the question whether the app may send messages. */
function welcome(show: Show) {
  const unlockedPromotion = configured<Id | null>('onboarding,promotion_id', null);
  show({ unlockedPromotion });
  if (!isGiftDue(unlockedPromotion, store.getState())) registerOnceAllowed();
}

/** The first start is over. Whether a customer has a gift is known only once their promotions have come. */
export function completeOnboarding(show: Show) {
  store.dispatch(updateAppInstalled(true));
  if (store.getState().user) afterPromotions(() => welcome(show));
  else welcome(show);
}
