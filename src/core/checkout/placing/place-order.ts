import { kioskSession } from '@/core/kiosk/way-home';
import { beginUninterrupted, whenInterruptible } from '@/core/lifetime/under-way';
import { Watched } from '@/core/lifetime/watched';
import type { Message } from '@/core/model/checkout-message';
import type { PlacedOrder } from '@/core/model/order';
import { orderFailed, providerFailed } from '@/core/payments/messages';
import { billedAs, chargeStatusOf, pay, takesMoneyFirst } from '@/core/payments/pay';
import { type Due, type PaymentSource, type ReaderStep, withPaymentTimeout } from '@/core/payments/payment';
import {
  dropPending,
  type OrderFingerprint,
  otherTryThan,
  type PendingOrder,
  paidWith,
  pendingFor,
  readerIntentOf,
  savePending,
} from '@/core/state/pending-orders';
import { randomId } from '@/platform/crypto';
import { reportUnordered } from './owed';
import type { Draft, Purchase } from './purchase';
import { fetchPushToken, type OrderRefusal, sendOrder } from './send-order';

/** Where the placing of an order stands. "away": in the system's browser; nothing is covered, and a link may still come. */
export type Placing = {
  at: 'ready' | 'checking' | 'paying' | 'away' | 'sending' | 'placed' | 'refused' | 'unknown';
  /** With "refused" and "unknown". */
  message?: Message;
  /** The backend's own word for its refusal. */
  code?: string;
  /** From when a kiosk's card reader is turned to, until the attempt ends. */
  reader?: ReaderStep;
};

/** An attempt belongs to no screen; screens draw this. */
export const placing = new Watched<Placing>({ at: 'ready' });

/** No other attempt starts, and nothing may change the order. */
export const isPlacing = ({ at } = placing.get()) => ['checking', 'paying', 'sending', 'placed'].includes(at);

let running: { ended: Promise<unknown>; waiting: AbortController } | undefined;

/** A refusal doesn't change an order's key for as long as its screen is open. */
let lastRefused: PendingOrder | undefined;

const unanswered: Placing = { at: 'unknown', message: orderFailed };

const dueOf = ({ payment, customer, site_id, order }: Draft['request']): Due => ({
  total: payment.amount,
  method: payment.type,
  payer: `${customer.first_name} ${customer.last_name}`,
  siteId: site_id,
  orderTypeId: order.type_id,
});

const goOn = (at: Placing['at']) => placing.set({ ...placing.get(), at });

class CustomerGone extends Error {}

/** An attempt ends with the answer that finds its kiosk customer gone. What they are owed is on the device by then. */
async function abortIfCustomerLeft<T>(step: T | Promise<T>): Promise<T> {
  const session = kioskSession();
  const answer = await step;
  if (session.ended) throw new CustomerGone();
  return answer;
}

/** What the customer has agreed to. */
const terms = ({ request: { customer, site_id, order, payment } }: Draft) =>
  JSON.stringify([
    customer.id,
    customer.delivery_details,
    site_id,
    order.type_id,
    order.items,
    payment.type,
    payment.amount,
  ]);

/** Nothing turns a placed order into a failure. */
async function confirm(pending: PendingOrder, draft: Draft, reply: PlacedOrder): Promise<Placing> {
  goOn('placed');
  dropPending(pending);
  lastRefused = undefined;
  try {
    await draft.placed(reply, pending.request, pending.otherTry);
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

  if (readerIntentOf(pending)) reportUnordered(pending, 'the order was refused');
  if (pending.taken && !pending.refused) savePending({ ...pending, refused: true });
  else dropPending(pending);
  lastRefused = pending;
  return { errors: reply.refused };
}

/** It counts unless another try has been answered meanwhile, or its customer has gone. */
function confirmLate(pending: PendingOrder, draft: Draft, reply: PlacedOrder) {
  whenInterruptible(() => {
    const isOpen = pendingFor(pending)?.request.idempotency_key === pending.request.idempotency_key;
    if (isOpen) void run(() => confirm(pending, draft, reply));
  });
}

const hasOpenForm = (pending?: PendingOrder) => pending?.asked?.of === 'eway' && pending.asked.openForm !== undefined;

/** The order as it is kept, once it is known whether money that was asked for has gone. */
async function reconcileCharge(name: OrderFingerprint): Promise<PendingOrder | 'unknown' | undefined> {
  const pending = pendingFor(name);
  if (!pending?.asked) return pending;
  const taken = await abortIfCustomerLeft(chargeStatusOf(pending.asked));
  if (taken === 'unknown') return taken;
  if (taken !== 'nothing')
    return savePending({ ...pending, request: paidWith(pending.request, taken), asked: undefined, taken: true });
  // A card reader may still be at it, and a card form on its way.
  if (pending.asked.of !== 'reader' && !hasOpenForm(pending)) dropPending(pending);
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
};

/** An order that was tried before keeps its idempotency key, so that the backend places it only once. */
function idempotencyKeyFor(name: OrderFingerprint, unresolved: PendingOrder | undefined) {
  const earlier = unresolved ?? (lastRefused?.text === name.text ? lastRefused : undefined);
  return earlier?.request.idempotency_key ?? randomId();
}

const payloadOf = ({ request }: Draft, { idempotencyKey, pushToken }: Submission) => ({
  ...request,
  idempotency_key: idempotencyKey,
  customer: { ...request.customer, fcm_token: pushToken },
});

/** A card reader's payment outlasts changes to the cart, so its record carries what follows once it is placed. */
const identityOf = (name: OrderFingerprint, { placed }: Draft, { source }: Submission) => ({
  ...name,
  ...(source.by === 'reader' && { placed }),
});

/** Sends the order, and turns a refusal into a message for the customer. */
async function submit(order: PendingOrder, draft: Draft, { purchase }: Submission): Promise<Placing> {
  const end = await send(order, draft);
  if (!('errors' in end)) return end;
  return { at: 'refused', code: end.errors.code, message: await abortIfCustomerLeft(purchase.refused(end.errors)) };
}

/** Sends a pending order again without charging. Undefined: it was refused, and a new payment may begin. */
async function resendPending(
  name: OrderFingerprint,
  pending: PendingOrder,
  submission: Submission,
): Promise<Placing | undefined> {
  const { payment } = pending.request;
  const draft = submission.purchase.draft(payment.type);
  // Other items that may be ordered already can't be exchanged for these.
  const earlierCart = pending.text !== name.text && pending.placed;
  const chargeCoversDraft = pending.taken && draft.request.payment.amount === payment.amount;
  if (chargeCoversDraft && (!earlierCart || pending.refused)) {
    const request = { ...payloadOf(draft, submission), payment };
    return submit({ ...pending, ...(earlierCart && identityOf(name, draft, submission)), request }, draft, submission);
  }
  const end = await send(pending, earlierCart ? { ...draft, placed: earlierCart } : draft);
  if (!('errors' in end)) return end;
  placing.set({ at: 'checking' });
  return undefined;
}

type Earlier = {
  /** A try that has had no answer, and is replaced by this one under the same key. */
  replaced?: PendingOrder;
  /** An eWAY card form that may still arrive. */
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
  const message = await abortIfCustomerLeft(purchase.check?.(signal));
  if (message) return { at: 'refused', message };
  let draft = purchase.draft(billedAs(source));
  if (terms(draft) !== terms(shown)) return { at: 'ready' };

  placing.set({ at: 'paying' });
  const paying = pay(dueOf(draft.request), source, {
    signal,
    askedBefore: openForm?.request.payment.amount === draft.request.payment.amount ? openForm.asked : undefined,
    asked: (asked) =>
      savePending({ ...identityOf(name, draft, submission), request: payloadOf(draft, submission), asked }),
    atReader: (reader) => placing.set({ at: 'paying', reader }),
    away: () => placing.set({ at: 'away' }),
    saved: (card) => purchase.saved?.(card),
  });
  const result = await abortIfCustomerLeft(paying);
  if (result === 'cancelled') return { at: 'ready' };
  if (result === 'unknown') return { at: 'unknown', message: providerFailed };
  if ('failed' in result) return { at: 'refused', message: result.failed };

  if (placing.get().at === 'away') {
    draft = purchase.draft();
    if (terms(draft) !== terms(shown)) return { at: 'refused', message: orderFailed };
  }
  const request = paidWith(payloadOf(draft, submission), result.paid);
  const otherTry = replaced && otherTryThan(request.payment, replaced);
  return submit({ ...identityOf(name, draft, submission), request, taken: result.taken, otherTry }, draft, submission);
}

async function attempt(source: PaymentSource, purchase: Purchase, signal: AbortSignal): Promise<Placing> {
  placing.set({ at: 'checking' });
  const { name } = purchase;
  const shown = purchase.draft(billedAs(source));
  const pushToken = await abortIfCustomerLeft(fetchPushToken(shown.request));

  const pending = await reconcileCharge(name);
  if (pending === 'unknown') return { at: 'unknown', message: providerFailed };
  const openForm = hasOpenForm(pendingFor(name)) ? pendingFor(name) : undefined;
  const submission = {
    source,
    purchase,
    shown,
    pushToken,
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

/** The one way to place an order. It answers how the attempt ended, and nothing while another one runs. */
export async function place(source: PaymentSource, purchase: Purchase): Promise<Placing | undefined> {
  if (placing.get().at === 'away') {
    running?.waiting.abort();
    await running?.ended;
  }
  return isPlacing() ? undefined : run((signal) => attempt(source, purchase, signal));
}

/** The customer won't pay at the card reader after all. Once it has their card, that is too late. */
export function cancelPayment() {
  const { reader } = placing.get();
  if (reader === 'connecting' || reader === 'card') running?.waiting.abort();
}

/** The screen goes. An attempt goes on without it, unless it only waits for a customer who is away. */
export function leavePlacing() {
  lastRefused = undefined;
  if (placing.get().at === 'away') running?.waiting.abort();
  else if (!isPlacing()) placing.set({ at: 'ready' });
}
