import { waitForMenu } from '@/core/catalogue/menu';
import { navigation } from '@/core/navigation';
import { clearOrderItems, setOrderSessionTimestamp } from '@/core/state/actions';
import type { Moment } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { configured } from '@/core/theme';

export type OrderSession = 'new' | 'expired' | 'running';

/** What an entry into the menu finds: no session yet, one that has run out, or one to go on with. */
function orderSessionAt(now: number, lastEntry: Moment | null, minutes: number): OrderSession {
  const last = lastEntry === null ? Number.NaN : new Date(lastEntry).getTime();
  if (Number.isNaN(last)) return 'new';
  return now > last + minutes * 60_000 ? 'expired' : 'running';
}

/** Null where the brand has no sessions. */
function sessionNow() {
  const minutes = configured('order_session_timeout', 0);
  return minutes ? orderSessionAt(Date.now(), store.getState().orderSessionTimestamp, minutes) : null;
}

/**
 * Marks an entry into the menu. True: a new order begins, so its type and site are asked for again. What an
 * expired session left in the cart is gone.
 */
export function enterOrderSession(): boolean {
  const session = sessionNow();
  if (!session) return false;
  store.dispatch(setOrderSessionTimestamp(new Date()));
  if (session === 'expired') store.dispatch(clearOrderItems());
  return session !== 'running';
}

/** Ends an expired order session, so that what is added next isn't cleared along with the old order. */
export function dropExpiredOrder() {
  if (sessionNow() !== 'expired') return;
  store.dispatch(setOrderSessionTimestamp(null));
  store.dispatch(clearOrderItems());
}

/**
 * The first step of whatever adds to the cart from outside the menu: it waits for the menu, and ends an expired order
 * session. Resolves to whether there is a menu to add from.
 */
export async function readyToAdd(): Promise<boolean> {
  if (!(await waitForMenu())) return false;
  // The order at checkout goes on, however long it takes.
  if (!navigation.isOpen('checkout')) dropExpiredOrder();
  return true;
}

/** Whoever adds to the order goes on with it, so its session's time begins anew. Answers how to stop. */
export function followAdditions(): () => void {
  let before = store.getState().orderItems;
  return store.subscribe(() => {
    const { orderItems, orderSessionTimestamp } = store.getState();
    // A past order takes the cart's place, and may be the smaller one.
    const hasNew = orderItems.some((line) => !before.includes(line));
    before = orderItems;
    if (hasNew && orderSessionTimestamp !== null) store.dispatch(setOrderSessionTimestamp(new Date()));
  });
}
