import type { AppState } from '@/core/state/app-state';

/** What decides which promotions and upsells a customer is offered. The whole `AppState` can be passed as one. */
export type PromotionContext = Pick<
  AppState,
  | 'orderItems'
  | 'menu'
  | 'sites'
  | 'selectedStore'
  | 'user'
  | 'promotions'
  | 'company'
  | 'customerOrderOptions'
  | 'orderTypeData'
  | 'kioskMode'
  | 'dealModal'
>;

/** Picks these fields from the state, so that a connected screen redraws only when one of them changes. */
export const promotionContextOf = ({
  orderItems,
  menu,
  sites,
  selectedStore,
  user,
  promotions,
  company,
  customerOrderOptions,
  orderTypeData,
  kioskMode,
  dealModal,
}: AppState): PromotionContext => ({
  orderItems,
  menu,
  sites,
  selectedStore,
  user,
  promotions,
  company,
  customerOrderOptions,
  orderTypeData,
  kioskMode,
  dealModal,
});
