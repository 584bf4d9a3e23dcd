import type { SignInStep, SignUpPromptReason } from '@/core/model/customer';
import { navigation } from '@/core/navigation';
import { paymentTypeFor } from '@/core/payments/payment-methods';
import { signInFirst } from '@/core/session/sign-in-first';
import { askOrderSetup } from '@/core/setup/order-setup';
import { store } from '@/core/state/store';
import type { CheckoutSession } from './checkout-session';
import { wrongDayMessage } from './deals/rules';
import { orderContextOf } from './order-context';
import { findOrderProblem } from './order-problem';
import { storeOrderOptions } from './order-steps';
import { mayAlreadyBePlaced } from './placing/place-cart';
import { withChosenTime } from './time/change-time';
import { noAsap } from './time/outcomes';

// What the customer changes of the order at checkout. `CheckoutSession` updates the rest.

export const changeOrderType = (session: CheckoutSession) =>
  session.whilePaused(() => askOrderSetup({ canReorder: false }));

export async function changeTime({ order }: CheckoutSession) {
  // The second tap of a double tap may come with a later clock, and navigation would take it for another sheet.
  if (navigation.isOpen('orderTime')) return;
  const context = orderContextOf(order.get(), store.getState());
  const chosen = context && (await navigation.ask('orderTime', { time: order.get().time, context }));
  if (!chosen) return;
  const time = withChosenTime(order.get().time, chosen);
  const wrongDay = time.at && wrongDayMessage(store.getState().orderItems, time.at);
  order.set({ time, ...(wrongDay && { message: wrongDay }) });
}

export function saveNotes({ order }: CheckoutSession, notes: string) {
  order.set({ notes });
  storeOrderOptions(order.get());
}

/** What is left to pay may be too little for the way that was chosen. */
export function applyCredit(session: CheckoutSession, credit: number) {
  session.order.change('spend', { credit });
  const { figures } = session;
  if (figures && figures.bill.total > 0)
    session.order.change('spend', { type: paymentTypeFor(figures.bill.total, figures.context) });
}

/** Tells the customer the first thing that stands in the order's way; answers whether there is one. */
export function showOrderProblem({ order }: CheckoutSession) {
  const found = mayAlreadyBePlaced(order) ? undefined : findOrderProblem(order);
  if (!found) return false;
  if (found.about === 'time') order.change('time', noAsap);
  order.set({ message: found.message });
  return true;
}

/** Asks for what is missing of sign-in, details and a proven number; the details that were entered are the order's. */
export async function identify(session: CheckoutSession, reason: SignUpPromptReason, from?: SignInStep) {
  const { order, figures } = session;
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
