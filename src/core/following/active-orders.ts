import { api } from '@/core/backend';
import { Lifetime } from '@/core/lifetime/lifetime';
import { type Id, sameId } from '@/core/model/id';
import { type ActiveOrder, isOver, type OrderStatusReply, orderStatus } from '@/core/model/order';
import { refreshCustomer, signedInId } from '@/core/session/customer';
import { refreshPromotions } from '@/core/session/promotions';
import { mergeIntoActiveOrder, removeActiveOrder } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { refreshOrderHistory } from './order-history';

export const activeOrderById = ({ activeOrders }: AppState, portalId: Id) =>
  activeOrders.findLast(({ portal_id }) => sameId(portal_id, portalId));

const hasStatusPage = ({ orderType }: ActiveOrder) => (orderType?.order_confirmation_screen ?? 'receipt') !== 'receipt';

const isWithoutCustomer = ({ leftBy }: ActiveOrder) => leftBy !== undefined && !sameId(leftBy, signedInId());

/**
 * Such an order leaves the store once it is over: nothing would remove it later. A refusal stays until its customer
 * has read it.
 */
const endsHere = (order: ActiveOrder, { status }: OrderStatusReply) =>
  (status === 'COMPLETED' && !hasStatusPage(order)) || (isOver(status) && isWithoutCustomer(order));

/** Shown for a declined order when the backend gives no reason. */
export const refusal = {
  title: 'Order rejected',
  message: 'We were unable to accept your order. For more information please contact the store',
};

/** The fields of an order that a status reply changes. */
function changesIn(order: ActiveOrder, reply: OrderStatusReply): Partial<ActiveOrder> {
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
  /** Milliseconds before the first round. */
  after: number;
  /** Called after each reply, even one without a status, once the store is up to date. */
  onReply?: (portalId: Id) => void;
};

const followers = new Set<Follower>();
let poll = new Lifetime();
let requests = 0;
/** The newest request that was answered, for each order: an older one's late reply is ignored. */
const lastAnswered = new Map<Id, number>();

function applyReply(portalId: Id, reply: OrderStatusReply) {
  const order = activeOrderById(store.getState(), portalId);
  if (!order) return;
  if (isOver(reply.status) && !isOver(orderStatus(order)) && signedInId() !== null) {
    // It is now the customer's last order.
    void refreshOrderHistory();
    // They have the coins and deals again that it had used.
    if (reply.status === 'DECLINED') void Promise.all([refreshCustomer(), refreshPromotions()]);
  }
  if (endsHere(order, reply)) return void store.dispatch(removeActiveOrder(portalId));
  const news = changesIn(order, reply);
  if (Object.keys(news).length > 0) store.dispatch(mergeIntoActiveOrder({ portalId, news }));
}

async function fetchStatus(portalId: Id) {
  const { company } = store.getState();
  const request = ++requests;
  const reply = company && (await api.fetchOrderStatus({ company: company.id, order_id: portalId }));
  if (!reply || reply === 'REQUEST_FAILED') return;
  if (reply.status && request > (lastAnswered.get(portalId) ?? 0)) {
    lastAnswered.set(portalId, request);
    applyReply(portalId, reply);
  }
  for (const { onReply } of followers) onReply?.(portalId);
}

const fetchStatuses = () => {
  for (const order of store.getState().activeOrders) if (!isOver(orderStatus(order))) void fetchStatus(order.portal_id);
};

const interval = () => Math.min(...[...followers].map(({ every }) => every));

function restartPoll(after: number) {
  poll.end();
  if (followers.size === 0) return;
  poll = new Lifetime();
  poll.after(after, () => {
    fetchStatuses();
    poll.every(interval(), fetchStatuses);
  });
}

/**
 * Polls the statuses of the active orders. All callers share one poll, at the shortest interval that any of them wants.
 * Returns the function that stops it.
 */
export function followActiveOrders(options: Partial<Follower> = {}): () => void {
  const follower = { every: 20_000, after: 200, ...options };
  followers.add(follower);
  if (follower.every === interval()) restartPoll(follower.after);
  return () => {
    if (followers.delete(follower) && follower.every < interval()) restartPoll(interval());
  };
}
