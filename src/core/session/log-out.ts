import { forgetKept } from '@/core/checkout/kept';
import { hasId } from '@/core/model/id';
import type { Category } from '@/core/model/menu';
import {
  clearOrderItems,
  forgetUnlockedPromotions,
  saveMenu,
  setLockedPromotions,
  setOrderHistory,
  setOrderTypeData,
  setPromotions,
  setSavedCards,
  setTempUserDetails,
  setUser,
  setVerifiedNumber,
  updateCustomerOrderOptions,
} from '@/core/state/actions';
import { initialState } from '@/core/state/app-state';
import { store } from '@/core/state/store';

/** Leaves nothing of a customer behind: no record, no contact details, no card, no past orders. */
export function clearCustomer() {
  const { orderType, orderNotes, selectedDeliveryDetails } = store.getState().customerOrderOptions;
  if (store.getState().user) forgetKept();
  store.dispatch(setUser(false));
  store.dispatch(
    updateCustomerOrderOptions({
      ...initialState.customerOrderOptions,
      orderType,
      orderNotes,
      selectedDeliveryDetails,
    }),
  );
  store.dispatch(setOrderHistory([]));
}

/** A customer's promotions are all their own. Of a guest's, those that their codes opened are locked again. */
function forgetPromotions() {
  const { user, promotions, lockedPromotions, unlockedPromotions } = store.getState();
  const opened = promotions.filter(({ id }) => hasId(unlockedPromotions, id));
  store.dispatch(setPromotions(user ? [] : promotions.filter((each) => !opened.includes(each))));
  store.dispatch(setLockedPromotions(user ? [] : [...lockedPromotions, ...opened]));
  store.dispatch(forgetUnlockedPromotions());
}

const withoutFavourites = (category: Category): Category =>
  category.products?.some(({ favourite }) => favourite)
    ? {
        ...category,
        products: category.products.map((each) => (each.favourite ? { ...each, favourite: false } : each)),
      }
    : category;

/**
 * Whoever has the device next finds nothing of this person, guest or customer, but an order that is under way. The
 * sign-out that follows brings everybody's promotions back.
 */
export function forgetPerson() {
  forgetPromotions();
  forgetKept();
  clearCustomer();
  const { customerOrderOptions, menu } = store.getState();
  store.dispatch(
    updateCustomerOrderOptions({ ...customerOrderOptions, orderNotes: '', selectedDeliveryDetails: null }),
  );
  store.dispatch(clearOrderItems());
  store.dispatch(setOrderTypeData(null));
  store.dispatch(setSavedCards([]));
  store.dispatch(setTempUserDetails(null));
  store.dispatch(setVerifiedNumber(null));
  store.dispatch(saveMenu(menu.map(withoutFavourites)));
}
