import { api } from '@/core/backend';
import { unchanged } from '@/core/lifetime/late-reply';
import { sameId } from '@/core/model/id';
import type { OrderHistoryEntry } from '@/core/model/order';
import { signedInId } from '@/core/session/customer';
import { setOrderHistory } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { isTruthy } from '@/core/theme';

const over = ['COMPLETED', 'DECLINED'];

/** The orders that count as past, the latest first. */
const pastOrders = (orders: readonly OrderHistoryEntry[], early: readonly string[] = []) =>
  orders.filter(({ order_status }) => [...over, ...early].includes(order_status.toUpperCase())).reverse();

/**
 * Fetches the customer's past orders. `early`: states in which a brand may list an order that isn't over yet. The
 * reply is dropped if somebody else has signed in since.
 */
export async function refreshOrderHistory(early = ['READY', 'ACCEPTED']) {
  const { company } = store.getState();
  if (!company) return;
  const samePerson = unchanged(signedInId);
  const orders = await api.fetchOrders({ company: company.id, customer_id: signedInId() });
  if (!Array.isArray(orders) || !samePerson()) return;
  store.dispatch(setOrderHistory(pastOrders(orders, isTruthy('order_history,show_ready_orders') ? early : [])));
}

/**
 * Fetches the past orders when a customer signs in and clears them at sign-out, while a home screen is open. Returns
 * the function that stops it.
 */
export function followPastOrders(): () => void {
  let owner = signedInId();
  const fetchMissing = () => {
    if (owner !== null && store.getState().orderHistory.length === 0) void refreshOrderHistory(['READY']);
  };
  fetchMissing();
  return store.subscribe(() => {
    const before = owner;
    owner = signedInId();
    if (sameId(before, owner)) return;
    if (before !== null) store.dispatch(setOrderHistory([]));
    fetchMissing();
  });
}
