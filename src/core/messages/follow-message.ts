import type { Lifetime } from '@/core/lifetime/lifetime';
import { whenInterruptible } from '@/core/lifetime/under-way';
import { withRequestTimeout } from '@/core/lifetime/within';
import { findById } from '@/core/model/id';
import type { PushMessageData } from '@/core/model/message';
import { navigation } from '@/core/navigation';
import { openMessageLink } from '@/core/navigation/message-link';
import { type OpenedMessage, opening } from '@/core/navigation/opening';
import { setDealModal } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { refreshMenu } from './menu';
import { openRoute, pushTargets } from './message-route';

/** Until the sheet of the message is out of the way, or a new menu is drawn. */
const pause = 500;

function followPromotion(props: PushMessageData['props'], close: () => void) {
  const promotionId = pushTargets(props).promotion;
  if (!store.getState().user || !promotionId) return close();
  setTimeout(() => {
    const { promotions } = store.getState();
    close();
    if (!findById(promotions, promotionId)) return;
    setTimeout(() => whenInterruptible(() => navigation.open('rewardsHub', { promotionId })), 300);
  }, pause);
}

/** Goes where a confirmed message leads. `close` closes its sheet; what is under way then goes on without it. */
export function followMessage({ route, props, link }: PushMessageData, close: () => void) {
  if (route === 'dealModal') return followPromotion(props, close);
  if (!route && link) return void openMessageLink(link, close);
  close();
  if (route) setTimeout(() => whenInterruptible(() => openRoute(route, props)), pause);
}

function openDeal(props: OpenedMessage['props']) {
  const { promotions, menu, company } = store.getState();
  const selectedDeal = findById(promotions, pushTargets(props).promotion);
  if (selectedDeal) store.dispatch(setDealModal({ selectedDeal, categories: menu, company }));
}

/** Goes where the message leads that opened the app, once the menu is up to date; without any menu the message stays. */
export async function followOpenedMessage(message: OpenedMessage, life: Lifetime) {
  const isNew = (await withRequestTimeout(refreshMenu())) === true;
  if (life.ended || store.getState().menu.length === 0) return;
  life.after(isNew ? pause : 0, () => {
    opening.message.set(null);
    if (message.route === 'dealModal') openDeal(message.props);
    else openRoute(message.route, message.props);
  });
}
