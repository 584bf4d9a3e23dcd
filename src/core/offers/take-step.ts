import { openProduct } from '@/core/catalogue/open-product';
import { navigation } from '@/core/navigation';
import { signInFirst } from '@/core/session/sign-in-first';
import { filterOrderItems, setDealModal } from '@/core/state/actions';
import { store } from '@/core/state/store';
import type { Step } from './next-step';

/**
 * Carries out the step that `nextStep` found: opens a scene, or stores the new cart. Resolves to true when the customer
 * has signed in or verified their number. A "claim" is left to the caller, which calls `redeem` and shows the outcome.
 */
export async function takeStep(step: Step): Promise<boolean> {
  const { company, kioskMode } = store.getState();
  const isAtCheckout = navigation.isOpen('checkout');
  switch (step.to) {
    case 'sign-in':
    case 'verification': {
      const from = step.to === 'verification' ? step.to : undefined;
      const by = isAtCheckout ? 'phone' : 'sheet';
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
