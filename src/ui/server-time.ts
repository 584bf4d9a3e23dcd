import { useEffect, useReducer } from 'react';
import { serverClock } from '@/core/time/server-clock';

/** `serverClock.time()` for a component, which is drawn again each minute and when the app returns. */
export function useServerTime(): number | null {
  const [, draw] = useReducer((drawings: number) => drawings + 1, 0);
  useEffect(() => serverClock.subscribe(draw), []);
  return serverClock.time();
}
