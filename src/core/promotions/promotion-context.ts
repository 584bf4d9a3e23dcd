import type { AppState } from '@/core/state/app-state';

const parts = [
  'orderItems',
  'menu',
  'sites',
  'selectedStore',
  'user',
  'promotions',
  'company',
  'customerOrderOptions',
  'orderTypeData',
  'kioskMode',
  'dealModal',
] as const;

/** What decides which promotions and upsells a customer is offered. The whole `AppState` can be passed as one. */
export type PromotionContext = Pick<AppState, (typeof parts)[number]>;

/** Picks these parts of the state, so that a connected screen redraws only when one of them changes. */
export const promotionContextOf = (state: AppState) =>
  Object.fromEntries(parts.map((part) => [part, state[part]])) as PromotionContext;
