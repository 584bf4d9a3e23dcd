import { useEffect, useState } from 'react';
import { store } from '@/core/state/store';

/** Milliseconds in which the first screen settles, and may already be pressed. */
const pause = 500;

/** Resolves half a second after the loader has first gone: there is time now for what the first screen didn't need. */
export const firstScreenSettled = new Promise<void>((resolve) => {
  const stop = store.subscribe(() => {
    if (store.getState().loader.show) return;
    stop();
    setTimeout(resolve, pause);
  });
});

/** Whether there is time for what is out of sight at first. */
export function useFirstScreenSettled() {
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    let wanted = true;
    firstScreenSettled.then(() => wanted && setIsSettled(true));
    return () => {
      wanted = false;
    };
  }, []);
  return isSettled;
}
