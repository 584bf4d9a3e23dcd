import type { Promotion } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import { nextStep, type Place } from '@/core/offers/next-step';
import { takeStep } from '@/core/offers/take-step';
import { store } from '@/core/state/store';

/**
 * Carries out a tap on a promotion. After a sign-in the list is opened, since it now holds the customer's own offers.
 */
export async function routePromotion(promotion: Promotion, place: Place, openedFrom = place) {
  const hasSignedIn = await takeStep(nextStep(promotion, place, store.getState()), openedFrom);
  const isInAccount = place === 'code-sheet' && !navigation.isOpen('checkout');
  if (hasSignedIn && !isInAccount) navigation.open('promotions');
}
