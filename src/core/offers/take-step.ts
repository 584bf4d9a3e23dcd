import { openProduct } from '@/core/catalogue/open-product';
import { navigation } from '@/core/navigation';
import { signInFirst } from '@/core/session/sign-in-first';
import { filterOrderItems, setDealModal } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { isExactlyTrue } from '@/core/theme';
import type { Place, Step } from './next-step';

/** Only the menu has a sign-in sheet of its own; elsewhere the phone number comes first. */
function hasSignInSheet(place: Place) {
  if (navigation.isOpen('checkout')) return false;
  // On the tabbed home this sheet belongs to the tabs, not to the menu.
  if (place === 'deal-sheet') return !isExactlyTrue('menu,show_tab_menu');
  return place === 'list' || place === 'banner';
}

/**
 * Carries out the step that `nextStep` found: opens a scene, or stores the new cart. Resolves to true when the customer
 * has signed in or verified their number. A "claim" is left to the caller, which calls `redeem` and shows the outcome.
 */
export async function takeStep(step: Step, place: Place): Promise<boolean> {
  const { company, kioskMode } = store.getState();
  const isAtCheckout = navigation.isOpen('checkout');
  switch (step.to) {
    case 'sign-in':
    case 'verification': {
      const from = step.to === 'verification' ? step.to : undefined;
      const by = hasSignInSheet(place) ? 'sheet' : 'phone';
      return Boolean(await signInFirst('PROMOTIONS', { from, by }));
    }
    case 'cart':
      store.dispatch(filterOrderItems(step.cart));
      break;
    case 'customiseItem':
      openProduct(step.products[0], step.terms);
      break;
    case 'productItems':
      navigation.open('productItems', {
        ...step.terms,
        fromPromotions: true,
        categoryID: null,
        categoryTitle: 'Products',
        products: step.products,
      });
      break;
    case 'deal':
    case 'combo': {
      // The step-by-step combo sheet is shown over the menu only, and not at a kiosk.
      const useUpsell = step.to === 'combo' && !isAtCheckout && !kioskMode.enabled;
      store.dispatch(setDealModal({ selectedDeal: step.promotion, categories: null, company, useUpsell }));
    }
  }
  return false;
}
