import { api } from '@/core/backend';
import type { OrderPayload, PlacedOrder } from '@/core/model/order';
import { store } from '@/core/state/store';

export type OrderRefusal = { code?: string; detail?: string };

/** "unknown": there was no usable answer, and the order may have been placed. */
export type OrderReply = { placed: PlacedOrder } | { refused: OrderRefusal } | 'unknown';

/** Has no time limit. The reply is judged by its body alone: a gateway's error page has a status too. */
export async function sendOrder(order: OrderPayload, accessToken?: string): Promise<OrderReply> {
  const { company } = store.getState();
  const reply = company ? await api.placeOrder({ company: company.id, order, accessToken }) : 'error';
  if (reply === 'error') return 'unknown';
  try {
    const body = await reply.json();
    if (body.errors) return { refused: body.errors };
    if (!body.order_id) throw new Error(`A reply with the status ${reply.status} names no order`);
    return { placed: body };
  } catch (cause) {
    console.warn('placeOrder error', cause);
    return 'unknown';
  }
}
