import type { DeviceStorage } from '@/platform/storage';
import { type AppState, initialState } from './app-state';
import { RESTORE } from './reducers';
import type { Store } from './store';

const notKept: (keyof AppState)[] = [
  'orderItems',
  'loader',
  'dealModal',
  'productGroupModal',
  'storeInfoModal',
  'selectedCategory',
  'orderTypeData',
  'upsellEnabled',
  'verified_number',
  'showMenu',
];

const keptKeys = (Object.keys(initialState) as (keyof AppState)[]).filter((key) => !notKept.includes(key));

const storageKey = (key: string) => `state.${key}`;

/** The credentials of the company's payment provider stay in memory. */
const withoutCredentials = (company: AppState['company']) =>
  company?.payment_provider ? { ...company, payment_provider: { type: company.payment_provider.type } } : company;

const toText = (state: AppState, key: keyof AppState) =>
  JSON.stringify(key === 'company' ? withoutCredentials(state.company) : state[key]);

function restored(storage: DeviceStorage): Partial<AppState> {
  const values: Record<string, unknown> = {};
  for (const key of keptKeys) {
    const text = storage.read(storageKey(key));
    if (text === undefined) continue;
    try {
      values[key] = JSON.parse(text);
    } catch {
      storage.remove(storageKey(key));
    }
  }
  return values as Partial<AppState>;
}

const whenIdle: (step: () => void) => void =
  typeof requestIdleCallback === 'function'
    ? (step) => requestIdleCallback(step, { timeout: 2000 })
    : (step) => setTimeout(step, 50);

/** Frees the most room that one text can. The next start fetches the menu anew. */
export const dropMenu = (storage: DeviceStorage) => storage.remove(storageKey('menu'));

/** Writes the keys that changed, one in each idle moment, so that a large one never holds up a tap. */
function writeChanges(store: Store, storage: DeviceStorage) {
  let written = store.getState();
  const due = new Set<keyof AppState>();
  let waiting = false;

  const writeNext = () => {
    const [key] = due;
    if (key === undefined) return;
    due.delete(key);
    const hadRoom = storage.write(storageKey(key), toText(store.getState(), key));
    // Its date would still find room, and pass the old menu off as the new one.
    if (key === 'menu' && !hadRoom) dropMenu(storage);
  };
  const schedule = () => {
    if (waiting || due.size === 0) return;
    waiting = true;
    whenIdle(() => {
      waiting = false;
      writeNext();
      schedule();
    });
  };

  store.subscribe(() => {
    const state = store.getState();
    for (const key of keptKeys) if (state[key] !== written[key]) due.add(key);
    written = state;
    schedule();
  });
  return () => {
    while (due.size > 0) writeNext();
  };
}

const writers = new WeakMap<Store, () => void>();

/**
 * Brings back what the device kept and keeps it up to date from then on. A later call for the same store
 * only runs `onRestored`: what is in memory is newer than the device.
 */
export function keepOnDevice(store: Store, storage: DeviceStorage, onRestored: () => void) {
  if (!writers.has(store)) {
    store.dispatch({ type: RESTORE, state: restored(storage) });
    writers.set(store, writeChanges(store, storage));
  }
  onRestored();
}

/** Writes at once what is still waiting; for the moment at which the app may be ended. */
export const writeNow = (store: Store) => writers.get(store)?.();
