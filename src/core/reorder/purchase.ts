import { fetchMenu } from '@/core/catalogue/menu';
import { roundNumber } from '@/core/checkout/money/rounding';
import { activeOrder } from '@/core/checkout/placing/active-order';
import { fingerprintOf } from '@/core/checkout/placing/ordered-lines';
import { type Purchase, skipIfItFails } from '@/core/checkout/placing/purchase';
import { orderRequest, type PayloadWithoutKey } from '@/core/checkout/request';
import { withRequestTimeout } from '@/core/lifetime/within';
import type { Message } from '@/core/model/checkout-message';
import { contactOf } from '@/core/model/contact';
import { exact } from '@/core/model/money';
import type { ActiveOrder, EarlierTry, OrderPayload, PlacedOrder } from '@/core/model/order';
import { navigation } from '@/core/navigation';
import { setActiveOrder } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { initialOrderTime } from '@/core/time/order-time';
import { isMessage, type ReorderDraft } from './draft';
import { reorderRefused } from './messages';

const orderOf = ({ entry, context }: ReorderDraft) => ({
  time: initialOrderTime,
  contact: contactOf(context.user),
  notes: entry.order.notes ?? '',
  kiosk: { nameForOrder: '', emailForReceipt: '' },
});

/** For a reorder the backend sets the order type and make time itself, and expects the subtotal after discounts. */
export function reorderRequest(draft: ReorderDraft): PayloadWithoutKey {
  const { entry, context, bill } = draft;
  const { customer, order, payment } = orderRequest(orderOf(draft), context, bill);
  const { type_id, type_data, credit, ...same } = order;
  return {
    site_id: entry.site_id,
    customer,
    order: {
      ...same,
      reorder: true,
      credits: 0,
      sub_total: roundNumber(exact(bill.subtotal - bill.percentageDiscounts)),
      items: order.items.map(({ notes, ...item }) => ({
        ...item,
        modifiers: item.modifiers.map(({ modifiers, ...option }) => option),
      })),
    },
    payment,
  };
}

function follow(draft: ReorderDraft, reply: PlacedOrder, sent: OrderPayload, otherTry?: EarlierTry) {
  const { points_earned, uber_id, order_tracking_url, ...same } = activeOrder(
    orderOf(draft),
    draft.context,
    draft.bill,
    reply,
  );
  const order: ActiveOrder = {
    ...same,
    readyAtTime: reply.ready_at_time,
    // When an earlier request was sent again, its total and payment apply.
    totalOrderPrice: sent.order.total_price,
    paymentMethod: sent.payment.type,
    otherTry,
  };
  skipIfItFails(() => store.dispatch(setActiveOrder(order)));
  // The history closes at once, so that a second tap can't order again.
  navigation.leave('orderHistory');
  navigation.open('orderStatusModal', { modalMode: true, order });
}

export const fingerprintOfReorder = ({ entry, context, bill }: ReorderDraft) => ({
  ...fingerprintOf(bill.cart, context),
  past: entry.id,
});

/** `prepareAgain`: for a draft that the customer has looked at for a while. */
export function reorderPurchase(shown: ReorderDraft, prepareAgain?: () => Promise<ReorderDraft | Message>): Purchase {
  let draft = shown;
  return {
    fingerprint: fingerprintOfReorder(shown),
    draft: () => ({ request: reorderRequest(draft), afterPlaced: follow.bind(null, draft) }),
    async fetch() {
      const next = (await prepareAgain?.()) ?? draft;
      if (isMessage(next)) return next;
      draft = next;
      return undefined;
    },
    async refused(errors) {
      // The next tap fetches the rest, and a menu only if it seems to be newer.
      if (errors.code === 'INVALID_ORDER_ITEM') await withRequestTimeout(fetchMenu());
      return reorderRefused(errors);
    },
  };
}
