import type { CartLine } from '@/core/model/cart';
import type { Site } from '@/core/model/site';

const fiveMinutes = 5;

/** Seconds that the site's rules add for what is in the cart; a rule counts for every unit it meets. */
function additions(cart: readonly CartLine[], { make_time_rules }: Pick<Site, 'make_time_rules'>): number {
  let seconds = 0;
  for (const [main] of cart) {
    const ids = ['', 'id' in main ? main.id : undefined, 'category_id' in main ? main.category_id : undefined];
    for (const { item_id, time_addition_seconds } of make_time_rules?.rules ?? [])
      if (ids.includes(item_id)) seconds += Number.parseInt(String(time_addition_seconds), 10);
  }
  return seconds;
}

/** How many minutes an order takes, at least `minimum` seconds. */
export function calculateOrderMakeTime(
  cart: readonly CartLine[],
  minimum: number | undefined,
  site: Pick<Site, 'queue_time' | 'make_time_rules'>,
): number {
  let total = Number(site.queue_time) + additions(cart, site);
  if (site.make_time_rules?.rounding === 5) total = Math.round(Math.round(total / 60) / fiveMinutes) * fiveMinutes * 60;
  // A site may give no queue time, and an addition may be unreadable: what is no number doesn't count.
  return Math.round(Math.max(0, ...[total, Number(minimum)].filter(Number.isFinite)) / 60);
}
