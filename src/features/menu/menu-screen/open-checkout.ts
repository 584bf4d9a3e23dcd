import type { Lifetime } from '@/core/lifetime/lifetime';
import { navigation } from '@/core/navigation';
import { showLoader } from '@/core/session/loader';
import { store } from '@/core/state/store';

/**
 * The press of the cart: two within a second open checkout once. A kiosk is covered at once, until checkout stands
 * and uncovers it.
 */
export function checkoutOpener(life: Lifetime): () => void {
  let isOpening = false;
  return () => {
    if (isOpening || !navigation.has('checkout')) return;
    isOpening = true;
    life.after(1000, () => {
      isOpening = false;
    });
    const { company, kioskMode } = store.getState();
    if (kioskMode.enabled) showLoader();
    setTimeout(() => navigation.open('checkout', { company }));
  };
}
