import { api } from '@/core/backend';
import { resolveToken } from '@/core/backend/client';
import { within, withRequestTimeout } from '@/core/lifetime/within';
import type { OrderPayload, PlacedOrder } from '@/core/model/order';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { push } from '@/platform/push';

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

/** The access token of whoever orders; undefined for a guest. */
export async function customersToken({ customer }: Pick<OrderPayload, 'customer'>) {
  const token = customer.id === null ? undefined : await withRequestTimeout(resolveToken());
  return token === 'REQUEST_FAILED' ? undefined : token;
}

async function askForPushToken() {
  await push.hasPermission();
  await push.requestPermission();
  return (await push.getToken()) || null;
}

/** Registers the device for the customer's push messages, and answers its token; null after five seconds without one. */
export function fetchPushToken({ customer, site_id }: Pick<OrderPayload, 'customer' | 'site_id'>) {
  const { company, user } = store.getState();
  const email = user ? user.email : customer.email;
  // At a kiosk the next customer would read their messages.
  if (company && !inKiosk()) void api.updateFcmToken({ company: company.id, customer_id: customer.id, email, site_id });
  return within(
    5000,
    askForPushToken().catch(() => null),
    null,
  );
}
