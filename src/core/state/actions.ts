import type { ThunkAction } from 'redux-thunk';
import type { AppState } from './app-state';
import type { ActionData, ActionType, StoreAction } from './reducers';

type Step = ThunkAction<void, AppState, undefined, StoreAction>;

type Creators<T extends ActionType> =
  undefined extends ActionData<T>
    ? [plain: () => StoreAction<T>, wrapper: () => Step]
    : [plain: (data: ActionData<T>) => StoreAction<T>, wrapper: (data: ActionData<T>) => Step];

/** A creator of the action, and the step that screens hand to the store to dispatch it. */
const creators = <T extends ActionType>(type: T, member: 'data' | 'hours' = 'data') => {
  const plain = (data?: ActionData<T>): StoreAction<T> => ({ type, ...(data !== undefined && { [member]: data }) });
  const wrapper =
    (data?: ActionData<T>): Step =>
    (dispatch) => {
      dispatch(plain(data));
    };
  return [plain, wrapper] as unknown as Creators<T>;
};

// The cart
/** `updateOrderItems` adds one line to the cart. */
export const [addOrderItem, updateOrderItems] = creators('ADD_ORDER_ITEM');
export const [updateOrderItem, editOrderItem] = creators('EDIT_ORDER_ITEM');
/** `filterOrderItems` replaces the whole cart. */
export const [setOrderItems, filterOrderItems] = creators('UPDATE_ORDER_ITEMS');
export const [deleteOrderItem, removeOrderItem] = creators('DELETE_ORDER_ITEM');
export const [setOrderOptionsClear, clearOrderItems] = creators('CLEAR_ORDER_ITEMS');

// The order in preparation, and those after it
export const [setCustomerOrderOptions, updateCustomerOrderOptions] = creators('UPDATE_CUSTOMER_ORDER_OPTIONS');
export const [updateOrderTypeData, setOrderTypeData] = creators('UPDATE_ORDER_TYPE_DATA');
export const [updateTypeFromLastVisit, setTypeFromLastVisit] = creators('UPDATE_TYPE_FROM_LAST_VISIT');
export const [updateOrderSessionTimestamp, setOrderSessionTimestamp] = creators('UPDATE_ORDER_SESSION_TIMESTAMP');
export const [updateActiveOrders, setActiveOrder] = creators('UPDATE_ACTIVE_ORDERS');
export const [mergeActiveOrder, mergeIntoActiveOrder] = creators('MERGE_ACTIVE_ORDER');
export const [deleteActiveOrder, removeActiveOrder] = creators('DELETE_ACTIVE_ORDER');
export const [reviewOrder, reviewActiveOrder] = creators('REVIEW_ACTIVE_ORDER');
export const [clearActiveOrders, resetActiveOrders] = creators('CLEAR_ACTIVE_ORDERS');
export const [updateOrderHistory, setOrderHistory] = creators('UPDATE_ORDER_HISTORY');
export const [updateQuickReordering, setQuickReordering] = creators('UPDATE_QUICK_REORDERING');

// Sites and the menu
export const [updateSites, setSites] = creators('UPDATE_SITES');
export const [updateSelectedStore, setSelectedStore] = creators('UPDATE_SELECTED_STORE');
export const [updateUserLocalStore, setUserSelectedLocalStore] = creators('SET_USER_LOCAL_STORE');
export const [updateOpeningHours, setOpeningHours] = creators('UPDATE_OPENING_HOURS', 'hours');
export const clearOpeningHours = () => setOpeningHours({});
export const [updateMenu, saveMenu] = creators('UPDATE_MENU');
export const [updateCatalogLastUpdated, setCatalogLastUpdated] = creators('UPDATE_CATALOG_LAST_UPDATED');
export const [updateCategoryRestrictions, setCategoryRestrictions] = creators('UPDATE_CATEGORY_RESTRICTIONS');
export const [updateSelectedCategory, setSelectedCategory] = creators('UPDATE_SELECTED_CATEGORY');

// Promotions and upsells
export const [updatePromotions, setPromotions] = creators('UPDATE_PROMOTIONS');
export const [updateLockedPromotions, setLockedPromotions] = creators('UPDATE_LOCKED_PROMOTION');
export const [setUnlockedPromotion, addUnlockedPromotion] = creators('ADD_UNLOCKED_PROMOTION');
export const [setUpsells, updateUpsells] = creators('SET_UPSELLS');
export const [setUpsellEnabled, enableUpsell] = creators('ENABLE_UPSELL');

// The customer
export const [updateUser, setUser] = creators('UPDATE_USER');
export const [updateTempUserDetails, setTempUserDetails] = creators('UPDATE_TEMP_USER_DETAILS');
export const [updateVerifiedNumber, setVerifiedNumber] = creators('UPDATE_VERIFIED_NUMBER');
export const [updateStatuses, setStatuses] = creators('UPDATE_STATUSES');
export const [updateSavedCards, setSavedCards] = creators('UPDATE_SAVED_CARDS');
export const [updateTempMobileAuth, setTempMobileAuth] = creators('UPDATE_TEMP_MOBILE_AUTH');

// The brand and the app
export const [updateCompany, setCompany] = creators('UPDATE_COMPANY');
export const [setTheme, updateTheme] = creators('SET_THEME');
export const [setAppInstalled, updateAppInstalled] = creators('SET_APP_INSTALLED');
export const [updateAppLastOpened, setAppLastOpened] = creators('UPDATE_APP_LAST_OPENED');
export const [updateAccessToken, setAccessToken] = creators('UPDATE_ACCESS_TOKEN');
export const [setKioskEnabled, updateKioskEnabled] = creators('SET_KIOSK_ENABLED');
export const [setKioskModeData, updateKioskData] = creators('SET_KIOSK_DATA');

// What is shown, and what was seen
export const [updateLoader, setLoader] = creators('UPDATE_LOADER');
export const [updateShowMenu, setShowMenu] = creators('UPDATE_SHOW_MENU');
export const [updateDealModal, setDealModal] = creators('UPDATE_DEAL_MODAL');
export const [updateProductGroupModal, setProductGroupModal] = creators('UPDATE_PRODUCT_GROUP_MODAL');
export const [updateStoreInfoModal, setStoreInfoModal] = creators('UPDATE_STORE_INFO_MODAL');
export const [updateHomescreenGroup, hideGroup] = creators('HIDE_HOMESCREEN_GROUP');
export const [resetHomescreenGroups, resetGroups] = creators('RESET_HOMESCREEN_GROUPS');
export const [updateWalkthrough, setWalkthrough] = creators('UPDATE_WALKTHROUGH');
export const [updateUserHasSeenUpdates, setUserHasSeenNewFeatures] = creators('UPDATE_USER_HAS_SEEN_UPDATES');
export const [updateSeenAlerts, setSeenAlerts] = creators('UPDATE_SEEN_ALERTS');
