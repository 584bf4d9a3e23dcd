import { location } from '@/platform/location';
import type { Position } from '@/platform/location/contract';

/** Where the device is; null where the customer doesn't let the app know, or the device can't tell. */
export async function devicePosition(): Promise<Position | null> {
  try {
    return (await location.requestPermission()) ? await location.getPosition() : null;
  } catch (cause) {
    console.warn('The device has no position', cause);
    return null;
  }
}
