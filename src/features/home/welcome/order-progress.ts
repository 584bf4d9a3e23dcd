import { type ActiveOrder, type OrderStatusValue, orderStatus } from '@/core/model/order';
import { type OrderKind, orderKind } from '@/core/model/order-type';

export type CompletionState = 'awaiting' | 'accepted' | 'preparing' | 'ready' | 'tracking' | 'completed' | 'rejected';

type Progress = { state: CompletionState; text: string; bannerText: string };

const progress = (state: CompletionState, text: string, bannerText: string): Progress => ({ state, text, bannerText });

const awaiting = progress('awaiting', 'Confirming your order', 'Pending');

const inTheKitchen = {
  ACCEPTED: progress('accepted', 'Your order has been confirmed', 'Accepted'),
  PREPARING: progress('preparing', "We're preparing your order", 'Preparing'),
};

const onItsWay = progress('tracking', 'Your order is arriving soon', 'On its way');

const byKind: Record<OrderKind, Partial<Record<OrderStatusValue, Progress>>> = {
  delivery: {
    ...inTheKitchen,
    READY: onItsWay,
    DELIVERING: onItsWay,
    COMPLETED: progress('completed', 'Order complete!\nThanks for your order.', 'Completed'),
    DECLINED: progress('rejected', 'Your order has been rejected.', 'Rejected'),
  },
  pickup: {
    ...inTheKitchen,
    READY: progress('ready', 'Your order is ready for collection', 'Your order is ready'),
    COMPLETED: progress('completed', 'Order complete!\nThanks for your order', 'Completed'),
    DECLINED: progress('rejected', 'Your order has been rejected', 'Rejected'),
  },
};

/** How far an order has come, as the greeting tells it. */
export function currentCompletionState(order: Pick<ActiveOrder, 'orderType' | 'status'>): Progress {
  const kind = orderKind(order.orderType);
  const status = orderStatus(order);
  return (kind && status && byKind[kind][status]) || awaiting;
}
