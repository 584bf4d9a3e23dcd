import type { MenuRow } from '@/core/model/menu';
import { cardOf, lastOrder } from '@/core/reorder/last-order';
import type { AppState } from '@/core/state/app-state';
import { isTruthy } from '@/core/theme';

/** Whether the menu begins with the customer's last order, and the tabs with one for it. */
export const showsOrderAgain = ({ user, orderHistory, menu }: AppState) =>
  Boolean(user) && isTruthy('menu,menu_reorder') && cardOf(lastOrder(orderHistory), menu).text !== '';

export const orderAgain = { id: 'order_again', list_id: 'order_again', name: 'Order Again' } as const;

/** What the tabs stand for, in the order of the list. */
export const withOrderAgain = (rows: readonly MenuRow[], isShown: boolean) => (isShown ? [orderAgain, ...rows] : rows);
