import { useEffect, useState } from 'react';
import { store } from '@/core/state/store';

/** A moment in which the first screen settles, and may already be pressed. */
const pause = 500;

/** Resolves when there is time for what the first screen, or what stands in for it, didn't need. */
export const firstScreenStands = new Promise<void>((resolve) => {
  const stop = store.subscribe(() => {
    if (store.getState().loader.show) return;
    stop();
    setTimeout(resolve, pause);
  });
});

/** Whether there is time for what is out of sight at first. */
export function useFirstScreenStands() {
  const [stands, setStands] = useState(false);
  useEffect(() => {
    let wanted = true;
    firstScreenStands.then(() => wanted && setStands(true));
    return () => {
      wanted = false;
    };
  }, []);
  return stands;
}
