import { api } from '@/core/backend';
import { serverTime } from '@/core/backend/server-time';
import { store } from '@/core/state/store';
import { appState } from '@/platform/app-state';

const minute = 60_000;

const listeners = new Set<() => void>();
let tick: ReturnType<typeof setTimeout> | undefined;

/** One second past the minute: at the very moment of opening a site is still closed. */
const untilNextMinute = () => minute - ((serverTime.now() - 1000) % minute);

function tell() {
  keepRunning();
  for (const listener of [...listeners]) listener();
}

/** The clock ticks for as long as anybody listens. */
function keepRunning() {
  clearTimeout(tick);
  tick = listeners.size > 0 ? setTimeout(tell, untilNextMinute()) : undefined;
}

/** The server's clock. Once it was asked for, it runs on by itself. */
export const serverClock = {
  /** Unix seconds at this moment; null before the first answer. */
  time: () => (serverTime.isKnown() ? Math.floor(serverTime.now() / 1000) : null),

  /** Unix milliseconds at this moment; the device's own before the first answer. */
  now: serverTime.now,

  /** Calls back after each answer, each minute, and when the app returns to the foreground; answers how to stop. */
  subscribe(listener: () => void) {
    listeners.add(listener);
    if (tick === undefined) keepRunning();
    const stopWatching = appState.subscribe((state) => state === 'active' && listener());
    return () => {
      stopWatching();
      listeners.delete(listener);
      if (listeners.size === 0) keepRunning();
    };
  },

  /** Answers whether the server told its time; without that the clock runs on as it was. */
  async ask(): Promise<boolean> {
    const { company } = store.getState();
    const answer = company ? await api.fetchSystemTime(company.id) : 'REQUEST_FAILED';
    if (typeof answer !== 'number') return false;
    serverTime.set(answer);
    tell();
    return true;
  },
};
