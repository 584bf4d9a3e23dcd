import { Lifetime } from '@/core/lifetime/lifetime';
import { whenInterruptible } from '@/core/lifetime/under-way';
import { customerId, type SignedInCustomer, statusOf } from '@/core/model/customer';
import type { Id } from '@/core/model/id';
import type { StatusLevel } from '@/core/model/loyalty';
import { store } from '@/core/state/store';
import { configured } from '@/core/theme';
import { analytics } from '@/platform/analytics';
import { appIcon } from '@/platform/app-icon';

/** The level that a customer has climbed to. Levels can fall too, and their ids compare exactly. */
function levelUnlocked(before: SignedInCustomer, now: SignedInCustomer, levels: readonly StatusLevel[]) {
  if (!before || customerId(before) !== customerId(now)) return undefined;
  const rank = (user: SignedInCustomer) => levels.findIndex(({ id }) => id === statusOf(user));
  return rank(now) > rank(before) ? levels[rank(now)] : undefined;
}

/** The icon of a customer's level; the first one for whoever has no level. */
function iconOf(user: SignedInCustomer) {
  const icons = appIcon.canChange ? configured<{ id: Id; key: string }[]>('app_icon,keys', []) : [];
  const status = statusOf(user);
  return icons.find(({ id }) => status === undefined || id === status)?.key;
}

function showStatus(user: SignedInCustomer) {
  const status = statusOf(user);
  if (!user || status !== undefined) {
    analytics.setUserProperty('status_id', String(status ?? 'unknown'));
    analytics.setUserProperty('logged_in', String(Boolean(user)));
  }
  const icon = iconOf(user);
  if (icon && icon !== appIcon.getIconName()) appIcon.setAppIcon(icon);
}

/** Milliseconds between a change of level and its celebration. */
const suspense = 1500;

/**
 * Keeps analytics and the app's icon in step with the customer's level, and celebrates a climb to one that has an
 * icon, once. Answers how to stop.
 */
export function watchStatus(celebrate: (level: StatusLevel) => void): () => void {
  const life = new Lifetime();
  let seen = store.getState();
  /** The customer at the last comparison. */
  let compared = seen.user;
  let isWaiting = false;

  const compare = () => {
    isWaiting = false;
    const { user, statuses, loader } = store.getState();
    // When the loader hides, the wait begins again.
    if (loader.show || life.ended) return;
    const level = levelUnlocked(compared, user, statuses);
    compared = user;
    if (level && iconOf(user)) celebrate(level);
  };

  const follow = () => {
    const before = seen;
    seen = store.getState();
    const { user, statuses, loader } = seen;
    if (user === before.user && statuses === before.statuses && loader === before.loader) return;
    showStatus(user);
    if (customerId(user) !== customerId(compared)) compared = user;
    if (isWaiting || loader.show || statusOf(user) === statusOf(compared)) return;
    isWaiting = true;
    life.after(suspense, () => whenInterruptible(compare));
  };

  life.add(store.subscribe(follow));
  return () => life.end();
}
