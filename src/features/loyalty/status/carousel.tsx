import { Children, type ReactNode, useLayoutEffect, useRef } from 'react';
import { type Animated, type NativeScrollEvent, ScrollView, useWindowDimensions, View } from 'react-native';
import { wantsLessMotion } from '@/ui/motion/calm';

type Props = {
  /** The page in view. */
  page: number;
  /** Follows the finger: 1.5 is half way between the second page and the third. */
  position: Animated.Value;
  onSettle: (page: number) => void;
  children: ReactNode;
};

/** Pages as wide as the window, which snap into place. */
export function Carousel({ page, position, onSettle, children }: Props) {
  const { width } = useWindowDimensions();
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
    position.setValue(x / width);
    const nearest = Math.round(x / width);
    if (Math.abs(x - nearest * width) > 2) return;
    if (nearest === heading.current) isLed.current = false;
    else if (!isLed.current) {
      heading.current = nearest;
      onSettle(nearest);
    }
  };

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      decelerationRate={0.9}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => follow(nativeEvent)}
      onScrollBeginDrag={() => {
        isLed.current = false;
      }}
      // At first, and when the window is turned.
      onContentSizeChange={() => scroller.current?.scrollTo({ x: heading.current * width, animated: false })}
    >
      {Children.map(children, (child, at) => (
        <View aria-hidden={at !== page} style={{ width }}>
          {child}
        </View>
      ))}
    </ScrollView>
  );
}
