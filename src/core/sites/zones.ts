import type { Lifetime } from '@/core/lifetime/lifetime';
import type { DeliveryDetails } from '@/core/model/address';
import type { Amount } from '@/core/model/money';
import { isDelivery } from '@/core/model/order-type';
import type { DeliveryZone, Site } from '@/core/model/site';
import { nearestFirst } from './nearest';
import { takesOrdersNow } from './open-now';

/** Degrees, as numbers or decimal text. */
export type ZonePoint = { lat: Amount; lng: Amount };

type Outline = { lats: number[]; lngs: number[]; south: number; north: number };

const degrees = (value: Amount) => Number.parseFloat(String(value));

const outlines = new WeakMap<DeliveryZone, Outline>();

/** Corners come as text, and reading them takes far longer than testing a point. */
function outlineOf(zone: DeliveryZone): Outline {
  let outline = outlines.get(zone);
  if (!outline) {
    const lats = (zone.coordinates ?? []).map(({ lat }) => degrees(lat));
    const lngs = (zone.coordinates ?? []).map(({ lng }) => degrees(lng));
    const south = lats.reduce((least, lat) => Math.min(least, lat), Number.POSITIVE_INFINITY);
    const north = lats.reduce((most, lat) => Math.max(most, lat), Number.NEGATIVE_INFINITY);
    outline = { lats, lngs, south, north };
    outlines.set(zone, outline);
  }
  return outline;
}

/** A line from the point to the east crosses the outline an odd number of times. */
function contains({ lats, lngs, south, north }: Outline, lat: number, lng: number) {
  if (!(south <= lat && lat <= north)) return false;
  let isInside = false;
  for (let to = 0, from = lats.length - 1; to < lats.length; from = to++) {
    if (lats[from] > lat === lats[to] > lat) continue;
    const crossing = lngs[from] + ((lat - lats[from]) / (lats[to] - lats[from])) * (lngs[to] - lngs[from]);
    if (lng < crossing) isInside = !isInside;
  }
  return isInside;
}

/** The first of the site's zones that holds the point. */
export function zoneAt(site: Pick<Site, 'zones'> | undefined, point: ZonePoint | null | undefined) {
  if (!point) return undefined;
  const [lat, lng] = [degrees(point.lat), degrees(point.lng)];
  return site?.zones?.find((zone) => contains(outlineOf(zone), lat, lng));
}

/** The sites that offer delivery and have a zone around the point, in the order given. */
export const sitesDeliveringTo = (sites: readonly Site[], point: ZonePoint | null | undefined) =>
  sites.filter((site) => site.order_types?.some(isDelivery) && zoneAt(site, point));

/**
 * The site that gets an order for this address: the nearest of those that deliver there. With `now`, in Unix
 * seconds, one that delivers at this moment comes before any that doesn't.
 */
export function deliveringSite(sites: readonly Site[], { coords }: DeliveryDetails, now: number | null) {
  const ranked = nearestFirst(sitesDeliveringTo(sites, coords), { latitude: coords?.lat, longitude: coords?.lng });
  return (now === null ? undefined : ranked.find((site) => takesOrdersNow(site, 'delivery', now))) ?? ranked.at(0);
}

/** Corners that are read between two frames. */
const cornersAtOnce = 10_000;

/** Reads the sites' zones a piece at a time, so that the first address to be tested holds nothing up. */
export function readZonesAhead(sites: readonly Site[], life: Lifetime) {
  const unread = sites.flatMap(({ zones }) => zones ?? []).filter((zone) => !outlines.has(zone));
  const readSome = () => {
    for (let corners = 0; corners < cornersAtOnce; ) {
      const zone = unread.pop();
      if (!zone) return;
      corners += outlineOf(zone).lats.length;
    }
    life.after(0, readSome);
  };
  life.after(0, readSome);
}
