import { Newest } from '@/core/lifetime/late-reply';
import { Watched } from '@/core/lifetime/watched';
import { patience, within } from '@/core/lifetime/within';
import { store } from '@/core/state/store';
import { cardReaders } from '@/platform/card-reader';
import type { CardReader, ReaderEvent } from '@/platform/card-reader/contract';
import { reports } from '@/platform/reports';
import { deviceStorage } from '@/platform/storage';
import { readerKey } from './paired-reader';

export type ReaderState = {
  /** The reader that is connected. It is kept while the reader's service reconnects it by itself. */
  connected: CardReader | null;
  /** The service lost the reader and is connecting it again by itself. */
  reconnecting: boolean;
  /** The readers that the latest search has found so far. */
  found: CardReader[];
  /** The app is searching for the paired reader, or connecting it. */
  searching: boolean;
  /** Progress of a software update on the reader, from 0 to 1; null while none is installed. */
  update: number | null;
  /** Why the last attempt to connect the paired reader failed. */
  error: string | null;
};

/** State of the kiosk's card reader, shared by all screens. */
export const reader = new Watched<ReaderState>({
  connected: null,
  reconnecting: false,
  found: [],
  searching: false,
  update: null,
  error: null,
});

function change(changed: Partial<ReaderState>) {
  if (changed.connected !== undefined) reports.message('Reader status changed', 'info');
  reader.set({ ...reader.get(), ...changed });
}

/** Sends a card reader's error to the crash reports, and returns its message. */
export function readerFault(cause: unknown, step = 'Card reader error') {
  const text = cause instanceof Error ? cause.message : String(cause);
  reports.exception(cause);
  reports.message(`${step}: ${text} ${new Date().toISOString()}`, 'error');
  return text;
}

function lose(how: string) {
  reports.exception(new Error(how));
  reports.message(`${how} ${new Date().toISOString()}`, 'warning');
  change({ connected: null, reconnecting: false, update: null });
}

/** The paired reader, once the search has found it. */
function pairedReader() {
  const paired = deviceStorage.read(readerKey);
  return reader.get().found.find(({ serialNumber }) => serialNumber === paired);
}

function follow(event: ReaderEvent) {
  switch (event.type) {
    case 'discovered':
      reports.message('Discovered readers changed', 'info');
      change({ found: event.readers });
      // The search goes on, but nobody is kept waiting for it while only another kiosk's reader is there.
      if (event.readers.length > 0 && !pairedReader()) change({ searching: false });
      return;
    case 'disconnected':
      return lose(event.unexpected ? 'Reader disconnected unexpectedly' : 'Reader disconnected');
    case 'reconnect-started':
    case 'reconnect-succeeded':
      return change({ reconnecting: event.type === 'reconnect-started' });
    case 'reconnect-failed':
      return lose('Reader reconnect failed');
    case 'update-available':
      return void cardReaders.installUpdate().catch(readerFault);
    case 'updating':
      return change({ update: event.progress });
    case 'update-finished':
      return change({ update: null });
  }
}

/**
 * The service may never answer a step. That counts as a failure, or no later payment could connect the reader. While an
 * update is installed, which takes minutes, it is given more time.
 */
async function answered<T>(step: Promise<T>): Promise<T> {
  const answer = step.then((value) => ({ value }));
  for (;;) {
    const inTime = await within(patience, answer, undefined);
    if (inTime) return inTime.value;
    if (reader.get().update === null) throw new Error("The card reader doesn't answer.");
  }
}

let initialised: Promise<void> | undefined;

/**
 * Starts the card reader's service. Every other step needs that, and it happens once: from then on `reader` follows the
 * service's events, and updates are installed as they appear.
 */
export function initialiseReader() {
  if (initialised) return initialised;
  const stop = cardReaders.listen(follow);
  initialised = answered(cardReaders.initialise()).then(
    (connected) => change({ connected: connected ?? null }),
    (cause) => {
      stop();
      initialised = undefined;
      throw cause;
    },
  );
  return initialised;
}

const searches = new Newest();

export function endSearch() {
  searches.begin();
  // The service refuses this when no search is running.
  return answered(cardReaders.cancelDiscover()).catch(() => {});
}

/**
 * Searches for readers on USB and lists them in `found`, until the search is ended or a reader connects. A search that
 * is already running, such as one from before a restart, is ended first.
 */
export async function discoverReaders() {
  const ended = endSearch();
  const isNewest = searches.begin();
  await ended;
  if (!isNewest()) return;
  change({ found: [] });
  await cardReaders.discover();
}

export async function connectTo(chosen: CardReader) {
  try {
    await answered(cardReaders.connectUsb(chosen, store.getState().kioskMode.stripe_location_id ?? ''));
  } catch (cause) {
    // An earlier try may have connected it after its time was up.
    await takeConnected().catch(() => {});
    if (reader.get().connected?.serialNumber !== chosen.serialNumber) throw cause;
  } finally {
    change({ update: null });
  }
  change({ connected: chosen, error: null });
}

/** Waits until the reader's state fulfils the condition, or until the other step ends. */
async function until(isSo: (state: ReaderState) => boolean, otherwise?: Promise<unknown>) {
  let stop = () => {};
  const so = new Promise<void>((resolve) => {
    stop = reader.subscribe(() => isSo(reader.get()) && resolve());
    if (isSo(reader.get())) resolve();
  });
  await Promise.race(otherwise ? [so, otherwise] : [so]).finally(stop);
}

/** Asks the service for a reader that it has connected without the app's knowledge, as when the app restarted meanwhile. */
export async function takeConnected() {
  const connected = await answered(cardReaders.connected());
  if (connected) change({ connected, error: null });
  return connected !== undefined;
}

async function reconnectReader() {
  await initialiseReader();
  await until(({ reconnecting }) => !reconnecting);
  if (reader.get().connected) return;
  reports.message('Trying to reconnect reader. Reader ID', 'info');
  if (!deviceStorage.read(readerKey)) return;

  change({ searching: true, found: [], error: null });
  // The service refuses to search beside a connected reader.
  if (await takeConnected()) return;
  await until(() => pairedReader() !== undefined, discoverReaders());
  const found = pairedReader();
  if (found) {
    change({ searching: true });
    await connectTo(found);
  } else await takeConnected();
}

async function explain(cause: unknown) {
  const error = readerFault(cause, 'discoverReaders error');
  if (!(await takeConnected().catch(() => false))) change({ error });
}

let attempt: Promise<void> | undefined;

/** Connects the paired reader if it isn't connected, however long the search takes. Concurrent calls share one attempt. */
export function connectReader() {
  attempt ??= reconnectReader()
    .catch(explain)
    .finally(() => {
      attempt = undefined;
      change({ searching: false });
    });
  return attempt;
}

/** Connects the paired reader now, and again whenever its connection is lost. Returns the function that stops that. */
export function keepReader(): () => void {
  let had = reader.get().connected;
  void initialiseReader().then(connectReader, readerFault);
  return reader.subscribe(() => {
    const { connected } = reader.get();
    const isLost = had && !connected;
    had = connected;
    if (isLost) void connectReader();
  });
}

/** Waits until the reader can take a card, or until the payment is given up. */
export function readerReady(givenUp: Promise<unknown>) {
  void connectReader();
  return until(
    ({ connected, reconnecting, update }) => connected !== null && !reconnecting && update === null,
    givenUp,
  );
}
