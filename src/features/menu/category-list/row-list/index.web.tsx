import { memo, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView } from 'react-native';
import type { Row, RowListProps } from './contract';
import { DrawingQueue } from './drawing-queue';
import { Glide } from './glide';

export type { RowListHandle } from './contract';

/** The rows that are there from the first moment on. */
const firstRows = 7;
/** Below this nothing follows the offset any more, so that the header isn't drawn for each frame. */
const headerEnd = 1000;
/** A row's height before one of its kind was seen. */
const guess = 250;

/**
 * A long list in a browser, where drawing and scrolling share one thread. All rows are in the page from the start,
 * each an empty box until it comes near the window; it is then drawn in small pieces between the frames.
 */
export function RowList<R extends Row>({
  ref,
  rows,
  kindOf,
  renderRow,
  head,
  foot,
  endPadding,
  scrollY,
  onScroll,
  refreshControl,
}: RowListProps<R>) {
  const scroller = useRef<ScrollView>(null);
  const boxes = useRef(new Map<string, HTMLElement>()).current;
  const heights = useRef(new Map<string, number>()).current;
  const queue = useRef(new DrawingQueue()).current;
  const area = () => scroller.current?.getScrollableNode() as HTMLElement | undefined;

  useEffect(() => queue.watch(area()), [queue]);

  useImperativeHandle(ref, () => {
    const glide = new Glide(area);
    const topOf = (row: number) => boxes.get(rows[row]?.key)?.offsetTop ?? 0;
    return {
      topOf,
      showRow: (row, distance) => glide.to(() => topOf(row) - distance),
      showTop: () => glide.to(() => 0),
    };
  }, [rows, boxes]);

  const follow = useMemo(() => {
    let last = 0;
    return ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      const { y } = nativeEvent.contentOffset;
      const followed = Math.min(y, headerEnd);
      if (followed !== last) scrollY.setValue(followed);
      last = followed;
      onScroll(y);
    };
  }, [scrollY, onScroll]);

  return (
    <ScrollView
      ref={scroller}
      onScroll={follow}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      refreshControl={refreshControl}
      contentContainerStyle={{ paddingBottom: endPadding }}
    >
      {head}
      {rows.map((row, at) => (
        <Box
          key={row.key}
          row={row}
          kind={kindOf(row)}
          isFirst={at < firstRows}
          renderRow={renderRow as (row: Row) => React.ReactElement | null}
          boxes={boxes}
          heights={heights}
          queue={queue}
        />
      ))}
      {foot}
    </ScrollView>
  );
}

type BoxProps = {
  row: Row;
  kind: string;
  isFirst: boolean;
  renderRow: (row: Row) => React.ReactElement | null;
  boxes: Map<string, HTMLElement>;
  /** By kind. */
  heights: Map<string, number>;
  queue: DrawingQueue;
};

const Box = memo(function Box({ row, kind, isFirst, renderRow, boxes, heights, queue }: BoxProps) {
  const [isDrawn, setDrawn] = useState(isFirst);
  const box = useRef<HTMLDivElement>(null);

  useEffect(() => {
    const element = box.current;
    if (!element) return;
    boxes.set(row.key, element);
    return () => void boxes.delete(row.key);
  }, [boxes, row.key]);

  useEffect(() => {
    const element = box.current;
    if (!element) return;
    if (isDrawn) heights.set(kind, element.offsetHeight);
    else return queue.add(element, () => setDrawn(true));
  }, [queue, isDrawn, heights, kind]);

  const height = heights.get(kind) ?? guess;
  return (
    <div
      ref={box}
      style={
        isDrawn ? { contentVisibility: 'auto', containIntrinsicBlockSize: `auto ${height}px` } : { minHeight: height }
      }
    >
      {isDrawn && renderRow(row)}
    </div>
  );
});
