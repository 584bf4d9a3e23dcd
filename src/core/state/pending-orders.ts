import { type Id, sameId } from '@/core/model/id';
import type { ChargeAttempt, EarlierTry, OrderDetails, OrderPayload, Payment, PlacedOrder } from '@/core/model/order';
import { deviceStorage } from '@/platform/storage';
import { dropMenu } from './persistence';

/** Recognises the same order after its cart was emptied and filled again. */
export type OrderFingerprint = {
  /** Site, type, address and the customer's own items. */
  text: string;
  /** Products of promotions that the customer chose, such as rewards. */
  rewards?: string[];
  /** The past order that it repeats. */
  past?: Id;
};

/** How far a pending order got. The members are those of the record on the device. */
type Progress =
  /** A provider was asked to charge for it, and the result isn't known. The order hasn't been sent. */
  | { asked: ChargeAttempt; taken?: undefined; refused?: undefined; otherTry?: undefined }
  /** The order was sent and got no answer. Nothing was charged before; the backend may charge with the order. */
  | { asked?: undefined; taken?: undefined; refused?: undefined; otherTry?: EarlierTry }
  /** It was charged first. Then the order got no answer, or was `refused`: the charge serves for one more try. */
  | { asked?: undefined; taken: true; refused?: true; otherTry?: EarlierTry };

/**
 * An order that may have been placed or charged, though the app hasn't heard so. It is stored on the device for an hour,
 * since the app may be closed at any moment. Nothing sends it by itself: once the customer places the same order again,
 * it goes out with the same idempotency key, so that the backend places it only once. At a kiosk see `owedOrders`.
 */
export type PendingOrder = OrderFingerprint & {
  /** With its idempotency key, and with the provider's id of a charge. */
  request: OrderPayload;
} & Memory &
  Progress;

/** What the device doesn't store. */
type Memory = {
  /** Runs once it is placed, should the cart be another by then. */
  afterPlaced?: (reply: PlacedOrder, sent: OrderPayload, otherTry?: EarlierTry) => Promise<void> | void;
  /** Of a signed-in kiosk customer, whose order can spend their credit even after they have left. */
  accessToken?: string;
};

/**
 * An update of the app finds the records of the version before. So this key, the names and meaning of what an `Entry`
 * holds, and the text that `fingerprintOf` writes must stay as they are: an order that isn't found again may be paid twice.
 */
const storageKey = 'keptOrders';
const hour = 60 * 60_000;

type Entry = PendingOrder & {
  /** When it was saved last, in milliseconds. */
  since: number;
  /** Its kiosk customer has left, so the kiosk sends it by itself. */
  owed?: true;
  /** At a kiosk: its customer has paid for another order since. Should this one turn out to be charged too, it isn't made. */
  replaced?: true;
};

function readDevice(): Entry[] {
  try {
    return [...JSON.parse(deviceStorage.read(storageKey) ?? '[]')];
  } catch (cause) {
    console.warn("The pending orders can't be read", (cause as Error).name);
    return [];
  }
}

/** Kept in memory too: where the device's storage is full, nobody must pay twice for that. */
let entries = readDevice();

const all = () => entries.filter(({ since, owed }) => owed || Date.now() - since < hour);

/** A card's security code is no more for the device than what `Memory` holds. */
function onDevice({ afterPlaced, accessToken, request, ...entry }: Entry) {
  const { card_cvn: _, ...payment } = request.payment;
  return { ...entry, request: { ...request, payment } };
}

function write(list: Entry[]) {
  entries = list;
  const text = JSON.stringify(list.map(onDevice));
  if (deviceStorage.write(storageKey, text)) return;
  dropMenu(deviceStorage);
  deviceStorage.write(storageKey, text);
}

const withoutOrder = ({ idempotency_key }: OrderPayload) =>
  all().filter(({ request }) => request.idempotency_key !== idempotency_key);

export const paidWith = (request: OrderPayload, paid: Payment) => ({
  ...request,
  payment: { ...request.payment, ...paid },
});

/** The payment intent that a kiosk's card reader was asked to charge, or has charged, for this order. */
export function readerIntentOf({ asked, request }: PendingOrder) {
  if (asked?.of === 'reader') return asked.intentId;
  return request.origin === 'kiosk' ? request.payment.payment_intent_id : undefined;
}

const chargeIdOf = (pending: PendingOrder) => readerIntentOf(pending) ?? pending.asked?.code;

function containsAll(list: readonly string[], wanted: readonly string[]) {
  const left = [...list];
  return wanted.every((each) => left.includes(each) && left.splice(left.indexOf(each), 1));
}

/**
 * Whether an order is the one that was tried before. A reward may be missing: where the earlier try was placed, it has
 * used the reward up, and checkout has taken it out of the cart.
 */
export const isSameOrder = (before: OrderFingerprint, { text, rewards = [], past }: OrderFingerprint) =>
  (before.text === text && containsAll(before.rewards ?? [], rewards)) ||
  (past !== undefined && sameId(before.past, past));

/** Those that the present customer's next try may send again. */
const ownTries = () => all().filter(({ owed, replaced }) => !owed && !replaced);

/** The earlier tries at this order. At a kiosk: all that its customer has made, whatever the cart holds now. */
export function pendingOrdersFor(fingerprint: OrderFingerprint): PendingOrder[] {
  const atKiosk = ownTries().filter(({ request }) => request.origin === 'kiosk');
  return atKiosk.length > 0 ? atKiosk : ownTries().filter((pending) => isSameOrder(pending, fingerprint));
}

/** Those of which a provider hasn't said that they were charged. At a kiosk its card reader tells. */
export const unresolvedCharges = (): PendingOrder[] =>
  ownTries().filter((pending) => pending.asked && !readerIntentOf(pending));

const detailsText = ({ notes, type_data, make_type, make_date, make_time }: OrderDetails) =>
  JSON.stringify([notes, type_data, make_type, make_date, make_time]);

const tryOf = ({ request: { payment }, taken }: PendingOrder): EarlierTry => ({
  type: payment.type,
  amount: payment.amount,
  ...(taken && { charged: taken }),
});

/** The try with its details, if they are others than these. Without any of its own it had those of the pending order. */
function compared(
  { otherDetails = '', ...earlier }: EarlierTry,
  { request }: PendingOrder,
  details: OrderDetails,
): EarlierTry {
  const own = otherDetails || detailsText(request.order);
  return own === detailsText(details) ? earlier : { ...earlier, otherDetails: own };
}

/** An earlier try as the payment sheet tells of it. */
export type ToldTry = EarlierTry & { isOtherOrder: boolean };

/**
 * What the customer has to know of before they pay: the try at this very order that the backend may confirm in place of
 * the next one, or else a try at another order, which may have been placed or charged as well.
 */
export function earlierTryFor(fingerprint: OrderFingerprint, details?: OrderDetails): ToldTry | undefined {
  // A charge without a result has had no order yet.
  const tries = ownTries().filter(({ asked }) => !asked);
  const same = tries.find((pending) => isSameOrder(pending, fingerprint));
  const found = same ?? tries.at(-1);
  // One that was refused goes out again with the present details.
  const told = same && details && !same.refused ? compared(tryOf(same), same, details) : found && tryOf(found);
  return told && { ...told, isOtherOrder: !same };
}

/** The first unanswered try at a pending order that was to be paid otherwise than this one, or had other details. */
export const otherTryThan = ({ payment, order }: Pick<OrderPayload, 'payment' | 'order'>, pending: PendingOrder) =>
  [pending.otherTry, tryOf(pending)]
    .flatMap((each) => (each ? compared(each, pending, order) : []))
    .find(({ type, amount, otherDetails }) => type !== payment.type || amount !== payment.amount || otherDetails);

/** A signed-in customer's order is still theirs once they have left the kiosk, so its access token stays. */
const owe = ({ afterPlaced: _, ...entry }: Entry): Entry => ({ ...entry, owed: true });

export function savePending(pending: PendingOrder) {
  const entry = { ...pending, since: Date.now() };
  const charge = chargeIdOf(pending);
  // A charge pays for one order only.
  const rest = withoutOrder(pending.request).filter((each) => !charge || chargeIdOf(each) !== charge);
  write([...rest, entry]);
  return pending;
}

export const dropPending = ({ request }: Pick<PendingOrder, 'request'>) => write(withoutOrder(request));

/**
 * Drops an order that was placed. A kiosk's customer who pays again after a failed payment wants what they pay for now,
 * not the earlier order as well: that one is marked as replaced.
 */
export const dropPlaced = ({ request }: PendingOrder) =>
  write(withoutOrder(request).map((each) => (each.owed || !readerIntentOf(each) ? each : { ...each, replaced: true })));

/**
 * When a customer signs out or leaves the kiosk: the next person may order the same, and mustn't be answered with this
 * order. What a card reader may have charged stays, to be sent by the kiosk.
 */
export const forgetPending = () => write(entries.filter(readerIntentOf).map(owe));

/** Orders of kiosk customers who may have paid, and left before theirs was placed. The kiosk sends these by itself. */
export const owedOrders = (): readonly Entry[] => entries.filter(({ owed }) => owed);

/** An owed order was found to be charged, and is about to be sent. */
export function saveOwedAsCharged(owed: PendingOrder, request: OrderPayload) {
  const charged = (entry: Entry): Entry => ({ ...entry, request, asked: undefined, taken: true, otherTry: undefined });
  write(entries.map((each) => (each.request.idempotency_key === owed.request.idempotency_key ? charged(each) : each)));
}
