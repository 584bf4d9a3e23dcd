import { kioskSession } from '@/core/kiosk/way-home';
import { beginUninterrupted, whenInterruptible } from '@/core/lifetime/under-way';
import { Watched } from '@/core/lifetime/watched';
import type { Message } from '@/core/model/checkout-message';
import type { PlacedOrder } from '@/core/model/order';
import { orderChanged, orderFailed, providerFailed } from '@/core/payments/messages';
import { billedAs, chargeStatusOf, pay, takesMoneyFirst } from '@/core/payments/pay';
import { type Due, type PaymentSource, type ReaderStep, withPaymentTimeout } from '@/core/payments/payment';
import {
  dropPending,
  dropPlaced,
  isSameOrder,
  type OrderFingerprint,
  otherTryThan,
  type PendingOrder,
  paidWith,
  pendingFor,
  pendingOrdersFor,
  readerIntentOf,
  savePending,
} from '@/core/state/pending-orders';
import { priceText } from '@/core/theme/price-text';
import { randomId } from '@/platform/crypto';
import { reportUnordered } from './owed';
import type { Draft, Purchase } from './purchase';
import { customersToken, fetchPushToken, type OrderRefusal, sendOrder } from './send-order';

/**
 * How far an attempt to place an order is. "away": the customer pays in the system's browser, and may come back by a
 * link or never; the app stays usable meanwhile. "unknown": there was no answer, and the order may have been placed.
 */
export type Placing = {
  at: 'ready' | 'checking' | 'paying' | 'away' | 'sending' | 'placed' | 'refused' | 'unknown';
  /** With "refused" and "unknown". */
  message?: Message;
  /** The order isn't what the customer saw any more: they have to look at it before they pay. */
  needsReview?: true;
  /** At a kiosk, from the first step with the card reader until the attempt ends. */
  reader?: ReaderStep;
};

/** The present attempt. It outlives the screen that began it, and screens only draw it. */
export const placing = new Watched<Placing>({ at: 'ready' });

/** Meanwhile no other attempt starts, and nothing may change the order. */
export const isPlacing = ({ at } = placing.get()) => ['checking', 'paying', 'sending', 'placed'].includes(at);

let running: { ended: Promise<unknown>; waiting: AbortController } | undefined;

/** The last order that was refused: while its screen is open, trying again sends the same idempotency key. */
let lastRefused: PendingOrder | undefined;

const unanswered: Placing = { at: 'unknown', message: orderFailed };

const needsReview = (message: Message): Placing => ({ at: 'refused', message, needsReview: true });

const dueOf = ({ payment, customer, site_id, order }: Draft['request']): Due => ({
  total: payment.amount,
  method: payment.type,
  payer: `${customer.first_name} ${customer.last_name}`,
  siteId: site_id,
  orderTypeId: order.type_id,
});

const goOn = (at: Placing['at']) => placing.set({ ...placing.get(), at });

class CustomerGone extends Error {}

/**
 * Ends the attempt if its kiosk customer has left during the step. What they may have paid for is stored on the device
 * by then, and the kiosk sends it.
 */
async function abortIfCustomerLeft<T>(step: T | Promise<T>): Promise<T> {
  const session = kioskSession();
  const answer = await step;
  if (session.ended) throw new CustomerGone();
  return answer;
}

/** What the customer saw and agreed to by pressing the button. Where it has changed since, nothing is charged. */
const terms = ({ request: { customer, site_id, order, payment } }: Draft) =>
  JSON.stringify([
    customer.id,
    customer.delivery_details,
    site_id,
    order.type_id,
    order.make_type,
    order.make_date,
    order.make_time,
    order.items,
    payment.type,
    payment.amount,
  ]);

/** Ends a placed order. An error in the steps that follow it mustn't look like a failed order. */
async function confirm(
  pending: PendingOrder,
  draft: Draft,
  reply: PlacedOrder,
  otherTry = pending.otherTry,
): Promise<Placing> {
  goOn('placed');
  dropPlaced(pending);
  lastRefused = undefined;
  try {
    await draft.placed(reply, pending.request, otherTry);
  } catch (cause) {
    console.warn('A step after the placed order failed', cause);
  }
  return { at: 'placed' };
}

async function send(pending: PendingOrder, draft: Draft): Promise<Placing | { errors: OrderRefusal }> {
  goOn('sending');
  savePending(pending);
  const sending = sendOrder(pending.request);
  const reply = await abortIfCustomerLeft(withPaymentTimeout(sending));
  if (reply === 'REQUEST_FAILED') {
    void sending.then((late) => late !== 'unknown' && 'placed' in late && confirmLate(pending, draft, late.placed));
    return unanswered;
  }
  if (reply === 'unknown') return unanswered;
  if ('placed' in reply) return confirm(pending, draft, reply.placed);

  if (pending.taken && !pending.refused) savePending({ ...pending, refused: true });
  else {
    dropPending(pending);
    if (readerIntentOf(pending)) reportUnordered(pending, 'has no order: it was refused');
  }
  lastRefused = pending;
  return { errors: reply.refused };
}

/**
 * A reply that came after the time limit. It is ignored if another try has been answered meanwhile, or the kiosk's
 * customer has left.
 */
function confirmLate(pending: PendingOrder, draft: Draft, reply: PlacedOrder) {
  whenInterruptible(() => {
    const isSame = ({ request }: PendingOrder) => request.idempotency_key === pending.request.idempotency_key;
    const latest = pendingOrdersFor(pending).find(isSame);
    if (!latest) return;
    // A later try may have been placed in place of this one.
    const otherTry = pending.otherTry ?? otherTryThan(pending.request.payment, latest);
    void run(() => confirm(pending, draft, reply, otherTry));
  });
}

const hasOpenForm = (pending?: PendingOrder) => pending?.asked?.of === 'eway' && pending.asked.openForm !== undefined;

/** The pending order, once its provider has said whether it was charged. Undefined: there is none, or it wasn't charged. */
async function reconcileCharge(name: OrderFingerprint): Promise<PendingOrder | 'unknown' | undefined> {
  for (const pending of pendingOrdersFor(name)) {
    if (!pending.asked) return pending;
    const taken = await abortIfCustomerLeft(chargeStatusOf(pending.asked));
    if (taken === 'unknown') return taken;
    if (taken !== 'nothing')
      return savePending({ ...pending, request: paidWith(pending.request, taken), asked: undefined, taken: true });
    // A card reader may still be processing the payment, and an eWAY card form may still arrive.
    if (pending.asked.of !== 'reader' && !hasOpenForm(pending)) dropPending(pending);
  }
  return undefined;
}

/** What the steps of one attempt share. */
type Submission = {
  source: PaymentSource;
  purchase: Purchase;
  /** The order as the customer saw it when they pressed the button. */
  shown: Draft;
  idempotencyKey: string;
  pushToken: string | null;
  accessToken?: string;
};

/** The same for every try at an order, so that the backend places it only once. */
function idempotencyKeyFor(name: OrderFingerprint, unresolved: PendingOrder | undefined) {
  const earlier = unresolved ?? (lastRefused && isSameOrder(lastRefused, name) ? lastRefused : undefined);
  return earlier?.request.idempotency_key ?? randomId();
}

const payloadOf = ({ request }: Draft, { idempotencyKey, pushToken }: Submission) => ({
  ...request,
  idempotency_key: idempotencyKey,
  customer: { ...request.customer, fcm_token: pushToken },
});

/**
 * A kiosk's pending order is sent even if the cart has changed since, so its record holds the steps that follow once it
 * is placed.
 */
const identityOf = (name: OrderFingerprint, { placed }: Draft, { source, accessToken }: Submission) => ({
  ...name,
  ...(source.by === 'reader' && { placed, accessToken }),
});

/** The reason for a refusal alone would leave open whether the order stands, and what became of the money. */
function explainCharge({ request, refused }: PendingOrder, reason: Message | undefined): Message {
  const contact = request.origin === 'kiosk' ? 'ask our staff' : 'contact the store';
  const next = refused
    ? `Please ${contact} for a refund.`
    : `If you place the same order again, you won't be charged again. Otherwise, please ${contact} for a refund.`;
  const charged = `No order was placed, but you were charged ${priceText(request.payment.amount)}. ${next}`;
  return { ...reason, title: 'Unable to place order', body: [charged, reason?.body].filter(Boolean).join('\n\n') };
}

/** Sends the order, and turns a refusal into a message for the customer. */
async function submit(order: PendingOrder, draft: Draft, { purchase }: Submission): Promise<Placing> {
  const end = await send(order, draft);
  if (!('errors' in end)) return end;
  const reason = await abortIfCustomerLeft(purchase.refused(end.errors));
  const message = order.taken ? explainCharge(order, reason) : reason;
  return { at: 'refused', message, ...(end.errors.code === 'INVALID_TIME' && { needsReview: true }) };
}

/** Sends a pending order again without charging. Undefined: it was refused, and a new payment may begin. */
async function resendPending(
  name: OrderFingerprint,
  pending: PendingOrder,
  submission: Submission,
): Promise<Placing | undefined> {
  const { payment } = pending.request;
  const draft = submission.purchase.draft(payment.type);
  // At a kiosk: the cart has changed since the payment, whose order may have been placed already.
  const earlierCart = !isSameOrder(pending, name) && pending.placed;
  const chargeCoversDraft = pending.taken && draft.request.payment.amount === payment.amount;
  const isCurrent = pending.refused || (!earlierCart && submission.purchase.hasAgreedTime?.() !== false);
  if (chargeCoversDraft && isCurrent) {
    const request = { ...payloadOf(draft, submission), payment };
    return submit({ ...pending, ...(earlierCart && identityOf(name, draft, submission)), request }, draft, submission);
  }
  const end = await send(pending, earlierCart ? { ...draft, placed: earlierCart } : draft);
  if (!('errors' in end)) return end;
  placing.set({ at: 'checking' });
  return undefined;
}

/** Whether the order is another one than the customer saw when they pressed the button. */
const hasChanged = ({ source, purchase, shown }: Submission) =>
  terms(purchase.draft(billedAs(source))) !== terms(shown);

type Earlier = {
  /** A try without an answer. This one has its idempotency key, so the backend places only one of the two. */
  replaced?: PendingOrder;
  /** A try whose eWAY card form had no answer, and may still arrive and charge the card. */
  openForm?: PendingOrder;
};

/** Validates the order, takes the payment and sends the order. */
async function payAndSubmit(
  name: OrderFingerprint,
  { replaced, openForm }: Earlier,
  submission: Submission,
  signal: AbortSignal,
): Promise<Placing> {
  const { source, purchase, shown } = submission;
  await abortIfCustomerLeft(purchase.refresh?.(takesMoneyFirst(dueOf(shown.request), source)));
  const problem = purchase.problem?.();
  if (problem) {
    // The earlier try may have been placed before the problem arose.
    const resent = replaced && (await resendPending(name, replaced, submission));
    return resent || needsReview(problem);
  }
  if (hasChanged(submission)) return needsReview(orderChanged);
  let draft = purchase.draft(billedAs(source));

  placing.set({ at: 'paying' });
  const paying = pay(dueOf(draft.request), source, {
    signal,
    askedBefore: openForm?.request.payment.amount === draft.request.payment.amount ? openForm.asked : undefined,
    asked: (asked) =>
      savePending({ ...identityOf(name, draft, submission), request: payloadOf(draft, submission), asked }),
    atReader: (reader) => placing.set({ at: 'paying', reader }),
    beforeCharge: async () => {
      const earlier = await reconcileCharge(name);
      if (earlier) return earlier === 'unknown' ? earlier : 'charged-before';
      const late = purchase.problem?.() ?? (hasChanged(submission) ? orderChanged : undefined);
      return late && { failed: late };
    },
    away: () => placing.set({ at: 'away' }),
    saved: (card) => purchase.saved?.(card),
  });
  const result = await abortIfCustomerLeft(paying);
  if (result === 'cancelled') return { at: 'ready' };
  if (result === 'charged-before') {
    const earlier = await reconcileCharge(name);
    const resent = earlier && earlier !== 'unknown' && (await resendPending(name, earlier, submission));
    return resent || unanswered;
  }
  if (result === 'unknown') return { at: 'unknown', message: providerFailed };
  if ('failed' in result) return { at: 'refused', message: result.failed };

  if (placing.get().at === 'away') {
    draft = purchase.draft();
    if (terms(draft) !== terms(shown)) return { at: 'refused', message: orderFailed };
  }
  const request = paidWith(payloadOf(draft, submission), result.paid);
  const otherTry = replaced && otherTryThan(request.payment, replaced);
  const order = { ...identityOf(name, draft, submission), request, otherTry };
  return submit(result.taken ? { ...order, taken: true } : order, draft, submission);
}

async function attempt(source: PaymentSource, purchase: Purchase, signal: AbortSignal): Promise<Placing> {
  placing.set({ at: 'checking' });
  const { name } = purchase;
  const shown = purchase.draft(billedAs(source));
  const pushToken = await abortIfCustomerLeft(fetchPushToken(shown.request));
  const accessToken = source.by === 'reader' ? await abortIfCustomerLeft(customersToken(shown.request)) : undefined;

  const pending = await reconcileCharge(name);
  if (pending === 'unknown') return { at: 'unknown', message: providerFailed };
  const openForm = hasOpenForm(pendingFor(name)) ? pendingFor(name) : undefined;
  const submission = {
    source,
    purchase,
    shown,
    pushToken,
    accessToken,
    idempotencyKey: idempotencyKeyFor(name, pending ?? openForm),
  };

  // Never charge twice: an order that is paid goes out again, and so does an unanswered one before a new charge.
  const mustResend = pending && (pending.taken || takesMoneyFirst(dueOf(shown.request), source));
  const resent = mustResend && (await resendPending(name, pending, submission));
  return resent || payAndSubmit(name, { replaced: mustResend ? undefined : pending, openForm }, submission, signal);
}

function run(steps: (signal: AbortSignal) => Promise<Placing>) {
  const waiting = new AbortController();
  const session = kioskSession();
  const unmark = beginUninterrupted();
  let end: Placing = { at: 'ready' };
  const close = session.add(() => {
    if (session.ended) waiting.abort();
    placing.set(end.at === 'placed' ? { at: 'ready' } : end);
    unmark();
  });
  const ended = steps(waiting.signal)
    .catch((cause): Placing => {
      if (!(cause instanceof CustomerGone)) console.warn('The order could not be placed', cause);
      return { at: 'refused', message: orderFailed };
    })
    .then((outcome) => {
      if (!session.ended) end = outcome;
      close();
      return end;
    });
  running = { ended, waiting };
  return ended;
}

/** The one way to place an order. Answers how the attempt ended, or undefined where another one is running. */
export async function place(source: PaymentSource, purchase: Purchase): Promise<Placing | undefined> {
  if (placing.get().at === 'away') {
    running?.waiting.abort();
    await running?.ended;
  }
  return isPlacing() ? undefined : run((signal) => attempt(source, purchase, signal));
}

/** Cancels the payment at a kiosk's card reader, unless the reader has the card already. */
export function cancelPayment() {
  const { reader } = placing.get();
  if (reader === 'connecting' || reader === 'card') running?.waiting.abort();
}

/** For a screen that closes. The attempt goes on without it, unless it waits for a customer in the system's browser. */
export function leavePlacing() {
  lastRefused = undefined;
  if (placing.get().at === 'away') running?.waiting.abort();
  else if (!isPlacing()) placing.set({ at: 'ready' });
}
