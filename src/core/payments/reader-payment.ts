import { api } from '@/core/backend';
import { initialiseReader, readerFault, readerReady } from '@/core/kiosk/card-reader';
import { kioskSession } from '@/core/kiosk/session';
import { Lifetime } from '@/core/lifetime/lifetime';
import { within, withRequestTimeout } from '@/core/lifetime/within';
import type { Message } from '@/core/model/checkout-message';
import type { KioskPaymentIntent } from '@/core/model/kiosk';
import { updateKioskData } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { configured } from '@/core/theme';
import { cardReaders } from '@/platform/card-reader';
import type { ReaderIntent } from '@/platform/card-reader/contract';
import { reports } from '@/platform/reports';
import { providerFailed } from './messages';
import { type ChargeCallbacks, type ChargeStatus, type Due, type PaymentResult, withPaymentTimeout } from './payment';

/** Milliseconds that the card reader waits for a card. */
export const abortPaymentTime = () => configured('abort_payment_timer', 0) || 30_000;

/** Milliseconds for the bank's answer, during which the customer may have to enter a PIN. */
const processLimit = 3 * 60_000;

const timedOut: Message = { title: 'Payment Error', body: 'Payment timed out' };

const failure = (cause: unknown): PaymentResult => ({
  failed: { title: 'Error in Processing Payment', body: readerFault(cause) },
});

type Held = { session: Lifetime; total: number; intent: Promise<KioskPaymentIntent | undefined> };

/** A payment intent charges only once, however often it is tried. So it is kept until it has charged or the total changes. */
let held: Held | undefined;

async function getPaymentIntentForKiosk(order_total: number) {
  const { company, kioskMode, selectedStore } = store.getState();
  const { kiosk_id, terminal_id } = kioskMode;
  const asked = { kiosk_id, terminal_id, site_id: selectedStore, origin: 'kiosk', order_total } as const;
  const reply =
    company && (await withRequestTimeout(api.getPaymentIntentForKiosk({ ...asked, company_id: company.id })));
  if (reply && reply !== 'REQUEST_FAILED' && reply.payment_intent_id && reply.client_secret) return reply;
  reports.exception(new Error('Failed to fetch a payment intent'));
  return undefined;
}

/**
 * The present customer's payment intent for a total; undefined where the request failed. Checkout calls this ahead, so
 * that the intent is there when they pay.
 */
export function intentFor(total: number) {
  if (held?.total === total && !held.session.ended) return held.intent;
  const own = { session: kioskSession(), total, intent: getPaymentIntentForKiosk(total) };
  held = own;
  void own.intent.then((intent) => {
    if (!intent && held === own) held = undefined;
  });
  return own.intent;
}

/** A payment intent that was charged or cancelled can't be used again. */
async function discard({ id }: ReaderIntent) {
  const own = held;
  if ((await own?.intent)?.payment_intent_id === id && held === own) held = undefined;
}

async function retrieve(clientSecret: string) {
  const intent = await withPaymentTimeout(initialiseReader().then(() => cardReaders.retrieveIntent(clientSecret)));
  if (intent === 'REQUEST_FAILED') throw new Error("The payment's state can't be read.");
  if (intent.status === 'approved' || intent.status === 'cancelled') void discard(intent);
  return intent;
}

/** A card reader's intent is known to have ended, or it isn't known at all. */
type ReaderStatus = Exclude<ChargeStatus, 'open'>;

function readIntent({ id, status }: ReaderIntent): ReaderStatus {
  if (status === 'pending') return 'unknown';
  return status === 'approved' ? { payment_intent_id: id } : 'not-charged';
}

export const readerChargeStatus = (clientSecret: string): Promise<ReaderStatus> =>
  retrieve(clientSecret).then(readIntent, (cause) => {
    readerFault(cause);
    return 'unknown';
  });

/** The service fails where no card is being waited for, and may never answer: both are ignored. */
const stopCollecting = () =>
  within(
    5000,
    cardReaders.cancelCollect().catch(() => {}),
    undefined,
  );

/** Waits for a card, for the customer to cancel, or for the time to run out. A card that comes later is never charged. */
async function waitForCard(intent: ReaderIntent, givenUp: Promise<'cancelled'>) {
  const life = new Lifetime();
  const timeUp = new Promise<'timed-out'>((resolve) => {
    const wait = () => life.after(abortPaymentTime(), () => resolve('timed-out'));
    let stop = wait();
    life.add(
      cardReaders.listen(({ type }) => {
        if (type !== 'waiting-for-card') return;
        stop();
        stop = wait();
      }),
    );
  });
  const card = cardReaders.collect(intent).then(() => 'card' as const);
  const end = await Promise.race([givenUp, timeUp, card]).finally(() => life.end());
  if (end !== 'card') await stopCollecting();
  return end;
}

/** Charges the card. Where the reader fails or doesn't answer, the state of the payment intent tells whether it did. */
async function authorise(intent: ReaderIntent, clientSecret: string): Promise<PaymentResult> {
  try {
    const answer = await within(processLimit, cardReaders.process(intent), 'none');
    if (answer === 'none') throw new Error("The card reader doesn't answer.");
    void discard(intent);
    return { paid: { payment_intent_id: intent.id } };
  } catch (cause) {
    const failed = failure(cause);
    const charge = await readerChargeStatus(clientSecret);
    if (charge === 'unknown') return charge;
    return charge === 'not-charged' ? failed : { paid: charge };
  }
}

/** Charges at a kiosk's card reader, before the order is sent. */
export async function payAtReader(
  { total }: Due,
  { signal, saveAttempt, atReader, beforeCharge }: ChargeCallbacks,
): Promise<PaymentResult> {
  if (signal.aborted) return 'cancelled';
  const givenUp = new Promise<'cancelled'>((resolve) => signal.addEventListener('abort', () => resolve('cancelled')));
  const unlessGivenUp = <T>(step: Promise<T>) => Promise.race([givenUp, step]);

  const given = await unlessGivenUp(intentFor(total));
  if (given === 'cancelled') return given;
  if (!given) return { failed: providerFailed };

  try {
    atReader('connecting');
    await readerReady(givenUp);
    if (signal.aborted) return 'cancelled';
    // After a restart of the app the reader may still be waiting for the previous order's card.
    const [intent] = await Promise.all([unlessGivenUp(retrieve(given.client_secret)), unlessGivenUp(stopCollecting())]);
    if (intent === 'cancelled' || signal.aborted) return 'cancelled';
    const before = readIntent(intent);
    if (before !== 'not-charged') return before === 'unknown' ? before : { paid: before };

    atReader('card');
    const end = await waitForCard(intent, givenUp);
    if (signal.aborted) return 'cancelled';
    if (end !== 'card') {
      store.dispatch(updateKioskData({ nameForOrder: '' }));
      return { failed: timedOut };
    }

    const objection = await beforeCharge();
    if (signal.aborted) return 'cancelled';
    if (objection) return objection;
    saveAttempt({ of: 'reader', code: given.client_secret, intentId: intent.id });
    atReader('authorising');
    return await authorise(intent, given.client_secret);
  } catch (cause) {
    return signal.aborted ? 'cancelled' : failure(cause);
  }
}
