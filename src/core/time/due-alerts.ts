import type { SiteAlert } from '@/core/model/company';
import { hasId, type Id, sameId } from '@/core/model/id';
import type { SeenAlert } from '@/core/state/app-state';
import { dateKey, deviceTime } from './site-time';

/** The site's alerts of one kind that are due today; with `seen`, those seen lately rest for their time-out. */
export function dueAlerts(
  alerts: readonly SiteAlert[],
  { type, siteId, seen = [] }: { type: string; siteId: Id | null; seen?: readonly SeenAlert[] },
): SiteAlert[] {
  const now = deviceTime();
  const today = dateKey(now).toLowerCase();
  const isResting = ({ id, timeout = Number.POSITIVE_INFINITY }: SiteAlert) => {
    // The latest showing comes first.
    const last = seen.find((each) => sameId(each.id, id));
    return last !== undefined && now.diff(deviceTime(last.timestamp), 'minutes') < (timeout ?? 0);
  };
  return alerts.filter(
    (alert) =>
      alert.type === type &&
      hasId(alert.sites, siteId) &&
      (!alert.dates?.length || alert.dates.some((date) => date.toLowerCase() === today)) &&
      !isResting(alert),
  );
}
