import { refreshMenu } from '@/core/catalogue/menu';
import type { Lifetime } from '@/core/lifetime/lifetime';
import { whenInterruptible } from '@/core/lifetime/under-way';
import { findById } from '@/core/model/id';
import type { PushMessageData } from '@/core/model/message';
import { navigation } from '@/core/navigation';
import { withLoader } from '@/core/navigation/loader';
import { type OpenedMessage, opening } from '@/core/navigation/opening';
import { refreshPromotions } from '@/core/session/promotions';
import { setDealModal } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { openMessageLink } from './message-link';
import { categoryRouteProps, openRoute, pushTargets } from './message-route';

type Leading = Pick<PushMessageData, 'props'> & { route: string };

/** Until the sheet of the message is out of the way, or a new menu is drawn. */
const pause = 500;

/** Whether the device holds what the message names. */
function isKnown({ route, props }: Leading) {
  const { promotions } = store.getState();
  if (route === 'dealModal') return findById(promotions, pushTargets(props).promotion) !== undefined;
  return categoryRouteProps(props, store.getState()) !== null;
}

/** A message often comes with what it tells of, so that the device holds neither the deal nor the dish yet. */
const fetchNamed = ({ route }: Leading) =>
  withLoader<unknown>(() => Promise.all([refreshMenu(), route === 'dealModal' && refreshPromotions()]));

/** Takes the step that opens what the message names. Where that can't be fetched now, nothing opens later either. */
const followWhereKnown = (message: Leading, step: () => void) =>
  whenInterruptible(async () => {
    if (!isKnown(message)) await fetchNamed(message);
    if (isKnown(message)) step();
  });

function followPromotion(message: Leading, close: () => void) {
  const promotionId = pushTargets(message.props).promotion;
  if (!store.getState().user || !promotionId) return close();
  setTimeout(() => {
    close();
    setTimeout(() => followWhereKnown(message, () => navigation.open('rewardsHub', { promotionId })), 300);
  }, pause);
}

/** Goes where a confirmed message leads. `close` closes its sheet; what is under way then goes on without it. */
export function followMessage({ route, props, link }: PushMessageData, close: () => void) {
  if (route === 'dealModal') return followPromotion({ route, props }, close);
  if (!route && link) return void openMessageLink(link, close);
  close();
  if (route) setTimeout(() => followWhereKnown({ route, props }, () => openRoute(route, props)), pause);
}

function openDeal(props: Leading['props']) {
  const { promotions, menu, company } = store.getState();
  const selectedDeal = findById(promotions, pushTargets(props).promotion);
  if (selectedDeal) store.dispatch(setDealModal({ selectedDeal, categories: menu, company }));
}

/** Goes where the message leads that opened the app, once menu and promotions are up to date. */
export async function followOpenedMessage(message: OpenedMessage, life: Lifetime) {
  await fetchNamed(message);
  if (life.ended) return;
  life.after(pause, () => {
    opening.message.set(null);
    if (message.route === 'dealModal') openDeal(message.props);
    else openRoute(message.route, message.props);
  });
}
