import { isUninterrupted } from '@/core/lifetime/under-way';
import type { OrderPayload } from '@/core/model/order';
import { chargeStatusOf } from '@/core/payments/pay';
import { withPaymentTimeout } from '@/core/payments/payment';
import {
  dropPending,
  owedOrders,
  type PendingOrder,
  paidWith,
  readerIntentOf,
  saveOwedAsCharged,
} from '@/core/state/pending-orders';
import { reports } from '@/platform/reports';
import { sendOrder } from './send-order';

// An order is owed when its kiosk customer may have paid, and left before it was placed.

type OwedOrder = ReturnType<typeof owedOrders>[number];

/** How long the kiosk goes on trying. Until then the reader may still approve, and the customer may wait for the food. */
const retryLimit = 10 * 60_000;

/** How long it goes on asking about a payment of which nobody can tell whether it was charged. */
const askLimit = 60 * 60_000;

/** Tells the brand of a payment to refund. Its staff find it by the payment intent. */
export const reportUnordered = (pending: PendingOrder, what: string) =>
  reports.exception(new Error(`The kiosk's payment ${readerIntentOf(pending)} ${what}`));

/**
 * Its customer has been signed out since. With their access token the order is still theirs; if the backend refuses
 * that, it is sent without it, and then as a guest's.
 */
async function sendForAbsent(request: OrderPayload, accessToken: string | undefined) {
  const isRefused = (reply: Awaited<ReturnType<typeof sendOrder>>) => reply !== 'unknown' && 'refused' in reply;
  let reply = await sendOrder(request, accessToken);
  if (isRefused(reply) && accessToken) reply = await sendOrder(request);
  if (isRefused(reply) && request.customer.id !== null)
    reply = await sendOrder({ ...request, customer: { ...request.customer, id: null } });
  return reply;
}

/** Sends the order once its charge is certain. Without an answer it stays owed, for the next time. */
async function sendIfCharged(owed: OwedOrder) {
  const charge = owed.asked ? await chargeStatusOf(owed.asked) : {};
  if (typeof charge === 'string') return;
  if (owed.replaced) {
    dropPending(owed);
    return reportUnordered(owed, 'has no order: its customer has paid again');
  }
  const request = paidWith(owed.request, charge);
  saveOwedAsCharged(owed, request);
  const reply = await withPaymentTimeout(sendForAbsent(request, owed.accessToken));
  if (typeof reply === 'string') return;
  dropPending(owed);
  if ('refused' in reply) reportUnordered(owed, 'has no order: it was refused');
}

/** Nobody waits for the food any more. What may have been charged is reported; what wasn't needs no refund. */
async function giveUp(owed: OwedOrder) {
  const charge = owed.asked ? await chargeStatusOf(owed.asked) : {};
  if (charge === 'unknown' && Date.now() - owed.since < askLimit) return;
  dropPending(owed);
  if (charge === 'not-charged') return;
  if (charge === 'unknown') reportUnordered(owed, 'has no order, and may have been charged');
  else reportUnordered(owed, owed.asked || owed.refused ? 'has no order' : 'may have no order: it got no answer');
}

async function sendEach() {
  for (const owed of owedOrders()) {
    if (isUninterrupted()) return;
    if (Date.now() - owed.since < retryLimit) await sendIfCharged(owed);
    else await giveUp(owed);
  }
}

let sending: Promise<void> | undefined;

/** Sends the orders of kiosk customers who paid and left before theirs was placed, each with its idempotency key. */
export function sendOwedOrders() {
  sending ??= sendEach().finally(() => {
    sending = undefined;
  });
  return sending;
}
