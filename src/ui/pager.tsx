import { Children, type ReactNode, useLayoutEffect, useRef } from 'react';
import { type Animated, type NativeScrollEvent, Platform, ScrollView, StyleSheet, View } from 'react-native';
import { InView, useInView } from './in-view';
import { unpainted } from './look';
import { wantsLessMotion } from './motion/calm';
import { useWindowDimensions } from './window';

type Props = {
  /** The page in view. */
  page: number;
  /** Called when a drag has brought another one to rest. */
  onSettle: (page: number) => void;
  /** Follows the finger: 1.5 is half way between the second page and the third. */
  position?: Animated.Value;
  draggable?: boolean;
  /** The pages are as high as the room that there is, not as what they hold. */
  fills?: boolean;
  /** The pages, from left to right. */
  children: ReactNode;
};

/** Pages side by side, each as wide as the window, which snap into place. */
export function Pager({ page, onSettle, position, draggable = true, fills = false, children }: Props) {
  const { width } = useWindowDimensions();
  // A browser would go through the other pages with every frame of what lies over.
  const isCovered = !useInView();
  const scroller = useRef<ScrollView>(null);
  /** Where it stands, or where it is on its way to. */
  const heading = useRef(page);
  const isLed = useRef(false);

  useLayoutEffect(() => {
    if (heading.current === page) return;
    heading.current = page;
    isLed.current = true;
    scroller.current?.scrollTo({ x: page * width, animated: !wantsLessMotion() });
  }, [page, width]);

  const follow = ({ contentOffset: { x } }: NativeScrollEvent) => {
    position?.setValue(x / width);
    const nearest = Math.round(x / width);
    if (Math.abs(x - nearest * width) > 2) return;
    if (nearest === heading.current) isLed.current = false;
    else if (!isLed.current) {
      heading.current = nearest;
      onSettle(nearest);
    }
  };

  const giveWay = () => {
    isLed.current = false;
  };

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      bounces={false}
      overScrollMode="never"
      decelerationRate={0.9}
      showsHorizontalScrollIndicator={false}
      scrollEnabled={draggable}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => follow(nativeEvent)}
      onScrollBeginDrag={giveWay}
      // A browser tells of no drag.
      onTouchMove={giveWay}
      // At first, and when the window is turned.
      onContentSizeChange={() => scroller.current?.scrollTo({ x: heading.current * width, animated: false })}
      style={fills && styles.room}
      contentContainerStyle={fills && styles.high}
    >
      {Children.toArray(children).map((child, at) => (
        <View
          key={at}
          aria-hidden={at !== page}
          // A browser's Tab would scroll there, also where no drag may.
          {...(Platform.OS === 'web' && { inert: at !== page })}
          style={[{ width }, fills && styles.high, isCovered && at !== page && unpainted]}
        >
          <InView when={at === page}>{child}</InView>
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ room: { flex: 1 }, high: { height: '100%' } });
