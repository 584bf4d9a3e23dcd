import { isDelivery, type OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';

export const driverChoices = ['own', 'partner', 'none'] as const;

/** Who delivers: the stores themselves, a partner, or a partner who has nobody free. */
export type Drivers = (typeof driverChoices)[number];

let quotes = 0;

/** The sites as they are answered for an address: a partner gives a quote for it, with a new number each time. */
export function withQuotes(sites: Site[], drivers: Drivers, place: string | undefined): Site[] {
  if (drivers === 'own') return sites;
  quotes += 1;
  return sites.map((site) => {
    const estimate_id = drivers === 'partner' && place ? `${site.id}-${place}-${quotes}` : undefined;
    const quoted = (type: OrderType) =>
      isDelivery(type) ? { ...type, integration: { type: 'uber', estimate_id } } : type;
    return { ...site, order_types: site.order_types.map(quoted) };
  });
}
