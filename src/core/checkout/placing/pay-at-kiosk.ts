import type { LiveOrder } from '@/core/checkout/order-steps';
import { holdInactivity } from '@/core/kiosk/inactivity';
import type { Message } from '@/core/model/checkout-message';
import { navigation } from '@/core/navigation';
import { placeCart } from './place-cart';
import { placing } from './place-order';

const partlyPlaced: Message = {
  title: 'Your order was placed',
  body: "What you paid for is on its way. What you added since is still in your cart, and hasn't been paid for.",
};

/** "Pay now", once there is a name. A total of 0 needs no card, and is placed all the same. */
export async function payAtKiosk(order: LiveOrder) {
  let release: (() => void) | undefined;
  const stop = placing.subscribe(() => {
    const { at, reader } = placing.get();
    const isOnItsWay = reader === 'authorising' || at === 'sending' || at === 'placed';
    if (isOnItsWay) release ??= holdInactivity();
    else {
      release?.();
      release = undefined;
    }
  });
  const end = await placeCart(order, { by: 'reader' }).finally(stop);
  release?.();
  if (end?.at === 'placed' && !navigation.isOpen('kioskOrderConfirmation')) order.set({ message: partlyPlaced });
}
