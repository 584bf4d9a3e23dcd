import { useLayoutEffect, useRef } from 'react';

/** The value of the latest drawing, for a listener that outlives the one in which it began. */
export function useNewest<T>(value: T): { readonly current: T } {
  const newest = useRef(value);
  useLayoutEffect(() => {
    newest.current = value;
  });
  return newest;
}
