import { api } from '@/core/backend';
import { resolveToken } from '@/core/backend/client';
import { within, withRequestTimeout } from '@/core/lifetime/within';
import type { OrderPayload } from '@/core/model/order';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { push } from '@/platform/push';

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
