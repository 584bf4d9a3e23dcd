import type { Lifetime } from '@/core/lifetime/lifetime';
import { findById } from '@/core/model/id';
import { navigation } from '@/core/navigation';
import type { OpenedMessage } from '@/core/navigation/opening';
import { categoryRouteProps, pushTargets } from '@/core/navigation/push-route';
import { setDealModal } from '@/core/state/actions';
import { store } from '@/core/state/store';

function openDeal(targets: string | undefined) {
  const { promotions, menu, company } = store.getState();
  const selectedDeal = findById(promotions, pushTargets(targets).promotion);
  if (selectedDeal) store.dispatch(setDealModal({ selectedDeal, categories: menu, company }));
}

/** Goes where the push message leads that opened the app, once the menu has settled. */
export function followOpenedMessage({ route, props }: OpenedMessage, life: Lifetime, menuIsNew: boolean) {
  if (route === 'dealModal') {
    life.after(500, () => openDeal(props));
    return;
  }
  const scene = categoryRouteProps(props, store.getState());
  if (scene) life.after(menuIsNew ? 500 : 0, () => navigation.openByRoute(route, scene));
}
