import { hasId } from '@/core/model/id';
import type { Category } from '@/core/model/menu';
import { openScenes } from '@/core/navigation/routes';
import type { SceneKey } from '@/core/navigation/scenes';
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
import { forgetPending } from '@/core/state/pending-orders';
import { store } from '@/core/state/store';

/** What these show, or have begun to save, is one customer's own. */
const customersScenes: SceneKey[] = [
  'addCard',
  'birthday',
  'lastOrderModal',
  'notifications',
  'orderHistory',
  'orderHistoryItem',
  'paymentsAndCredits',
  'savedAddresses',
  'savedAddressesModal',
  'supportForm',
  'updateAddress',
  'updateCard',
];

const withoutFavourites = (category: Category): Category =>
  category.products?.some(({ favourite }) => favourite)
    ? {
        ...category,
        products: category.products.map((each) => (each.favourite ? { ...each, favourite: false } : each)),
      }
    : category;

/** The backend has made menu and promotions for this customer. It may be long until it answers for the next person. */
function dropWhatWasTheirs() {
  for (const scene of openScenes.get()) if (customersScenes.includes(scene.name)) scene.close();
  forgetPending();
  store.dispatch(setPromotions([]));
  store.dispatch(setLockedPromotions([]));
  dropFavourites();
}

function dropFavourites() {
  const { menu } = store.getState();
  const plain = menu.map(withoutFavourites);
  if (plain.some((category, position) => category !== menu[position])) store.dispatch(saveMenu(plain));
}

/** Leaves nothing of a customer in sight: no record, contact details, card, past orders, promotions or favourites. */
export function clearCustomer() {
  const { orderType, orderNotes, selectedDeliveryDetails } = store.getState().customerOrderOptions;
  if (store.getState().user) dropWhatWasTheirs();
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

function lockWhatCodesOpened() {
  const { promotions, lockedPromotions, unlockedPromotions } = store.getState();
  const opened = promotions.filter(({ id }) => hasId(unlockedPromotions, id));
  store.dispatch(setPromotions(promotions.filter((each) => !opened.includes(each))));
  store.dispatch(setLockedPromotions([...lockedPromotions, ...opened]));
  store.dispatch(forgetUnlockedPromotions());
}

/**
 * Whoever has the device next finds nothing of this person, guest or customer, but an order that is under way. The
 * sign-out that follows brings everybody's promotions back.
 */
export function forgetPerson() {
  forgetPending();
  clearCustomer();
  lockWhatCodesOpened();
  dropFavourites();
  const { customerOrderOptions } = store.getState();
  store.dispatch(
    updateCustomerOrderOptions({ ...customerOrderOptions, orderNotes: '', selectedDeliveryDetails: null }),
  );
  store.dispatch(clearOrderItems());
  store.dispatch(setOrderTypeData(null));
  store.dispatch(setSavedCards([]));
  store.dispatch(setTempUserDetails(null));
  store.dispatch(setVerifiedNumber(null));
}
