import type { LiveOrder } from '@/core/checkout/order-steps';
import { holdInactivity } from '@/core/kiosk/inactivity';
import type { Message } from '@/core/model/checkout-message';
import { navigation } from '@/core/navigation';
import { placing } from './attempt';
import { placeCart } from './place-cart';

const partlyPlaced: Message = {
  title: 'Your order was placed',
  body: "What you paid for is on its way. What you added since is still in your cart, and hasn't been paid for.",
};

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
  const end = await placeCart(order, { by: 'reader' }).finally(stop);
  resumeTimeout?.();
  if (end?.at === 'placed' && !navigation.isOpen('kioskOrderConfirmation')) order.set({ message: partlyPlaced });
}
