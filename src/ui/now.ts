import { useSyncExternalStore } from 'react';
import { appState } from '@/platform/app-state';

const minute = 60_000;

function subscribe(listener: () => void) {
  const timer = setInterval(listener, minute / 6);
  const stop = appState.subscribe(listener);
  return () => {
    clearInterval(timer);
    stop();
  };
}

/** The device's time in milliseconds, to the minute. What is drawn by it is drawn anew as time goes on. */
export const useNow = () => useSyncExternalStore(subscribe, () => Math.floor(Date.now() / minute)) * minute;
