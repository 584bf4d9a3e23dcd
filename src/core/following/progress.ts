import type { Company } from '@/core/model/company';
import { type ActiveOrder, type OrderStatusValue, orderStatus } from '@/core/model/order';
import { isDelivery, type OrderType, orderKind } from '@/core/model/order-type';
import { configured } from '@/core/theme';
import type { Driver } from './driver';

export type Step =
  'awaiting' | 'accepted' | 'preparing' | 'ready' | 'tracking' | 'delivering' | 'arrived' | 'completed' | 'rejected';

export type CompletionState = { state: Step; text: string; bannerText: string };

const at = (state: Step, text: string, bannerText: string): CompletionState => ({ state, text, bannerText });

const awaiting = at('awaiting', 'Confirming your order', 'Pending');
const accepted = at('accepted', 'Your order has been confirmed', 'Accepted');
const preparing = at('preparing', "We're preparing your order", 'Preparing');

type ByStatus = Partial<Record<OrderStatusValue, CompletionState>>;

const pickup: ByStatus = {
  PENDING: awaiting,
  ACCEPTED: accepted,
  PREPARING: preparing,
  READY: at('ready', 'Your order is ready for collection', 'Your order is ready'),
  COMPLETED: at('completed', 'Order complete!\nThanks for your order', 'Completed'),
  DECLINED: at('rejected', 'Your order has been rejected', 'Rejected'),
};

const delivery: ByStatus = {
  ACCEPTED: accepted,
  PREPARING: preparing,
  READY: at('tracking', 'Waiting on driver', 'On its way'),
  DELIVERING: at('delivering', 'Your order is on its way.', 'On its way'),
  COMPLETED: at('completed', 'Order complete!\nThanks for your order.', 'Completed'),
  DECLINED: at('rejected', 'Your order has been rejected.', 'Rejected'),
};

function withDriver({ deliveryStatus, driverCoords }: Driver) {
  if (deliveryStatus === 'completed') return at('arrived', 'Your order has arrived.', 'Arrived');
  const isDriving = driverCoords && (deliveryStatus === 'tracking' || deliveryStatus === 'nearby');
  return isDriving ? at('tracking', 'Your order is on its way.', 'On its way') : preparing;
}

/** How far an order has come. `driver`: only for an order that is tracked live. */
export function progressOf(order: Pick<ActiveOrder, 'orderType' | 'status'>, driver?: Driver): CompletionState {
  const kind = orderKind(order.orderType);
  const status = orderStatus(order);
  // Of an order that is neither pickup nor delivery, only a refusal is told.
  if (!status || (!kind && status !== 'DECLINED')) return awaiting;
  if (kind === 'delivery') return status === 'READY' && driver ? withDriver(driver) : (delivery[status] ?? awaiting);
  const found = pickup[status];
  if (!found) return awaiting;
  const bannerText = configured(`order_status,banner_text,pickup,${status.toLowerCase()}`, found.bannerText);
  return { ...found, bannerText };
}

/** The steps of the progress bar. */
export const completionStates = (type: OrderType, company?: Pick<Company, 'pos_platform'> | null): Step[] => [
  'awaiting',
  ...(company?.pos_platform === 'kounta' ? [] : ['accepted' as const]),
  'preparing',
  ...(isDelivery(type) ? (['tracking', 'delivering'] as const) : ['ready' as const]),
  'completed',
];

const isRefused = (order: ActiveOrder) => orderStatus(order) === 'DECLINED';

/** Whether the order's page tells its status. A refusal is told everywhere, or the customer would wait for their food. */
export const showsStatus = (order: ActiveOrder) =>
  order.orderType?.order_confirmation_screen === 'order_status' || isRefused(order);

/** Whether the order's page is only a receipt. */
export const showsReceipt = (order: ActiveOrder) =>
  order.orderType?.order_confirmation_screen === 'receipt' && !isRefused(order);
