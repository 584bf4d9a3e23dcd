import { isItemLine } from '@/core/model/cart';
import type { SignInStep, SignUpPromptReason } from '@/core/model/customer';
import { navigation } from '@/core/navigation';
import { paymentTypeFor } from '@/core/payments/payment-methods';
import { signInFirst } from '@/core/session/sign-in-first';
import { askOrderSetup } from '@/core/setup/order-setup';
import { store } from '@/core/state/store';
import type { Visit } from './checkout-session';
import { wrongDayMessage } from './deals/rules';
import { standingOf } from './order-context';
import { invalidLines, storeOrderOptions } from './order-steps';
import { withChosenTime } from './time/change-time';
import { noAsap } from './time/outcomes';
import { obstacle } from './validate-order';

// What the customer changes of the order at checkout. The visit brings the rest into line.

const itemCount = () => store.getState().orderItems.filter(isItemLine).length;

/** The sheet takes out what the chosen site doesn't sell, and says nothing of it. */
export const changeOrderType = (visit: Visit) =>
  visit.resting(async () => {
    const before = itemCount();
    await askOrderSetup({ canReorder: false });
    if (itemCount() < before) visit.order.set({ linesRemoved: invalidLines });
  });

export async function changeTime({ order }: Visit) {
  const standing = standingOf(order.get(), store.getState());
  const chosen = standing && (await navigation.ask('orderTime', { time: order.get().time, standing }));
  if (!chosen) return;
  const time = withChosenTime(order.get().time, chosen);
  const wrongDay = time.at && wrongDayMessage(store.getState().orderItems, time.at);
  order.set({ time, ...(wrongDay && { message: wrongDay }) });
}

export function saveNotes({ order }: Visit, notes: string) {
  order.set({ notes });
  storeOrderOptions(order.get());
}

/** What is left to pay may be too little for the way that was chosen. */
export function applyCredit(visit: Visit, credit: number) {
  visit.order.change('spend', { credit });
  const { figures } = visit;
  if (figures && figures.bill.total > 0)
    visit.order.change('spend', { type: paymentTypeFor(figures.bill.total, figures.standing) });
}

/** Tells the customer the first thing that stands in the order's way; answers whether there is one. */
export function meetsObstacle({ order, figures }: Visit) {
  const found = figures && obstacle(order.get(), figures.standing, figures.bill);
  if (!found) return false;
  if (found.about === 'time') order.change('time', noAsap);
  order.set({ message: found.about === 'details' ? { ...found.message, type: 'details_required' } : found.message });
  return true;
}

/** Asks for what is missing of sign-in, details and a proven number; the details that were entered are the order's. */
export async function identify(visit: Visit, reason: SignUpPromptReason, from?: SignInStep) {
  const { order, figures } = visit;
  const answer = await signInFirst(reason, {
    from,
    contact: order.get().contact,
    freeOrder: figures?.bill.total === 0,
  });
  if (answer === false) return 'back';
  if (!answer) return 'left';
  if (answer.contact) {
    order.set({ contact: answer.contact });
    storeOrderOptions(order.get());
  }
  return answer.last === 'none' ? 'known' : 'done';
}
