import type { Lifetime } from '@/core/lifetime/lifetime';
import { type Point, positionOf } from '@/core/model/distance';
import { type ActiveOrder, isOver, orderStatus } from '@/core/model/order';
import { isDelivery } from '@/core/model/order-type';
import { hasPosition } from '@/core/sites/nearest';
import { connectLiveDatabase } from '@/platform/live-database';
import type { Position } from '@/platform/location/contract';

export type DriverStatusValue = 'pending' | 'tracking' | 'nearby' | 'completed';

/** What is known so far of a tracked delivery. */
export type Driver = {
  driverCoords?: Position;
  /** Degrees from north. */
  carRotation?: number;
  addressCoords?: Position;
  deliveryStatus?: DriverStatusValue;
  isMultiStop?: boolean;
};

export type DriverOnMap = Driver & Required<Pick<Driver, 'driverCoords' | 'carRotation' | 'addressCoords'>>;

/** Whether to show the live map. The order's status counts too: its tracking record may never be closed. */
export const isOnMap = (
  order: Pick<ActiveOrder, 'orderType' | 'status'>,
  driver: Driver | undefined,
): driver is DriverOnMap =>
  isDelivery(order.orderType) &&
  !isOver(orderStatus(order)) &&
  Boolean(driver?.driverCoords && driver.carRotation && driver.addressCoords) &&
  driver?.deliveryStatus !== 'pending' &&
  driver?.deliveryStatus !== 'completed';

/** Some drivers' apps write `lat` and `lng`, others `latitude` and `longitude`. */
function readPosition(value: unknown): Position | undefined {
  const { lat, lng, latitude = lat, longitude = lng } = (value ?? {}) as Record<string, Point['latitude']>;
  const point = { latitude, longitude };
  return hasPosition(point) ? positionOf(point) : undefined;
}

/** Reads the order's tracking record and passes on each change, until `life` ends. */
export async function followDriver(path: string, life: Lifetime, tell: (news: Driver) => void) {
  try {
    const database = await connectLiveDatabase();
    if (!database || life.ended) return;
    const once = (child: string) => database.once(`${path}/${child}`);
    if ((await once('customer_map_enabled')) !== true || life.ended) return;
    const addressCoords = readPosition(await once('address_coords'));
    if (life.ended) return;
    tell({ addressCoords });

    const follow = <Key extends keyof Driver>(child: string, key: Key, read: (value: unknown) => Driver[Key]) =>
      life.add(database.on(`${path}/${child}`, (value) => read(value) && tell({ [key]: read(value) })));
    follow('driver_coords', 'driverCoords', readPosition);
    follow('bearing', 'carRotation', Number);
    follow('status', 'deliveryStatus', (value) => value as DriverStatusValue);
    if ((await once('part_of_multi_stop')) === true && !life.ended) tell({ isMultiStop: true });
  } catch (cause) {
    console.warn("The driver can't be followed", cause);
  }
}
