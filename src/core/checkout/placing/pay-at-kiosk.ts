import type { LiveOrder } from '@/core/checkout/order-steps';
import { holdInactivity } from '@/core/kiosk/inactivity';
import { placing } from './attempt';
import { placeCart } from './place-cart';

/** Pays at the kiosk's card reader and places the order. Where the total is 0, no card is asked for. */
export async function payAtKiosk(order: LiveOrder) {
  let resumeTimeout: (() => void) | undefined;
  const stop = placing.subscribe(() => {
    const { at, reader } = placing.get();
    const isCharging = reader === 'authorising' || at === 'sending' || at === 'placed';
    if (isCharging) resumeTimeout ??= holdInactivity();
    else {
      resumeTimeout?.();
      resumeTimeout = undefined;
    }
  });
  await placeCart(order, { by: 'reader' }).finally(stop);
  resumeTimeout?.();
}
