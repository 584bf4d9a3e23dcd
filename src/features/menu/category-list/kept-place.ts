import type { FlashListRef } from '@shopify/flash-list';
import { type RefObject, useCallback, useLayoutEffect, useRef } from 'react';
import type { ListRow } from './list-rows';
import { lastAt } from './scroll-follower';

type Rows = readonly { key: string }[];

/** The uppermost row in view, and how much of it has gone under the header. */
type Place = { index: number; inset: number };

/** The same place among other rows; of a row that has gone, the next that is still there. Null where none is. */
export function placeAmong(rows: Rows, before: Rows, { index, inset }: Place): Place | null {
  const positions = new Map(rows.map(({ key }, at) => [key, at]));
  for (let at = index; at < before.length; at += 1) {
    const found = positions.get(before[at].key);
    if (found !== undefined) return { index: found, inset: at === index ? inset : 0 };
  }
  return null;
}

/** Keeps in view what is in view while rows come and go above it. Answers what is to be told each offset. */
export function useKeptPlace(
  list: RefObject<FlashListRef<ListRow> | null>,
  rows: Rows,
  covered: number,
  onMove: () => void,
) {
  const shown = useRef(rows);
  // At the list's head there is none: what comes there should be seen.
  const place = useRef<Place | null>(null);

  useLayoutEffect(() => {
    const before = place.current;
    const now = before && placeAmong(rows, shown.current, before);
    shown.current = rows;
    place.current = now;
    if (!now || (now.index === before.index && now.inset === before.inset)) return;
    onMove();
    void list.current?.scrollToIndex({ index: now.index, animated: false, viewOffset: now.inset - covered });
  }, [list, rows, covered, onMove]);

  return useCallback(
    (offset: number) => {
      const edge = offset + covered;
      const index = lastAt(edge, shown.current.length, (row) => topOfRow(list.current, row), place.current?.index ?? 0);
      place.current = offset > 0 ? { index, inset: edge - topOfRow(list.current, index) } : null;
    },
    [list, covered],
  );
}

export const topOfRow = (list: FlashListRef<ListRow> | null, row: number) =>
  (list?.getFirstItemOffset() ?? 0) + (list?.getLayout(row)?.y ?? 0);
