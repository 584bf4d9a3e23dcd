import { AnimatedFlashList, type FlashListRef } from '@shopify/flash-list';
import { useImperativeHandle, useMemo, useRef } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import type { Row, RowListProps } from './contract';

export type { RowListHandle } from './contract';

/** How far beyond the window rows are kept ready. */
const reserve = 600;

/** A long list, whose offset moves the header beside the app's own work. */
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
  const list = useRef<FlashListRef<R>>(null);

  useImperativeHandle(
    ref,
    () => ({
      // The list adds the offset that it is given.
      showRow: (index, distance) => void list.current?.scrollToIndex({ index, animated: true, viewOffset: -distance }),
      showTop: () => list.current?.scrollToOffset({ offset: 0, animated: true }),
      topOf: (row) => (list.current?.getFirstItemOffset() ?? 0) + (list.current?.getLayout(row)?.y ?? 0),
    }),
    [],
  );

  const follow = useMemo(
    () =>
      Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], {
        useNativeDriver: true,
        listener: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => onScroll(nativeEvent.contentOffset.y),
      }),
    [scrollY, onScroll],
  );

  return (
    <AnimatedFlashList
      ref={list as React.Ref<never>}
      data={rows}
      renderItem={({ item }) => renderRow(item)}
      keyExtractor={({ key }) => key}
      getItemType={kindOf}
      drawDistance={reserve}
      maintainVisibleContentPosition={{ disabled: true }}
      ListHeaderComponent={head}
      ListFooterComponent={foot}
      contentContainerStyle={{ paddingBottom: endPadding }}
      refreshControl={refreshControl}
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={follow}
    />
  );
}
