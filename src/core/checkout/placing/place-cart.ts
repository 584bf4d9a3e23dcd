import { fetchMenu, isMenuOutdated } from '@/core/catalogue/menu';
import { fetchForOrder } from '@/core/checkout/fetch-for-order';
import { priceOrder } from '@/core/checkout/money/bill';
import type { Order } from '@/core/checkout/order';
import { orderContextOf } from '@/core/checkout/order-context';
import { findOrderProblem } from '@/core/checkout/order-problem';
import { type LiveOrder, takeSite } from '@/core/checkout/order-steps';
import { orderDetails, orderRequest } from '@/core/checkout/request';
import { setUpFailed } from '@/core/checkout/set-up';
import { awaitsConfirmation, lacksTime } from '@/core/checkout/time/change-time';
import { settleTime } from '@/core/checkout/time/settle-time';
import type { Message } from '@/core/model/checkout-message';
import { methodGone } from '@/core/payments/messages';
import type { PaymentSource } from '@/core/payments/payment';
import type { Choice } from '@/core/payments/payment-choice';
import { isOffered } from '@/core/payments/payment-methods';
import { earlierTryFor, pendingOrdersFor } from '@/core/state/pending-orders';
import { store } from '@/core/state/store';
import { afterOrder } from './after-order';
import { fingerprintOf } from './ordered-lines';
import { place } from './place-order';
import { orderRefused, type Purchase } from './purchase';
import type { OrderRefusal } from './send-order';

const invalidTime: Message = {
  title: 'Invalid Order Time',
  body: 'Your requested order time has become invalid and your order was unable to be processed. Please select a new order time and try again.',
};

export const choiceOf = ({ spend, card }: Order): Choice => ({ type: spend.type, ...card });

export const choosePayment = (order: LiveOrder, { type, ...card }: Choice) =>
  order.set({ spend: { ...order.get().spend, type }, card });

function currentContext(order: LiveOrder) {
  const context = orderContextOf(order.get(), store.getState());
  if (!context) throw new Error('No site is selected');
  return context;
}

/** Fetches all that the order is judged and priced by; answers what the customer is told of an order type that is gone. */
async function refresh(order: LiveOrder, menu?: typeof fetchMenu) {
  const { site } = await fetchForOrder({ menu });
  return site && takeSite(order, site);
}

/** Gives up a time that was refused, though the site as it was fetched may take it. */
function afterRefusedTime(order: LiveOrder, errors: OrderRefusal) {
  const before = order.get().time;
  const { time, message } = settleTime(before, currentContext(order), 'refused');
  order.set({ time });
  const wasForNow = before.type === 'asap' && time.type === 'asap';
  // Then it hasn't been moved, and only the backend knows why it is refused.
  if (wasForNow) return findOrderProblem(order)?.message ?? orderRefused(errors);
  return message ?? findOrderProblem(order)?.message ?? invalidTime;
}

function cartPurchase(order: LiveOrder): Purchase {
  return {
    get fingerprint() {
      return fingerprintOf(store.getState().orderItems, currentContext(order));
    },

    draft(type = order.get().spend.type) {
      const context = currentContext(order);
      const bill = priceOrder(store.getState().orderItems, context, { ...order.get().spend, type });
      const frozen = { order: order.get(), context, bill };
      return {
        request: orderRequest(frozen.order, context, bill),
        afterPlaced: (...end) => afterOrder(frozen, ...end),
      };
    },

    async fetch(chargesFirst) {
      const changed = await refresh(order);
      // The backend would refuse an order at yesterday's prices, after the money was taken.
      return changed ?? (chargesFirst && isMenuOutdated() ? setUpFailed : undefined);
    },

    adjust(type) {
      const problem = findOrderProblem(order)?.message;
      const context = currentContext(order);
      return problem ?? (type && !context.kiosk && !isOffered(type, context) ? methodGone : undefined);
    },

    hasAgreedTime: () => !awaitsConfirmation(order.get().time) && !lacksTime(order.get().time),

    async refused(errors) {
      const isAboutItems = errors.code === 'INVALID_ORDER_ITEM';
      const typeGone = await refresh(order, isAboutItems ? fetchMenu : undefined);
      if (typeGone) return typeGone;
      if (errors.code === 'INVALID_TIME') return afterRefusedTime(order, errors);
      return (isAboutItems && findOrderProblem(order)?.message) || orderRefused(errors);
    },

    saved: (saved) => choosePayment(order, { type: 'credit_card', saved }),
  };
}

/** What the customer has to know of an earlier try before they pay for the cart. */
export const earlierTryForCart = (order: LiveOrder) =>
  earlierTryFor(cartPurchase(order).fingerprint, orderDetails(order.get(), currentContext(order)));

/**
 * Whether an earlier try at the cart's order may have been placed or charged. Then it can be sent again whatever would
 * keep a new order from being placed by now, as when the store has closed.
 */
export const mayAlreadyBePlaced = (order: LiveOrder) =>
  pendingOrdersFor(cartPurchase(order).fingerprint).some(({ refused }) => !refused);

/** Places the cart. What went wrong is in the order's message. */
export async function placeCart(order: LiveOrder, source: PaymentSource) {
  const end = await place(source, cartPurchase(order));
  if (end?.message) order.set({ message: end.message });
  return end;
}
