import type { AppState } from '@/core/state/app-state';

/** What decides which promotions and upsells a customer is offered. The store's state is one. */
export type PromotionContext = Pick<
  AppState,
  'orderItems' | 'menu' | 'sites' | 'selectedStore' | 'user' | 'promotions'
>;

/** Only that of the state, for a screen that is drawn again when it changes. */
export const promotionContextOf = ({
  orderItems,
  menu,
  sites,
  selectedStore,
  user,
  promotions,
}: AppState): PromotionContext => ({
  orderItems,
  menu,
  sites,
  selectedStore,
  user,
  promotions,
});
