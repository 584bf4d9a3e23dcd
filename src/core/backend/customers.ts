import type { Customer, CustomerRegistration, CustomerUpdate } from '@/core/model/customer';
import type { Id } from '@/core/model/id';
import type { InboxMessage } from '@/core/model/message';
import { auth } from '@/platform/auth';
import { device } from '@/platform/device';
import { push } from '@/platform/push';
import { forgetToken, needToken, path, type Query, request, send, warn } from './client';
import { customerLists, listOf, withLists } from './lists';

type OfCompany = { company: Id };
type AtSite = OfCompany & { site_id: Id | null };
type OfCustomer = OfCompany & { customer_id: Id };

/** The codes that callers tell apart; any other refusal is a plain failure. */
const oneOf =
  <Code extends string>(...codes: Code[]) =>
  (errors: { code?: string } | null): Code | 'REQUEST_FAILED' =>
    codes.find((code) => code === errors?.code) ?? 'REQUEST_FAILED';

const search = (name: string, company: Id, query: Query) =>
  send({
    name,
    path: path`company/${company}/customer.json`,
    query,
    read: (reply): Customer => withLists(reply, customerLists),
    errors: oneOf('INVALID_CUSTOMER'),
  });

/** The customer of whoever is signed in to the authentication service. */
export const searchCustomer = ({ company, site_id }: AtSite) =>
  search('searchCustomer', company, { site_id, firebase_id: auth.currentUser()?.id ?? '' });

export const searchCustomerByPhone = ({ company, site_id, phone }: AtSite & { phone: string }) =>
  search('searchCustomerByPhone', company, { site_id, phone });

export const searchCustomerByVerifiedNumber = ({ company, phone }: OfCompany & { phone: string }) =>
  search('searchCustomerByVerifiedNumber', company, { verified_number: phone });

export const fetchCustomer = ({ company, customer_id, site_id }: AtSite & OfCustomer) =>
  send({
    name: 'fetchCustomer',
    path: path`company/${company}/customer/${customer_id}.json`,
    query: { site_id },
    read: (reply): Customer => withLists(reply, customerLists),
  });

export const createCustomer = ({ company, user, site_id }: AtSite & { user: CustomerRegistration }) =>
  send({
    name: 'createCustomer',
    method: 'POST',
    path: path`company/${company}/customer.json`,
    query: { site_id },
    body: user,
    read: (reply): Id => {
      // The present token doesn't know the new customer.
      forgetToken();
      return reply.customer_id;
    },
    errors: (errors) => {
      console.warn(errors);
      return 'REQUEST_FAILED' as const;
    },
  });

export const updateCustomer = ({
  company,
  user,
  customer_id,
  site_id,
}: AtSite & OfCustomer & { user: CustomerUpdate }) =>
  send({
    name: 'updateCustomer',
    method: 'PUT',
    path: path`company/${company}/customer/${customer_id}.json`,
    query: { site_id },
    body: user,
    read: (reply): Customer => withLists(reply, customerLists),
    errors: oneOf('INVALID_CUSTOMER', 'INVALID_CUSTOMER_ACTION'),
  });

export const deleteCustomer = ({ company, customer_id }: OfCustomer) =>
  send({
    name: 'deleteCustomer',
    method: 'DELETE',
    path: path`company/${company}/customer/${customer_id}.json`,
    read: (reply): unknown => reply,
  });

const changeFavourite =
  (name: string, method: 'POST' | 'DELETE') =>
  ({ company, customer_id, product_id }: OfCustomer & { product_id: Id }) =>
    send({
      name,
      method,
      path: path`company/${company}/customer/${customer_id}/favourite.json`,
      body: { product_id },
      read: () => 'SUCCESS' as const,
    });

export const addFavourite = changeFavourite('addFavourite', 'POST');
export const removeFavourite = changeFavourite('removeFavourite', 'DELETE');

export const fetchNotifications = ({ company, site_id, customer_id }: AtSite & { customer_id?: Id }) =>
  send({
    name: 'fetchNotifications',
    path: path`company/${company}/messages.json`,
    query: { version: device.appVersion, site_id, customer_id },
    read: (reply) => listOf<InboxMessage>(reply.messages),
  });

type PushRegistration = AtSite & { customer_id: Id | null; email: string | null | undefined };

/** Permission and token take their time. Meanwhile somebody else may have come, to whom the device's messages go now. */
let latestRegistration: PushRegistration;

/**
 * Ties the device's push token to a customer, or to nobody. Resolves once Android's question is answered;
 * the rest goes on by itself, whatever the person decided.
 */
export async function updateFcmToken(registration: PushRegistration): Promise<void> {
  latestRegistration = registration;
  try {
    await needToken();
    await push.requestNotifications();
  } catch (cause) {
    warn('updateFcmToken', cause);
    return;
  }
  void registerPushToken(registration);
}

async function registerPushToken(registration: PushRegistration) {
  try {
    await push.hasPermission();
    await push.requestPermission();
  } catch {
    return;
  }
  try {
    const fcm_token = await push.getToken();
    if (registration !== latestRegistration) return;
    const { company, customer_id, email, site_id } = registration;
    await request({
      name: 'updateFcmToken',
      method: 'POST',
      path: path`company/${company}/token.json`,
      body: { fcm_token, customer_id, email, site_id },
    });
  } catch (cause) {
    warn('updateFcmToken', cause);
  }
}
