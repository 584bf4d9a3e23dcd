import { api } from '@/core/backend';
import { store } from '@/core/state/store';

let time: number | null = null;
const listeners = new Set<() => void>();

/** The server's clock as it stood when it was last asked. It doesn't run on by itself. */
export const serverClock = {
  /** Unix seconds; null before the first answer. */
  time: () => time,

  /** Calls back after each answer; answers how to stop. */
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  },

  /** Without an answer the last one stays. */
  async ask() {
    const { company } = store.getState();
    const answer = company ? await api.fetchSystemTime(company.id) : 'REQUEST_FAILED';
    if (typeof answer !== 'number') return;
    time = answer;
    for (const listener of listeners) listener();
  },
};
