import type { Id } from '@/core/model/id';
import { deviceStorage } from '@/platform/storage';

/** What the customer's `checked_in` doesn't tell. It is on the device, since a check-in outlasts the app. */
type CounterMemory = {
  /** The site of the last check-in that was sent. */
  site?: Id | null;
  /** That check-in wasn't confirmed, or a check-out followed it. */
  inDoubt?: boolean;
  /** A reward was handed over since: until the next check-in the backend goes on telling of that one. */
  handedOver?: boolean;
  /** The last order whose receipt was shown. */
  shownOrder?: Id;
};

const storageKey = 'counter';

function readDevice(): CounterMemory {
  try {
    return { ...JSON.parse(deviceStorage.read(storageKey) ?? '{}') };
  } catch {
    return { inDoubt: true };
  }
}

let memory = readDevice();

export const counterMemory = () => memory;

export function remember(change: CounterMemory) {
  memory = { ...memory, ...change };
  deviceStorage.write(storageKey, JSON.stringify(memory));
}
