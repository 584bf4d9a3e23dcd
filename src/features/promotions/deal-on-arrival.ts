import { useEffect, useSyncExternalStore } from 'react';
import { Watched } from '@/core/lifetime/watched';
import { findById, type Id } from '@/core/model/id';
import { store } from '@/core/state/store';
import { useInView } from '@/ui/in-view';
import { routePromotion } from './route-promotion';

/** The deal that a code gave, while the customer is on their way to the menu. */
export const dealOnArrival = new Watched<Id | null>(null);

/** Shows that deal as soon as nothing covers the menu. Renders nothing itself. */
export function DealOnArrival({ isMenuShown }: { isMenuShown: boolean }) {
  const id = useSyncExternalStore(dealOnArrival.subscribe, dealOnArrival.get);
  const hasArrived = useInView() && isMenuShown;
  useEffect(() => {
    if (id === null || !hasArrived) return;
    dealOnArrival.set(null);
    const deal = findById(store.getState().promotions, id);
    if (deal) void routePromotion(deal, 'list');
  }, [id, hasArrived]);
  return null;
}
