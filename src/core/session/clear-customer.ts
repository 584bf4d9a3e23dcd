import { hasId } from '@/core/model/id';
import type { Category } from '@/core/model/menu';
import { isOver, orderStatus } from '@/core/model/order';
import { openScenes } from '@/core/navigation/routes';
import type { SceneKey } from '@/core/navigation/scenes';
import { type AppState, initialState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { forgetPending } from '@/core/state/pending-orders';
import { RESTORE } from '@/core/state/reducers';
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

/** What belongs to the device or the brand, whoever holds it. */
type Staying =
  | 'accessToken'
  | 'appInstalled'
  | 'appLastOpened'
  | 'catalogLastUpdated'
  | 'categoryRestrictions'
  | 'company'
  | 'dealModal'
  | 'hiddenHomescreenGroups'
  | 'loader'
  | 'mobileAuth'
  | 'openingHours'
  | 'orderSessionTimestamp'
  | 'productGroupModal'
  | 'seenAlerts'
  | 'selectedCategory'
  | 'selectedStore'
  | 'showMenu'
  | 'sites'
  | 'statuses'
  | 'storeInfoModal'
  | 'theme'
  | 'typeFromLastVisit'
  | 'upsellEnabled'
  | 'upsells'
  | 'userHasSeenNewFeatures'
  | 'userSelectedLocalStore'
  | 'walkthrough';

/** After a log-out the same people go on using the device. Where the person is forgotten, a stranger may be next. */
type Departure = { isForgotten: boolean };

type Remains = {
  [Key in Exclude<keyof AppState, Staying>]: (state: AppState, departure: Departure) => AppState[Key];
};

/** Stays through a log-out, a customer's too, and goes when the person is forgotten. */
const untilForgotten =
  <Key extends keyof AppState>(key: Key) =>
  (state: AppState, { isForgotten }: Departure) =>
    (isForgotten ? initialState : state)[key];

const openedByCode = ({ promotions, unlockedPromotions }: AppState) =>
  promotions.filter(({ id }) => hasId(unlockedPromotions, id));

const withoutFavourites = (category: Category): Category =>
  category.products?.some(({ favourite }) => favourite)
    ? {
        ...category,
        products: category.products.map((each) => (each.favourite ? { ...each, favourite: false } : each)),
      }
    : category;

/** What is left of each value of the store that can hold something of a person. A new one has to be entered here or above. */
const remains: Remains = {
  user: () => false,
  orderHistory: () => initialState.orderHistory,
  savedCards: () => initialState.savedCards,
  activeOrders: (state) => {
    if (inKiosk(state)) return [];
    const { activeOrders, user } = state;
    const running = activeOrders.filter((order) => !isOver(orderStatus(order)));
    return user ? running.map((order) => ({ leftBy: user.id, ...order })) : running;
  },
  // The backend has made menu and promotions for this customer. It may be long until it answers for the next person.
  menu: ({ menu }) => {
    const plain = menu.map(withoutFavourites);
    return plain.some((category, position) => category !== menu[position]) ? plain : menu;
  },
  promotions: (state, { isForgotten }) => {
    if (state.user) return [];
    return isForgotten ? state.promotions.filter((each) => !openedByCode(state).includes(each)) : state.promotions;
  },
  lockedPromotions: (state, { isForgotten }) => {
    if (state.user) return [];
    return isForgotten ? [...state.lockedPromotions, ...openedByCode(state)] : state.lockedPromotions;
  },
  unlockedPromotions: untilForgotten('unlockedPromotions'),
  customerOrderOptions: ({ customerOrderOptions: { orderType, orderNotes, selectedDeliveryDetails } }, departure) => ({
    ...initialState.customerOrderOptions,
    orderType,
    ...(!departure.isForgotten && { orderNotes, selectedDeliveryDetails }),
  }),
  orderItems: untilForgotten('orderItems'),
  orderTypeData: untilForgotten('orderTypeData'),
  quickReordering: untilForgotten('quickReordering'),
  // A sign-in begins with a sign-out, and needs these two.
  tempUserDetails: untilForgotten('tempUserDetails'),
  verified_number: untilForgotten('verified_number'),
  kioskMode: ({ kioskMode }, { isForgotten }) =>
    isForgotten && kioskMode.nameForOrder ? { ...kioskMode, nameForOrder: '' } : kioskMode,
};

function leave(departure: Departure) {
  const before = store.getState();
  if (before.user) for (const scene of openScenes.get()) if (customersScenes.includes(scene.name)) scene.close();
  if (before.user || departure.isForgotten) forgetPending();
  const state = store.getState();
  const changes = Object.entries(remains).map(([key, remainder]) => [key, remainder(state, departure)]);
  store.dispatch({ type: RESTORE, state: Object.fromEntries(changes) });
}

/**
 * Leaves nothing of a customer in sight: no record, contact details, card, past orders, promotions or favourites. The
 * cart stays, with its notes and its delivery address.
 */
export const clearCustomer = () => leave({ isForgotten: false });

/**
 * Whoever has the device next finds nothing of this person, guest or customer, but an order that is under way. The
 * sign-out that follows brings everybody's promotions back.
 */
export const forgetPerson = () => leave({ isForgotten: true });
