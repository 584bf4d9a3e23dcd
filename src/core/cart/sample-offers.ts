import { shop } from '@/core/checkout/sample-shop';
import type { CartLine } from '@/core/model/cart';
import { type AppState, initialState } from '@/core/state/app-state';

/** For tests: the small shop's state with this cart. Its customer has a proven number and 5000 points. */
export function withCart(orderItems: CartLine[], more: Partial<AppState> = {}): AppState {
  const { site, menu, user, company } = shop();
  return { ...initialState, sites: [site], selectedStore: '1', menu, user, company, orderItems, ...more };
}
