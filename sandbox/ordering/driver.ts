import { Hono } from 'hono';
import { type Point, positionOf } from '@/core/model/distance';
import { findById, sameId } from '@/core/model/id';
import type { OrderPayload, PlacedOrder } from '@/core/model/order';
import type { Order } from '../records/order';
import type { Sandbox } from '../sandbox';

/** Seconds after the order at which its driver sets off, and arrives. */
const [setsOff, arrives] = [60, 110];

/** The site's own drivers are in the live database; the partner has a page of its own. */
export function carrierOf(
  { url, drivers }: Sandbox,
  id: number,
  { type }: OrderPayload['order'],
): Partial<PlacedOrder> {
  if (type !== 'delivery') return {};
  if (drivers === 'partner') return { uber_order_id: `U-${id}`, order_tracking_url: `${url}/partner/${id}` };
  return { firebase_order_id: String(id), firebase_path: `orders/${id}` };
}

/** What the live database holds of an order by now. Its driver goes straight from the site to the door. */
function trackingRecord({ clock, records }: Sandbox, { entry, reply, status }: Order): Record<string, unknown> {
  const site = findById(records.sites, entry.site_id);
  const door = entry.customer?.delivery_details;
  if (!site || !door || !reply.firebase_path || status === 'DECLINED') return {};
  const [from, to] = [positionOf(site), positionOf(door as Point)];
  const [north, east] = [to.latitude - from.latitude, to.longitude - from.longitude];
  const share = Math.min(1, (clock.seconds() - entry.time - setsOff) / (arrives - setsOff));
  const record = {
    customer_map_enabled: true,
    address_coords: to,
    part_of_multi_stop: /stops/i.test(entry.order.notes ?? ''),
  };
  if (share < 0) return { ...record, status: 'pending' };
  const angle = Math.atan2(east * Math.cos((from.latitude * Math.PI) / 180), north);
  return {
    ...record,
    status: share === 1 ? 'completed' : share > 0.8 ? 'nearby' : 'tracking',
    driver_coords: { latitude: from.latitude + north * share, longitude: from.longitude + east * share },
    // North is 360: a bearing of 0 counts as none.
    bearing: Math.round((angle * 180) / Math.PI + 360) % 360 || 360,
  };
}

/** The browser's stand-in for the live database reads here. */
export const liveDatabase = (sandbox: Sandbox) =>
  new Hono().get('/orders/:order/:child', (c) => {
    const order = sandbox.records.orders.find(({ entry }) => sameId(entry.id, c.req.param('order')));
    return c.json((order && trackingRecord(sandbox, order)[c.req.param('child')]) ?? null);
  });
