import { type Id, sameId } from '@/core/model/id';
import type { OrderPayload } from '@/core/model/order';
import type { Asked } from '@/core/payments/payment';
import { deviceStorage } from '@/platform/storage';

/** Tells an order from others when its cart has been filled anew. */
export type OrderName = {
  /** Site, type, address and the customer's own items. */
  text: string;
  /** The past order that it repeats. */
  past?: Id;
};

/** An order whose end isn't known. It is on the device, since the app may be ended at any moment. */
export type Kept = OrderName & {
  /** With its key, and with the id of money that was taken for it. */
  request: OrderPayload;
  /** A provider may have taken money for it. */
  asked?: Asked;
  /** A provider has. */
  taken?: true;
  /** The order was refused with that money, which serves for one more try. */
  refused?: true;
};

const storageKey = 'keptOrders';
const hour = 60 * 60_000;

type Entry = Kept & { until: number };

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

const all = () => entries.filter(({ until }) => until > Date.now());

function write(list: Entry[]) {
  entries = list;
  deviceStorage.write(storageKey, JSON.stringify(list));
}

const others = ({ idempotency_key }: OrderPayload) =>
  all().filter(({ request }) => request.idempotency_key !== idempotency_key);

export const keptFor = ({ text, past }: OrderName): Kept | undefined =>
  all().find((kept) => kept.text === text || (past !== undefined && sameId(kept.past, past)));

export function keep(kept: Kept) {
  const { card_cvn: _, ...payment } = kept.request.payment;
  const entry = { ...kept, request: { ...kept.request, payment }, until: Date.now() + hour };
  write([...others(kept.request), entry]);
  return kept;
}

export const dropKept = ({ request }: Kept) => write(others(request));

/** The next person's same coffee mustn't be answered with this one's order. */
export const forgetKept = () => write([]);
