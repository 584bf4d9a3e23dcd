import { Children, useEffect, useRef } from 'react';
import { type NativeScrollEvent, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { InView } from '@/ui/in-view';

type PagerProps = {
  /** The page in view. */
  page: number;
  /** Called when a drag brings another one. */
  onPage: (page: number) => void;
  draggable: boolean;
  /** The pages, from left to right. */
  children: React.ReactNode;
};

/** Pages side by side, each as wide as the window. */
export function Pager({ page, onPage, draggable, children }: PagerProps) {
  const { width } = useWindowDimensions();
  const scroller = useRef<ScrollView>(null);
  /** Where it is, or where it is on its way to. */
  const heading = useRef(0);
  const moving = useRef(false);

  useEffect(() => {
    if (heading.current === page) return;
    heading.current = page;
    moving.current = true;
    scroller.current?.scrollTo({ x: page * width, animated: true });
  }, [page, width]);

  // A window that was turned keeps its page.
  useEffect(() => {
    scroller.current?.scrollTo({ x: heading.current * width, animated: false });
  }, [width]);

  const follow = ({ contentOffset }: NativeScrollEvent) => {
    const nearest = Math.round(contentOffset.x / width);
    if (nearest === heading.current) moving.current = false;
    else if (!moving.current) {
      heading.current = nearest;
      onPage(nearest);
    }
  };

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      bounces={false}
      overScrollMode="never"
      showsHorizontalScrollIndicator={false}
      scrollEnabled={draggable}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => follow(nativeEvent)}
      style={styles.pager}
      contentContainerStyle={styles.pages}
    >
      {Children.toArray(children).map((child, at) => (
        <View key={at} aria-hidden={at !== page} style={{ width, height: '100%' }}>
          <InView when={at === page}>{child}</InView>
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ pager: { flex: 1 }, pages: { height: '100%' } });
