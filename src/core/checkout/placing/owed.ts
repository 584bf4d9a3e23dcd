import { isUninterrupted } from '@/core/lifetime/under-way';
import type { OrderPayload } from '@/core/model/order';
import { chargeStatusOf } from '@/core/payments/pay';
import { withPaymentTimeout } from '@/core/payments/payment';
import { dropPending, owedOrders, type PendingOrder, paidWith, readerIntentOf } from '@/core/state/pending-orders';
import { reports } from '@/platform/reports';
import { sendOrder } from './send-order';

/** Until then a reader may still approve, and its customer may still wait for their food. */
const patience = 10 * 60_000;

/** Staff find the payment by its intent, to refund it. */
export const reportUnordered = (pending: PendingOrder, why: string) =>
  reports.exception(new Error(`The kiosk's payment ${readerIntentOf(pending)} has no order: ${why}`));

/** Its customer is signed out by now. Where the backend minds that, their food goes to them as a guest. */
async function sendForAbsent(request: OrderPayload) {
  const reply = await sendOrder(request);
  if (reply === 'unknown' || 'placed' in reply || request.customer.id === null) return reply;
  return sendOrder({ ...request, customer: { ...request.customer, id: null } });
}

async function tryToOrder({ asked, request }: PendingOrder) {
  const taken = asked ? await chargeStatusOf(asked) : {};
  if (taken === 'nothing') return 'the card was not charged';
  if (taken === 'unknown') return 'it may have been charged';
  const reply = await withPaymentTimeout(sendForAbsent(paidWith(request, taken)));
  if (typeof reply === 'string') return 'the order got no answer';
  return 'placed' in reply ? 'placed' : 'the order was refused';
}

async function settleEach() {
  for (const owed of owedOrders()) {
    if (isUninterrupted()) return;
    const end = await tryToOrder(owed);
    const isFinal = end === 'placed' || end === 'the order was refused' || Date.now() - owed.since >= patience;
    if (!isFinal) continue;
    dropPending(owed);
    if (end !== 'placed') reportUnordered(owed, end);
  }
}

let settling: Promise<void> | undefined;

/** Places the orders of kiosk customers who paid and went before they had one: each as it was, with its own key. */
export function settleOwed() {
  settling ??= settleEach().finally(() => {
    settling = undefined;
  });
  return settling;
}
