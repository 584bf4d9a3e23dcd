import { whenInterruptible } from '@/core/lifetime/under-way';
import { findById } from '@/core/model/id';
import type { PushMessageData } from '@/core/model/message';
import { store } from '@/core/state/store';
import { navigation } from '.';
import { openMessageLink } from './message-link';
import { categoryRouteProps, pushTargets } from './push-route';

/** Until the sheet of the message is out of the way. */
const closing = 500;

function followCategory(route: string, props: PushMessageData['props']) {
  const scene = categoryRouteProps(props, store.getState());
  if (scene) setTimeout(() => whenInterruptible(() => navigation.openByRoute(route, scene)), closing);
}

function followPromotion(props: PushMessageData['props'], close: () => void) {
  const promotionId = pushTargets(props).promotion;
  if (!store.getState().user || !promotionId) return close();
  setTimeout(() => {
    const { promotions } = store.getState();
    close();
    if (!findById(promotions, promotionId)) return;
    setTimeout(() => whenInterruptible(() => navigation.open('rewardsHub', { promotionId })), 300);
  }, closing);
}

/** Goes where a confirmed message leads. `close` closes its sheet; what is under way then goes on without it. */
export function followMessage({ route, props, link }: PushMessageData, close: () => void) {
  if (route === 'dealModal') return followPromotion(props, close);
  if (!route && link) return void openMessageLink(link, close);
  close();
  if (route) followCategory(route, props);
}
