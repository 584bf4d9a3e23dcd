import type { FlashListRef } from '@shopify/flash-list';
import { type RefObject, useCallback, useEffect, useRef } from 'react';
import type { ListRow } from './list-rows';

type List = Pick<FlashListRef<ListRow>, 'scrollToOffset'>;

/**
 * Begins the list at an offset, at once. Whoever scrolls up from there stays there. `noteOffset` is to be told each
 * offset; `moveToStart` begins again where the list wasn't ready before.
 */
export function useListStart(list: RefObject<List | null>, start: number) {
  const begun = useRef(0);
  /** How far down the list has been since it last began. */
  const reached = useRef(0);
  /** Where the list stands. Asked right after promotions have appeared, it would wrongly add their height. */
  const last = useRef(0);

  const moveToStart = useCallback(() => {
    // Phones round it to whole pixels.
    if (reached.current < start - 1) list.current?.scrollToOffset({ offset: start, animated: false });
  }, [list, start]);

  useEffect(() => {
    // What lies above may differ by a hair when it is measured again.
    if (Math.abs(start - begun.current) < 1) return;
    begun.current = start;
    reached.current = last.current;
    moveToStart();
  }, [list, start, moveToStart]);

  const noteOffset = useCallback((offset: number) => {
    last.current = offset;
    reached.current = Math.max(reached.current, offset);
  }, []);
  return { moveToStart, noteOffset };
}
