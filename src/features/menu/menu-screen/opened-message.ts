import type { Lifetime } from '@/core/lifetime/lifetime';
import { findById } from '@/core/model/id';
import { navigation } from '@/core/navigation';
import { categoryRouteProps, pushTargets } from '@/core/navigation/push-route';
import { setDealModal } from '@/core/state/actions';
import { store } from '@/core/state/store';

type OpenedMessage = { route: string; props?: string | null };

function openDeal(targets: string | undefined) {
  const { promotions, menu, company } = store.getState();
  const selectedDeal = findById(promotions, pushTargets(targets).promotion);
  if (selectedDeal) store.dispatch(setDealModal({ selectedDeal, categories: menu, company }));
}

/** Goes where the push message leads that opened the app, once the menu has settled. */
export function followOpenedMessage({ route, props }: OpenedMessage, life: Lifetime, menuIsNew: boolean) {
  const targets = props ?? undefined;
  if (route === 'dealModal') {
    life.after(500, () => openDeal(targets));
    return;
  }
  const scene = categoryRouteProps(targets, store.getState());
  if (scene) life.after(menuIsNew ? 500 : 0, () => navigation.openByRoute(route, scene));
}
