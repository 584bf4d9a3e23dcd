import type { AppState } from '@/core/state/app-state';

/** What decides which promotions and upsells a customer is offered. The store's state is one. */
export type Shop = Pick<AppState, 'orderItems' | 'menu' | 'sites' | 'selectedStore' | 'user' | 'promotions'>;

/** Only that of the state, for a screen that is drawn again when it changes. */
export const shopOf = ({ orderItems, menu, sites, selectedStore, user, promotions }: AppState): Shop => ({
  orderItems,
  menu,
  sites,
  selectedStore,
  user,
  promotions,
});
