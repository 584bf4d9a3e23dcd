import type { Id } from '@/core/model/id';
import type { KioskPaymentIntent } from '@/core/model/kiosk';
import type { InStoreOrder } from '@/core/model/loyalty';
import type { OrderHistoryEntry, OrderPayload, OrderStatusReply } from '@/core/model/order';
import type { RedeemResult } from '@/core/model/promotion';
import { settings } from '@/platform/settings';
import { path, type Reply, request, send, warn } from './client';
import { clientInfo } from './client-info';
import { inStoreLists, listOf, pastOrderLists, withLists } from './lists';

type OfCompany = { company: Id };
type OfCustomer = OfCompany & { customer_id: Id };

type Placed = OfCompany & {
  order: OrderPayload;
  /** Of a customer who has been signed out since they paid. */
  accessToken?: string;
};

/** Hands the reply over unread; "error" only when none came, and then the order may have been placed all the same. */
export async function placeOrder({ company, order, accessToken }: Placed): Promise<Reply | 'error'> {
  const name = 'placeOrder';
  try {
    return await request({
      name,
      method: 'POST',
      path: path`company/${company}/orders.json`,
      body: { ...order, client: clientInfo() },
      accessToken,
    });
  } catch (cause) {
    warn(name, cause);
    return 'error';
  }
}

export const fetchOrderStatus = ({ company, order_id }: OfCompany & { order_id: Id }) =>
  send({
    name: 'fetchStatus',
    path: path`company/${company}/orders/${order_id}/status.json`,
    read: (reply): OrderStatusReply => reply,
    unjudged: true,
    failed: () => undefined,
  });

/** Oldest first; for a guest, those of nobody. */
export const fetchOrders = ({ company, customer_id }: OfCompany & { customer_id: Id | null }) =>
  send({
    name: 'fetchOrders',
    path: path`company/${company}/customer/${customer_id}/orders.json`,
    read: (reply) => listOf<OrderHistoryEntry>(reply.orders, { 'order?': pastOrderLists }),
    silent: true,
  });

export const sendReview = ({
  company,
  order_id,
  rating,
  comment,
}: OfCompany & { order_id: Id; rating: number; comment: string }) =>
  send({
    name: 'sendReview',
    method: 'POST',
    path: path`company/${company}/orders/${order_id}/review.json`,
    body: { rating, comment },
    read: () => 'SUCCESS' as const,
  });

type Redemption = OfCompany & { customer_id: Id | null; code?: string; promotion_id?: Id };

export const redeemReward = ({ company, customer_id, code, promotion_id }: Redemption) =>
  send({
    name: 'redeemReward',
    method: 'POST',
    path: path`company/${company}/redeem.json`,
    body: { customer_id, code: code ?? null, id: promotion_id ?? null },
    read: (reply): RedeemResult => reply,
    unjudged: true,
  });

export const getInStoreOrder = ({ company, customer_id }: OfCustomer) =>
  send({
    name: 'getInStoreOrder',
    path: path`company/${company}/customer/${customer_id}/orders/instore.json`,
    read: (reply): InStoreOrder | null | undefined => withLists(reply.order, { 'order?': inStoreLists }),
  });

export const getInStorePromotion = ({ company, customer_id, promotion_id }: OfCustomer & { promotion_id: Id }) =>
  send({
    name: 'getInStorePromotion',
    path: path`company/${company}/customer/${customer_id}/promotions/${promotion_id}/instore.json`,
    read: (reply): { id?: Id | null } | null | undefined => reply.promotion,
  });

const atTheCounter =
  (name: 'checkIn' | 'checkOut') =>
  ({ company, customer_id, site_id, accessToken }: OfCustomer & { site_id: Id | null; accessToken?: string }) =>
    send({
      name,
      method: 'POST',
      path: `${path`company/${company}/customer/${customer_id}/`}${name.toLowerCase()}.json`,
      body: { site_id },
      accessToken,
      read: () => true as const,
      errors: () => false as const,
      failed: () => false as const,
    });

export const checkIn = atTheCounter('checkIn');
export const checkOut = atTheCounter('checkOut');

export const getPaypalUrl = (company: Id, order_total: number, site_id: Id | null) =>
  send({
    name: 'getPaypalUrl',
    method: 'POST',
    path: path`company/${company}/paypal.json`,
    body: { order_total, site_id, app_id: settings.APPLE_ID },
    read: (reply): { link: string } => reply,
  });

export const getPaymentIntent = (company: Id, order_total: number) =>
  send({
    name: 'getPaymentIntent',
    method: 'POST',
    path: path`company/${company}/paymentintent.json`,
    body: { order_total },
    read: (reply): unknown => reply,
  });

type KioskPayment = {
  company_id: Id;
  company_name?: string;
  order_type_id?: Id;
  kiosk_id?: Id;
  terminal_id?: Id;
  site_id: Id | null;
  origin: 'kiosk';
  order_total: number;
};

export const getPaymentIntentForKiosk = ({
  company_id,
  terminal_id,
  site_id,
  origin,
  order_total,
  kiosk_id,
}: KioskPayment) =>
  send({
    name: 'getPaymentIntentForKiosk',
    method: 'POST',
    path: path`company/${company_id}/paymentintent.json`,
    body: { terminal_id, site_id, origin, order_total, kiosk_id },
    read: (reply): KioskPaymentIntent => reply,
  });
