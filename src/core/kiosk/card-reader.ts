import { Newest } from '@/core/lifetime/late-reply';
import { Watched } from '@/core/lifetime/watched';
import { store } from '@/core/state/store';
import { cardReaders } from '@/platform/card-reader';
import type { CardReader, ReaderEvent } from '@/platform/card-reader/contract';
import { reports } from '@/platform/reports';
import { deviceStorage } from '@/platform/storage';
import { readerKey } from './way-home';

export type ReaderState = {
  /** It stays while the service itself is `reconnecting`. */
  connected: CardReader | null;
  reconnecting: boolean;
  /** By the latest search. */
  found: CardReader[];
  /** The paired reader is being looked for, or connected. */
  searching: boolean;
  /** How far an update is, from 0 to 1. */
  update: number | null;
  /** Why the paired reader couldn't be connected. */
  error: string | null;
};

/** The kiosk's one card reader, as all screens show it. */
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

/** Reports what the reader failed with, and answers it in words. */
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

function follow(event: ReaderEvent) {
  switch (event.type) {
    case 'discovered':
      reports.message('Discovered readers changed', 'info');
      return change({ found: event.readers });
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

let initialised: Promise<void> | undefined;

/** Comes before every other step, and happens once: from then on the reader is followed, and its updates installed. */
export function initialiseReader() {
  if (initialised) return initialised;
  const stop = cardReaders.listen(follow);
  initialised = cardReaders.initialise().then(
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

/** It fails where none runs. */
export function endSearch() {
  searches.begin();
  return cardReaders.cancelDiscover().catch(() => {});
}

/** Fills `found` until it is ended or a reader connects. It takes the place of one that runs, as after a restart. */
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
    await cardReaders.connectUsb(chosen, store.getState().kioskMode.stripe_location_id ?? '');
  } finally {
    change({ update: null });
  }
  change({ connected: chosen, error: null });
}

/** Waits until the state is so, or the other step has ended. */
async function until(isSo: (state: ReaderState) => boolean, otherwise?: Promise<unknown>) {
  let stop = () => {};
  const so = new Promise<void>((resolve) => {
    stop = reader.subscribe(() => isSo(reader.get()) && resolve());
    if (isSo(reader.get())) resolve();
  });
  await Promise.race(otherwise ? [so, otherwise] : [so]).finally(stop);
}

async function reconnectReader() {
  await initialiseReader();
  await until(({ reconnecting }) => !reconnecting);
  if (reader.get().connected) return;
  reports.message('Trying to reconnect reader. Reader ID', 'info');
  const paired = deviceStorage.read(readerKey);
  if (!paired) return;

  change({ searching: true, found: [], error: null });
  await until(({ found }) => found.length > 0, discoverReaders());
  const saved = reader.get().found.find(({ serialNumber }) => serialNumber === paired);
  await (saved ? connectTo(saved) : endSearch());
}

let attempt: Promise<void> | undefined;

/** Connects the paired reader unless it is, however long it takes to be found. Who asks meanwhile shares the attempt. */
export function connectReader() {
  attempt ??= reconnectReader()
    .catch((cause) => change({ error: readerFault(cause, 'discoverReaders error') }))
    .finally(() => {
      attempt = undefined;
      change({ searching: false });
    });
  return attempt;
}

/** Connects the paired reader now, and again whenever it is lost; answers how to stop. */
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

/** Waits until the reader can take a card, or nobody waits for that any more. */
export function readerReady(givenUp: Promise<unknown>) {
  void connectReader();
  return until(
    ({ connected, reconnecting, update }) => connected !== null && !reconnecting && update === null,
    givenUp,
  );
}
