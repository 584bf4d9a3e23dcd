import type { Lifetime } from '@/core/lifetime/lifetime';
import { navigation } from '@/core/navigation';
import { cover } from '@/core/navigation/loader';
import { inKiosk } from '@/core/state/in-kiosk';

/**
 * The press of the cart: two within a second open checkout once. A kiosk is covered at once, until checkout stands
 * and covers it by itself.
 */
export function checkoutOpener(life: Lifetime): () => void {
  let isOpening = false;
  return () => {
    if (isOpening) return;
    isOpening = true;
    life.after(1000, () => {
      isOpening = false;
    });
    const uncover = inKiosk() ? cover() : undefined;
    setTimeout(() => {
      navigation.open('checkout');
      if (uncover) setTimeout(uncover);
    });
  };
}
