import { mayRestart } from '@/core/lifetime/under-way';
import { endLastVisit } from '@/core/setup/last-visit';
import { setAppLastOpened } from '@/core/state/actions';
import type { Moment } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { appState } from '@/platform/app-state';

const hour = 60 * 60 * 1000;

export const isLongAgo = (lastOpened: Moment | null, now: Date) =>
  lastOpened !== null && now.getTime() - new Date(lastOpened).getTime() > hour;

/** Takes note that the app was opened. More than an hour after the last time, that visit is over. */
export function noteOpening(now: Date) {
  if (isLongAgo(store.getState().appLastOpened, now)) endLastVisit();
  store.dispatch(setAppLastOpened(now));
}

/**
 * Calls back when the app returns to the foreground more than an hour after it last began; answers how to stop. A
 * payment, an order or a sign-in under way puts that off until the next return.
 */
export function followReturns(begin: () => void): () => void {
  let last = appState.current();
  return appState.subscribe((state) => {
    const isBack = last !== 'active' && state === 'active';
    last = state;
    const now = new Date();
    if (!isBack || !mayRestart() || !isLongAgo(store.getState().appLastOpened, now)) return;
    noteOpening(now);
    begin();
  });
}
