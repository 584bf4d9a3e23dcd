import { clearOrderItems, setOrderSessionTimestamp } from '@/core/state/actions';
import type { Moment } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { configured } from '@/core/theme';

export type OrderSession = 'new' | 'expired' | 'running';

/** What an entry into the menu finds: no session yet, one that has run out, or one to go on with. */
export function orderSessionAt(now: number, lastEntry: Moment | null, minutes: number): OrderSession {
  const last = lastEntry === null ? Number.NaN : new Date(lastEntry).getTime();
  if (Number.isNaN(last)) return 'new';
  return now > last + minutes * 60_000 ? 'expired' : 'running';
}

/**
 * Marks an entry into the menu. True: a new order begins, so its type and site are asked for again. What an
 * expired session left in the cart is gone.
 */
export function enterOrderSession(): boolean {
  const minutes = Number(configured('order_session_timeout', 0));
  if (!minutes) return false;
  const session = orderSessionAt(Date.now(), store.getState().orderSessionTimestamp, minutes);
  store.dispatch(setOrderSessionTimestamp(new Date()));
  if (session === 'expired') store.dispatch(clearOrderItems());
  return session !== 'running';
}
