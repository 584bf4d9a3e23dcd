import { isUninterrupted } from '@/core/lifetime/under-way';
import type { OrderPayload } from '@/core/model/order';
import { chargeStatusOf } from '@/core/payments/pay';
import { withPaymentTimeout } from '@/core/payments/payment';
import { dropPending, owedOrders, type PendingOrder, paidWith, readerIntentOf } from '@/core/state/pending-orders';
import { reports } from '@/platform/reports';
import { sendOrder } from './send-order';

/** How long the kiosk goes on trying. Until then the reader may still approve, and the customer may wait for the food. */
const patience = 10 * 60_000;

/** Tells the brand of a payment to refund. Its staff find it by the payment intent. */
export const reportUnordered = (pending: PendingOrder, why: string) =>
  reports.exception(new Error(`The kiosk's payment ${readerIntentOf(pending)} has no order: ${why}`));

/** The customer has been signed out since. If the backend refuses their order for that, it is sent as a guest's. */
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

/** Sends the orders of kiosk customers who paid and left before theirs was placed, each with its idempotency key. */
export function settleOwed() {
  settling ??= settleEach().finally(() => {
    settling = undefined;
  });
  return settling;
}
