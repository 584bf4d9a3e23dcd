import { api } from '@/core/backend';
import { Lifetime } from '@/core/lifetime/lifetime';
import { type Id, sameId } from '@/core/model/id';
import { type ActiveOrder, isOver, type OrderStatusReply } from '@/core/model/order';
import { mergeIntoActiveOrder, removeActiveOrder } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';

export const followedOrder = ({ activeOrders }: AppState, portalId: Id) =>
  activeOrders.findLast(({ portal_id }) => sameId(portal_id, portalId));

/** An order that was only confirmed by a receipt is forgotten at its end; the others keep their status page. */
const endsHere = ({ orderType }: ActiveOrder, { status }: OrderStatusReply) =>
  isOver(status) && (orderType?.order_confirmation_screen ?? 'receipt') === 'receipt';

/** What a refused order's customer is told where the store gives no words of its own. */
export const refusal = {
  title: 'Order rejected',
  message: 'We were unable to accept your order. For more information please contact the store',
};

/** What a reply tells about the order beyond what is known. */
function newsOf(order: ActiveOrder, reply: OrderStatusReply): Partial<ActiveOrder> {
  const told: Partial<ActiveOrder> = {
    status: reply.status,
    pos_id: reply.pos_order_id || order.pos_id,
    rejectedTitle: reply.title || refusal.title,
    rejectedMessage: reply.message || refusal.message,
  };
  return Object.fromEntries(Object.entries(told).filter(([key, value]) => order[key as keyof ActiveOrder] !== value));
}

type Follower = {
  /** Milliseconds between two rounds of requests. */
  every: number;
  /** Milliseconds before the first. */
  after: number;
  /** Told of every reply, also of one without a status, once the store has its news. */
  heard?: (portalId: Id) => void;
};

const followers = new Set<Follower>();
let poll = new Lifetime();
let requests = 0;
/** For each order, the request whose reply counted last: replies can overtake each other. */
const counted = new Map<Id, number>();

function take(portalId: Id, reply: OrderStatusReply) {
  const order = followedOrder(store.getState(), portalId);
  if (!order) return;
  if (endsHere(order, reply)) return void store.dispatch(removeActiveOrder(portalId));
  const news = newsOf(order, reply);
  if (Object.keys(news).length > 0) store.dispatch(mergeIntoActiveOrder({ portalId, news }));
}

async function askFor(portalId: Id) {
  const { company } = store.getState();
  const request = ++requests;
  const reply = company && (await api.fetchOrderStatus({ company: company.id, order_id: portalId }));
  if (!reply || reply === 'REQUEST_FAILED') return;
  if (reply.status && request > (counted.get(portalId) ?? 0)) {
    counted.set(portalId, request);
    take(portalId, reply);
  }
  for (const { heard } of followers) heard?.(portalId);
}

const askForAll = () => {
  for (const { portal_id } of store.getState().activeOrders) void askFor(portal_id);
};

const pace = () => Math.min(...[...followers].map(({ every }) => every));

function pollAnew(after: number) {
  poll.end();
  if (followers.size === 0) return;
  poll = new Lifetime();
  poll.after(after, () => {
    askForAll();
    poll.every(pace(), askForAll);
  });
}

/**
 * Keeps the statuses of the active orders up to date: one poll for all who follow them, at the quickest one's pace.
 * Answers how to stop.
 */
export function followActiveOrders(wishes: Partial<Follower> = {}): () => void {
  const follower = { every: 20_000, after: 200, ...wishes };
  followers.add(follower);
  if (follower.every === pace()) pollAnew(follower.after);
  return () => {
    if (followers.delete(follower) && follower.every < pace()) pollAnew(pace());
  };
}
