import { shallowEqual } from 'react-redux';
import type { CartLine } from '@/core/model/cart';
import { withoutGroup } from '@/core/model/cart-rows';
import type { Id } from '@/core/model/id';
import type { AppState, KioskModeState } from './app-state';

/** What an action does to the one key it concerns. */
type Effect<K extends keyof AppState, Data> = { key: K; next: (value: AppState[K], data: Data) => AppState[K] };

const on = <K extends keyof AppState, Data>(key: K, next: Effect<K, Data>['next']): Effect<K, Data> => ({ key, next });

const replace = <K extends keyof AppState>(key: K) => on(key, (_value, data: AppState[K]) => data);

const empty = <K extends keyof AppState>(key: K) => on(key, (_value, _data: undefined) => [] as unknown as AppState[K]);

type ListKey = { [K in keyof AppState]: AppState[K] extends unknown[] ? K : never }[keyof AppState];

const append = <K extends ListKey>(key: K) =>
  on(key, (list, entry: AppState[K][number]) => [...list, entry] as AppState[K]);

/** Of several orders with the same id, the last is meant. */
const activeOrderIndex = (orders: AppState['activeOrders'], portalId: Id) =>
  orders.findLastIndex((order) => order.portal_id === portalId);

const changeOrder = <Data>(
  portalId: (data: Data) => Id,
  change: (data: Data) => Partial<AppState['activeOrders'][number]>,
) =>
  on('activeOrders', (orders, data: Data) => {
    const position = activeOrderIndex(orders, portalId(data));
    return orders.map((order, index) => (index === position ? { ...order, ...change(data) } : order));
  });

export const effects = {
  ADD_ORDER_ITEM: append('orderItems'),
  DELETE_ORDER_ITEM: on('orderItems', (cart, position: number) => withoutGroup(cart, position)),
  EDIT_ORDER_ITEM: on('orderItems', (cart, { itemIndex, orderItem }: { itemIndex: number; orderItem: CartLine }) =>
    cart.map((line, index) => (index === itemIndex ? orderItem : line)),
  ),
  CLEAR_ORDER_ITEMS: empty('orderItems'),
  UPDATE_ORDER_ITEMS: replace('orderItems'),
  UPDATE_ACTIVE_ORDERS: on('activeOrders', (_orders, order: AppState['activeOrders'][number]) => [order]),
  DELETE_ACTIVE_ORDER: on('activeOrders', (orders, portalId: Id) => {
    const position = activeOrderIndex(orders, portalId);
    return orders.filter((_order, index) => index !== position);
  }),
  REVIEW_ACTIVE_ORDER: changeOrder(
    (portalId: Id) => portalId,
    () => ({ reviewed: true }),
  ),
  MERGE_ACTIVE_ORDER: changeOrder(
    ({ portalId }: { portalId: Id; news: Partial<AppState['activeOrders'][number]> }) => portalId,
    ({ news }) => news,
  ),
  CLEAR_ACTIVE_ORDERS: empty('activeOrders'),
  UPDATE_CUSTOMER_ORDER_OPTIONS: replace('customerOrderOptions'),
  UPDATE_MENU: replace('menu'),
  UPDATE_WALKTHROUGH: append('walkthrough'),
  UPDATE_SELECTED_STORE: on('selectedStore', (_value, id: Id | null) => (id === null ? null : String(id))),
  UPDATE_LOADER: replace('loader'),
  UPDATE_USER: replace('user'),
  UPDATE_SITES: replace('sites'),
  UPDATE_SAVED_CARDS: replace('savedCards'),
  UPDATE_OPENING_HOURS: replace('openingHours'),
  UPDATE_PROMOTIONS: replace('promotions'),
  UPDATE_TEMP_MOBILE_AUTH: replace('mobileAuth'),
  UPDATE_APP_LAST_OPENED: replace('appLastOpened'),
  UPDATE_DEAL_MODAL: replace('dealModal'),
  HIDE_HOMESCREEN_GROUP: append('hiddenHomescreenGroups'),
  RESET_HOMESCREEN_GROUPS: empty('hiddenHomescreenGroups'),
  UPDATE_ACCESS_TOKEN: replace('accessToken'),
  UPDATE_PRODUCT_GROUP_MODAL: replace('productGroupModal'),
  SET_APP_INSTALLED: replace('appInstalled'),
  SET_THEME: replace('theme'),
  UPDATE_CATALOG_LAST_UPDATED: replace('catalogLastUpdated'),
  SET_UPSELLS: replace('upsells'),
  UPDATE_STORE_INFO_MODAL: replace('storeInfoModal'),
  UPDATE_QUICK_REORDERING: replace('quickReordering'),
  UPDATE_COMPANY: replace('company'),
  UPDATE_SELECTED_CATEGORY: replace('selectedCategory'),
  UPDATE_CATEGORY_RESTRICTIONS: replace('categoryRestrictions'),
  UPDATE_ORDER_SESSION_TIMESTAMP: replace('orderSessionTimestamp'),
  UPDATE_ORDER_TYPE_DATA: replace('orderTypeData'),
  UPDATE_TYPE_FROM_LAST_VISIT: replace('typeFromLastVisit'),
  ENABLE_UPSELL: replace('upsellEnabled'),
  UPDATE_LOCKED_PROMOTION: replace('lockedPromotions'),
  ADD_UNLOCKED_PROMOTION: append('unlockedPromotions'),
  UPDATE_TEMP_USER_DETAILS: replace('tempUserDetails'),
  UPDATE_STATUSES: replace('statuses'),
  UPDATE_VERIFIED_NUMBER: replace('verified_number'),
  UPDATE_SHOW_MENU: replace('showMenu'),
  UPDATE_USER_HAS_SEEN_UPDATES: append('userHasSeenNewFeatures'),
  UPDATE_SEEN_ALERTS: on('seenAlerts', (alerts, alert: AppState['seenAlerts'][number]) => [alert, ...alerts]),
  SET_USER_LOCAL_STORE: replace('userSelectedLocalStore'),
  UPDATE_ORDER_HISTORY: replace('orderHistory'),
  SET_KIOSK_ENABLED: on('kioskMode', (kiosk, enabled: boolean) => ({ ...kiosk, enabled })),
  SET_KIOSK_DATA: on('kioskMode', (kiosk, data: Partial<KioskModeState>) => ({ ...kiosk, ...data })),
};

export type ActionType = keyof typeof effects;
export type ActionData<T extends ActionType> = Parameters<(typeof effects)[T]['next']>[1];

/** The opening hours alone travel in `hours`. */
export type StoreAction<T extends ActionType = ActionType> = { type: T; data?: ActionData<T>; hours?: ActionData<T> };

/** Lays values over the state that the device kept. */
export const RESTORE = 'RESTORE';
type RestoreAction = { type: typeof RESTORE; state: Partial<AppState> };

export type AnyAction = StoreAction | RestoreAction;

/** Dates have no members to compare, and an empty list is no empty record. */
const sameContent = (a: unknown, b: unknown) =>
  !(a instanceof Date) && Array.isArray(a) === Array.isArray(b) && shallowEqual(a, b);

export function reduce(state: AppState, action: AnyAction): AppState {
  if (action.type === RESTORE) return { ...state, ...(action as RestoreAction).state };
  const effect = effects[action.type as ActionType] as Effect<keyof AppState, unknown> | undefined;
  if (!effect) return state;
  const { data, hours } = action as StoreAction;
  const value = state[effect.key];
  const next = effect.next(value, action.type === 'UPDATE_OPENING_HOURS' ? hours : data);
  // A value with the same content stays the same object, so that no screen draws for it.
  return sameContent(value, next) ? state : { ...state, [effect.key]: next };
}
