import { store } from '@/core/state/store';
import { priceOrder } from './money/bill';
import { orderContextOf } from './order-context';
import { dropInvalidLines, type LiveOrder, settleOrder } from './order-steps';
import { settleTime } from './time/settle-time';
import { type OrderProblem, validateOrder } from './validate-order';

/**
 * Brings the order up to date with the time and the menu, and answers the first thing that keeps it from being placed.
 * Called when the main button is pressed, and again before every new payment.
 */
export function findOrderProblem(order: LiveOrder): OrderProblem | undefined {
  const linesRemoved = dropInvalidLines(order.get());
  if (linesRemoved) return { about: 'lines', message: linesRemoved };

  const currentContext = () => orderContextOf(order.get(), store.getState());
  const before = currentContext();
  if (!before) return undefined;
  const { time, message } = settleTime(order.get().time, before);
  order.set({ time });
  if (message) return { about: 'hours', message };

  settleOrder(order);
  const context = currentContext() ?? before;
  const { orderItems, categoryRestrictions } = store.getState();
  const bill = priceOrder(orderItems, context, order.get().spend);
  return validateOrder(order.get(), context, bill, categoryRestrictions);
}
