import { type Id, sameId } from '@/core/model/id';
import type { ChargeAttempt, OrderPayload, Payment, PlacedOrder, UnansweredTry } from '@/core/model/order';
import { deviceStorage } from '@/platform/storage';

/** Tells an order from others when its cart has been filled anew. */
export type OrderFingerprint = {
  /** Site, type, address and the customer's own items. */
  text: string;
  /** The past order that it repeats. */
  past?: Id;
};

/** An order whose end isn't known. It is on the device, since the app may be ended at any moment. */
export type PendingOrder = OrderFingerprint & {
  /** With its key, and with the id of money that was taken for it. */
  request: OrderPayload;
  /** It went out before with this key, paid in another way or at another total. */
  otherTry?: UnansweredTry;
  /** A provider may have taken money for it. */
  asked?: ChargeAttempt;
  /** A provider has. */
  taken?: true;
  /** The order was refused with that money, which serves for one more try. */
  refused?: true;
  /** What follows once it is placed, should the cart be another by then. The device doesn't keep this. */
  placed?: (reply: PlacedOrder, sent: OrderPayload, otherTry?: UnansweredTry) => Promise<void> | void;
};

const storageKey = 'keptOrders';
const hour = 60 * 60_000;

type Entry = PendingOrder & {
  since: number;
  /** Its customer has gone from the kiosk, or has paid anew: no tap will send it. */
  owed?: true;
};

function readDevice(): Entry[] {
  try {
    return [...JSON.parse(deviceStorage.read(storageKey) ?? '[]')];
  } catch (cause) {
    console.warn("The kept orders can't be read", (cause as Error).name);
    return [];
  }
}

/** In memory too: a device that is full mustn't make anybody pay twice. */
let entries = readDevice();

const all = () => entries.filter(({ since, owed }) => owed || Date.now() - since < hour);

function write(list: Entry[]) {
  entries = list;
  deviceStorage.write(storageKey, JSON.stringify(list));
}

const others = ({ idempotency_key }: OrderPayload) =>
  all().filter(({ request }) => request.idempotency_key !== idempotency_key);

export const paidWith = (request: OrderPayload, paid: Payment) => ({
  ...request,
  payment: { ...request.payment, ...paid },
});

/** The intent that a kiosk's card reader was asked to charge for it, or has charged. */
export function readerIntentOf({ asked, request }: PendingOrder) {
  if (asked?.of === 'reader') return asked.intentId;
  return request.origin === 'kiosk' ? request.payment.payment_intent_id : undefined;
}

/** What the reader may have taken from a kiosk's customer is found whatever their cart holds now. */
export function pendingFor({ text, past }: OrderFingerprint): PendingOrder | undefined {
  const open = all().filter(({ owed }) => !owed);
  return (
    open.find(readerIntentOf) ??
    open.find((pending) => pending.text === text || (past !== undefined && sameId(pending.past, past)))
  );
}

/** A try at an order that will stand in place of the next one, whichever way that is paid. */
export type EarlierTry = { total: number; isPaid: boolean };

export function earlierTryAt(name: OrderFingerprint): EarlierTry | undefined {
  const pending = pendingFor(name);
  // What was only asked for has had no order, and was mostly declined or cancelled.
  return pending && !pending.asked
    ? { total: pending.request.payment.amount, isPaid: pending.taken === true }
    : undefined;
}

/** The first unanswered try at a kept order that differs from this payment. */
export function otherTryThan({ type, amount }: UnansweredTry, { otherTry, request: { payment } }: PendingOrder) {
  const tries = [otherTry, { type: payment.type, amount: payment.amount }];
  return tries.find((each) => each && (each.type !== type || each.amount !== amount));
}

const owe = ({ placed: _, ...entry }: Entry): Entry => ({ ...entry, owed: true });

export function savePending(pending: PendingOrder) {
  const { card_cvn: _, ...payment } = pending.request.payment;
  const entry = { ...pending, request: { ...pending.request, payment }, since: Date.now() };
  const intent = readerIntentOf(pending);
  // An intent pays for one order; another one that seemed to have failed may yet turn out to be charged.
  const rest = others(pending.request)
    .filter((each) => !intent || readerIntentOf(each) !== intent)
    .map((each) => (intent && readerIntentOf(each) ? owe(each) : each));
  write([...rest, entry]);
  return pending;
}

export const dropPending = ({ request }: PendingOrder) => write(others(request));

/** The next person's same coffee mustn't be answered with this one's order. What a card reader took stays owed. */
export const forgetPending = () => write(entries.filter(readerIntentOf).map(owe));

export const owedOrders = () => entries.filter(({ owed }) => owed);
