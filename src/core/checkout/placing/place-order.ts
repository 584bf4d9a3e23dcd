import { kioskStay } from '@/core/kiosk/way-home';
import { beginUninterrupted, whenInterruptible } from '@/core/lifetime/under-way';
import { Watched } from '@/core/lifetime/watched';
import type { Message } from '@/core/model/checkout-message';
import type { PlacedOrder } from '@/core/model/order';
import { orderFailed, providerFailed } from '@/core/payments/messages';
import { billedAs, pay, takenSince, takesMoneyFirst } from '@/core/payments/pay';
import { answerTo, type Due, type Means, type ReaderStep } from '@/core/payments/payment';
import {
  dropKept,
  type Kept,
  keep,
  keptFor,
  type OrderName,
  otherTryThan,
  paidWith,
  readerIntentOf,
} from '@/core/state/pending-orders';
import { randomId } from '@/platform/crypto';
import { reportUnordered } from './owed';
import type { Draft, Purchase } from './purchase';
import { type OrderRefusal, registerForNews, sendOrder } from './send-order';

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
let lastRefused: Kept | undefined;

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
async function whileThere<T>(step: T | Promise<T>): Promise<T> {
  const stay = kioskStay();
  const answer = await step;
  if (stay.ended) throw new CustomerGone();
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
async function confirm(kept: Kept, draft: Draft, reply: PlacedOrder): Promise<Placing> {
  goOn('placed');
  dropKept(kept);
  lastRefused = undefined;
  try {
    await draft.placed(reply, kept.request, kept.otherTry);
  } catch (cause) {
    console.warn('A step after the placed order failed', cause);
  }
  return { at: 'placed' };
}

async function send(kept: Kept, draft: Draft): Promise<Placing | { errors: OrderRefusal }> {
  goOn('sending');
  keep(kept);
  const sending = sendOrder(kept.request);
  const reply = await whileThere(answerTo(sending));
  if (reply === 'REQUEST_FAILED') {
    void sending.then((late) => late !== 'unknown' && 'placed' in late && confirmLate(kept, draft, late.placed));
    return unanswered;
  }
  if (reply === 'unknown') return unanswered;
  if ('placed' in reply) return confirm(kept, draft, reply.placed);

  if (readerIntentOf(kept)) reportUnordered(kept, 'the order was refused');
  if (kept.taken && !kept.refused) keep({ ...kept, refused: true });
  else dropKept(kept);
  lastRefused = kept;
  return { errors: reply.refused };
}

/** It counts unless another try has been answered meanwhile, or its customer has gone. */
function confirmLate(kept: Kept, draft: Draft, reply: PlacedOrder) {
  whenInterruptible(() => {
    const isOpen = keptFor(kept)?.request.idempotency_key === kept.request.idempotency_key;
    if (isOpen) void run(() => confirm(kept, draft, reply));
  });
}

const hasOpenForm = (kept?: Kept) => kept?.asked?.of === 'eway' && kept.asked.openForm !== undefined;

/** The order as it is kept, once it is known whether money that was asked for has gone. */
async function lookInto(name: OrderName): Promise<Kept | 'unknown' | undefined> {
  const kept = keptFor(name);
  if (!kept?.asked) return kept;
  const taken = await whileThere(takenSince(kept.asked));
  if (taken === 'unknown') return taken;
  if (taken !== 'nothing')
    return keep({ ...kept, request: paidWith(kept.request, taken), asked: undefined, taken: true });
  // A card reader may still be at it, and a card form on its way.
  if (kept.asked.of !== 'reader' && !hasOpenForm(kept)) dropKept(kept);
  return undefined;
}

/** What the steps of one attempt share. */
type Submission = {
  means: Means;
  purchase: Purchase;
  /** The order as the customer saw it when they pressed the button. */
  shown: Draft;
  idempotencyKey: string;
  pushToken: string | null;
};

/** An order that was tried before keeps its idempotency key, so that the backend places it only once. */
function idempotencyKeyFor(name: OrderName, unresolved: Kept | undefined) {
  const earlier = unresolved ?? (lastRefused?.text === name.text ? lastRefused : undefined);
  return earlier?.request.idempotency_key ?? randomId();
}

const payloadOf = ({ request }: Draft, { idempotencyKey, pushToken }: Submission) => ({
  ...request,
  idempotency_key: idempotencyKey,
  customer: { ...request.customer, fcm_token: pushToken },
});

/** A card reader's payment outlasts changes to the cart, so its record carries what follows once it is placed. */
const identityOf = (name: OrderName, { placed }: Draft, { means }: Submission) => ({
  ...name,
  ...(means.by === 'reader' && { placed }),
});

/** Sends the order, and turns a refusal into a message for the customer. */
async function submit(order: Kept, draft: Draft, { purchase }: Submission): Promise<Placing> {
  const end = await send(order, draft);
  if (!('errors' in end)) return end;
  return { at: 'refused', code: end.errors.code, message: await whileThere(purchase.refused(end.errors)) };
}

/** Sends a pending order again without charging. Undefined: it was refused, and a new payment may begin. */
async function resendPending(name: OrderName, kept: Kept, submission: Submission): Promise<Placing | undefined> {
  const { payment } = kept.request;
  const draft = submission.purchase.draft(payment.type);
  // Other items that may be ordered already can't be exchanged for these.
  const earlierCart = kept.text !== name.text && kept.placed;
  const chargeCoversDraft = kept.taken && draft.request.payment.amount === payment.amount;
  if (chargeCoversDraft && (!earlierCart || kept.refused)) {
    const request = { ...payloadOf(draft, submission), payment };
    return submit({ ...kept, ...(earlierCart && identityOf(name, draft, submission)), request }, draft, submission);
  }
  const end = await send(kept, earlierCart ? { ...draft, placed: earlierCart } : draft);
  if (!('errors' in end)) return end;
  placing.set({ at: 'checking' });
  return undefined;
}

type Earlier = {
  /** A try that has had no answer, and is replaced by this one under the same key. */
  replaced?: Kept;
  /** An eWAY card form that may still arrive. */
  openForm?: Kept;
};

/** Validates the order, takes the payment and sends the order. */
async function payAndSubmit(
  name: OrderName,
  { replaced, openForm }: Earlier,
  submission: Submission,
  signal: AbortSignal,
): Promise<Placing> {
  const { means, purchase, shown } = submission;
  const message = await whileThere(purchase.check?.(signal));
  if (message) return { at: 'refused', message };
  let draft = purchase.draft(billedAs(means));
  if (terms(draft) !== terms(shown)) return { at: 'ready' };

  placing.set({ at: 'paying' });
  const paying = pay(dueOf(draft.request), means, {
    signal,
    askedBefore: openForm?.request.payment.amount === draft.request.payment.amount ? openForm.asked : undefined,
    asked: (asked) => keep({ ...identityOf(name, draft, submission), request: payloadOf(draft, submission), asked }),
    atReader: (reader) => placing.set({ at: 'paying', reader }),
    away: () => placing.set({ at: 'away' }),
    saved: (card) => purchase.saved?.(card),
  });
  const result = await whileThere(paying);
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

async function attempt(means: Means, purchase: Purchase, signal: AbortSignal): Promise<Placing> {
  placing.set({ at: 'checking' });
  const { name } = purchase;
  const shown = purchase.draft(billedAs(means));
  const pushToken = await whileThere(registerForNews(shown.request));

  const kept = await lookInto(name);
  if (kept === 'unknown') return { at: 'unknown', message: providerFailed };
  const openForm = hasOpenForm(keptFor(name)) ? keptFor(name) : undefined;
  const submission = { means, purchase, shown, pushToken, idempotencyKey: idempotencyKeyFor(name, kept ?? openForm) };

  // Never charge twice: an order that is paid goes out again, and so does an unanswered one before a new charge.
  const mustResend = kept && (kept.taken || takesMoneyFirst(dueOf(shown.request), means));
  const resent = mustResend && (await resendPending(name, kept, submission));
  return resent || payAndSubmit(name, { replaced: mustResend ? undefined : kept, openForm }, submission, signal);
}

function run(steps: (signal: AbortSignal) => Promise<Placing>) {
  const waiting = new AbortController();
  const stay = kioskStay();
  const unmark = beginUninterrupted();
  let end: Placing = { at: 'ready' };
  const close = stay.add(() => {
    if (stay.ended) waiting.abort();
    placing.set(end.at === 'placed' ? { at: 'ready' } : end);
    unmark();
  });
  const ended = steps(waiting.signal)
    .catch((cause): Placing => {
      if (!(cause instanceof CustomerGone)) console.warn('The order could not be placed', cause);
      return { at: 'refused', message: orderFailed };
    })
    .then((outcome) => {
      if (!stay.ended) end = outcome;
      close();
      return end;
    });
  running = { ended, waiting };
  return ended;
}

/** The one way to place an order. It answers how the attempt ended, and nothing while another one runs. */
export async function place(means: Means, purchase: Purchase): Promise<Placing | undefined> {
  if (placing.get().at === 'away') {
    running?.waiting.abort();
    await running?.ended;
  }
  return isPlacing() ? undefined : run((signal) => attempt(means, purchase, signal));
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
