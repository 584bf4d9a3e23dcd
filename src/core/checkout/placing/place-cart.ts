import { refreshMenu } from '@/core/catalogue/menu';
import { validateDealRules } from '@/core/checkout/deals/rules';
import { priceOrder } from '@/core/checkout/money/bill';
import type { Order } from '@/core/checkout/order';
import { orderContextOf } from '@/core/checkout/order-context';
import { dropInvalidLines, type LiveOrder, settleOrder } from '@/core/checkout/order-steps';
import { orderRequest } from '@/core/checkout/request';
import { invalidCategory } from '@/core/checkout/time/category-times';
import { timeNotices } from '@/core/checkout/time/notices';
import { settleTime } from '@/core/checkout/time/settle-time';
import { kioskIsOpen } from '@/core/kiosk/hours';
import { withRequestTimeout } from '@/core/lifetime/within';
import type { Message } from '@/core/model/checkout-message';
import type { Choice } from '@/core/payments/choice';
import type { PaymentSource } from '@/core/payments/payment';
import { earlierTryAt } from '@/core/state/pending-orders';
import { store } from '@/core/state/store';
import { serverClock } from '@/core/time/server-clock';
import { afterOrder } from './after-order';
import { orderText } from './ordered-lines';
import { place } from './place-order';
import { orderRefused, type Purchase } from './purchase';

const invalidTime: Message = {
  title: 'Invalid Order Time',
  body: 'Your requested order time has become invalid and your order was unable to be processed. Please select a new order time and try again.',
};

export const choiceOf = ({ spend, card }: Order): Choice => ({ type: spend.type, saved: card.saved });

export const choosePayment = (order: LiveOrder, { type, saved }: Choice) =>
  order.set({ spend: { ...order.get().spend, type }, card: { saved } });

function currentContext(order: LiveOrder) {
  const context = orderContextOf(order.get(), store.getState());
  if (!context) throw new Error('No site is selected');
  return context;
}

const kioskClosed: Message = {
  title: "Sorry, we're closed",
  body: "We're closed at the moment, but we'll be back soon!",
};

/** A kiosk charges the card first, so what the backend would refuse must be found before that. */
function foreseenRefusal(order: LiveOrder) {
  if (!kioskIsOpen.get()) return kioskClosed;
  const context = currentContext(order);
  const bill = priceOrder(store.getState().orderItems, context, order.get().spend);
  return dropInvalidLines(order.get()) ?? validateDealRules(context, bill);
}

function outOfHours(order: LiveOrder) {
  const { orderItems, categoryRestrictions } = store.getState();
  const closed = invalidCategory(orderItems, categoryRestrictions, order.get().time, currentContext(order));
  return closed === undefined ? undefined : timeNotices.categoryNotSold;
}

function cartPurchase(order: LiveOrder): Purchase {
  return {
    get name() {
      return { text: orderText(store.getState().orderItems, currentContext(order)) };
    },

    draft(type = order.get().spend.type) {
      const context = currentContext(order);
      const bill = priceOrder(store.getState().orderItems, context, { ...order.get().spend, type });
      const frozen = { order: order.get(), context, bill };
      return { request: orderRequest(frozen.order, context, bill), placed: (...end) => afterOrder(frozen, ...end) };
    },

    async check(signal) {
      const { kiosk } = currentContext(order);
      // Without an answer the app goes on with the time and the menu that it has.
      await Promise.all([withRequestTimeout(serverClock.ask()), kiosk && withRequestTimeout(refreshMenu())]);
      if (signal.aborted) return undefined;
      settleOrder(order);
      return (kiosk && foreseenRefusal(order)) || outOfHours(order);
    },

    async refused(errors) {
      if (errors.code === 'INVALID_ORDER_ITEM') {
        await Promise.all([withRequestTimeout(serverClock.ask()), withRequestTimeout(refreshMenu())]);
        return dropInvalidLines(order.get()) ?? outOfHours(order) ?? orderRefused(errors);
      }
      if (errors.code !== 'INVALID_TIME') return orderRefused(errors);
      const { time, message } = settleTime(order.get().time, currentContext(order), 'refused');
      order.set({ time });
      return message ?? invalidTime;
    },

    saved: (saved) => choosePayment(order, { type: 'credit_card', saved }),
  };
}

export const earlierTryAtCart = (order: LiveOrder) => earlierTryAt(cartPurchase(order).name);

/** Places the cart. What went wrong is in the order's message. */
export async function placeCart(order: LiveOrder, source: PaymentSource) {
  const end = await place(source, cartPurchase(order));
  if (end?.message) order.set({ message: end.message });
  return end;
}
