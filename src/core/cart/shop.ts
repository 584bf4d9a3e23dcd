import type { AppState } from '@/core/state/app-state';

/** What decides which promotions and upsells a customer is offered. The store's state is one. */
export type Shop = Pick<AppState, 'orderItems' | 'menu' | 'sites' | 'selectedStore' | 'user' | 'promotions'>;
