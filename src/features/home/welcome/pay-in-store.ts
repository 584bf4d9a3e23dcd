import type { Customer } from '@/core/model/customer';
import { navigation } from '@/core/navigation';
import { store } from '@/core/state/store';

const openTill = () => navigation.open('payInStore', { company: store.getState().company });

/** Milliseconds until the sheet of the new card has gone. */
const closing = 600;

/** For a customer of whom all else is known; without a card they add one on the way. */
export function payInStore({ cards = [] }: Customer) {
  if (cards.length > 0) openTill();
  else navigation.open('addCard', { onAddCard: () => setTimeout(openTill, closing) });
}
