import { api } from '@/core/backend';
import { Lifetime } from '@/core/lifetime/lifetime';
import { sameId } from '@/core/model/id';
import type { ActiveOrder, OrderStatusReply } from '@/core/model/order';
import { mergeIntoActiveOrder, removeActiveOrder } from '@/core/state/actions';
import { store } from '@/core/state/store';

const interval = 20_000;
const delay = 200;

/** An order that was only confirmed by a receipt is forgotten at its end; the others keep their status page. */
const endsHere = ({ orderType }: ActiveOrder, { status }: OrderStatusReply) =>
  (status === 'COMPLETED' || status === 'DECLINED') &&
  (orderType?.order_confirmation_screen ?? 'receipt') === 'receipt';

/** What a refused order's customer is told where the store gives no words of its own. */
export const refusal = {
  title: 'Order rejected',
  message: 'We were unable to accept your order. For more information please contact the store',
};

/** What a reply tells about the order beyond what is known. */
export function newsOf(order: ActiveOrder, reply: OrderStatusReply): Partial<ActiveOrder> {
  const told: Partial<ActiveOrder> = {
    status: reply.status,
    pos_id: reply.pos_order_id || order.pos_id,
    rejectedTitle: reply.title || refusal.title,
    rejectedMessage: reply.message || refusal.message,
  };
  return Object.fromEntries(Object.entries(told).filter(([key, value]) => order[key as keyof ActiveOrder] !== value));
}

async function askFor(portalId: ActiveOrder['portal_id']) {
  const { company } = store.getState();
  const reply = company && (await api.fetchOrderStatus({ company: company.id, order_id: portalId }));
  const order = store.getState().activeOrders.findLast(({ portal_id }) => sameId(portal_id, portalId));
  if (!order || !reply || reply === 'REQUEST_FAILED' || !reply.status) return;
  if (endsHere(order, reply)) {
    store.dispatch(removeActiveOrder(order.portal_id));
    return;
  }
  const news = newsOf(order, reply);
  if (Object.keys(news).length > 0) store.dispatch(mergeIntoActiveOrder({ portalId: order.portal_id, news }));
}

const askForAll = () => {
  for (const { portal_id } of store.getState().activeOrders) void askFor(portal_id);
};

let followers = 0;
let poll = new Lifetime();

/** Keeps the statuses of the active orders up to date, once for all who follow them. Answers how to stop. */
export function followActiveOrders(): () => void {
  followers += 1;
  if (followers === 1) {
    poll = new Lifetime();
    poll.after(delay, askForAll);
    poll.every(interval, () => poll.after(delay, askForAll));
  }
  let following = true;
  return () => {
    if (!following) return;
    following = false;
    followers -= 1;
    if (followers === 0) poll.end();
  };
}
