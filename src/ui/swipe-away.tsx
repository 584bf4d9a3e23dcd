/*
 * Lets a row follow a finger to the left and calls the host once it has slid out. One shared
 * value, `offset`, holds the position: 0 at rest, minus the window's width when gone. The gesture
 * writes it, and the row, the strip behind it and the word on the strip take their styles from it,
 * so they move together without a render.
 */
import { type ReactNode, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { colours, space, type } from './look';
import { useNewest } from './newest';
import { ignorePress } from './sheet/scaffold';
import { useWindowDimensions } from './window';

export type SwipeAwayProps = {
  /** What the swipe does; it shows behind the row. */
  action: string;
  onSwiped: () => void;
  children: ReactNode;
};

/** A row that is swiped out to the left. It is back in its place at once, for whatever moves up into it. */
export function SwipeAway({ action, onSwiped, children }: SwipeAwayProps) {
  const { width } = useWindowDimensions();
  const offset = useSharedValue(0);
  // `finish` reads the callback when it runs, so the gesture need not be rebuilt for a new
  // `onSwiped`.
  const newest = useNewest(onSwiped);

  const swipe = useMemo(() => {
    const finish = () => {
      newest.current();
      offset.value = 0;
    };
    // The pan starts 12 points to the left and fails at 12 up or down, which leaves vertical
    // scrolling to the list.
    return Gesture.Pan()
      .activeOffsetX(-12)
      .failOffsetY([-12, 12])
      .onUpdate(({ translationX }) => {
        offset.value = Math.min(translationX, 0);
      })
      .onEnd(() => {
        scheduleOnRN(ignorePress);
        // With a width of 400 the limit is -120: at -119 the row goes back, at -120 it leaves.
        // `ended` is false if the slide is interrupted, and then the host is not called.
        if (offset.value > -0.3 * width) offset.value = withTiming(0);
        else offset.value = withTiming(-width, { duration: 150 }, (ended) => ended && scheduleOnRN(finish));
      });
  }, [newest, offset, width]);

  const row = useAnimatedStyle(() => ({ transform: [{ translateX: offset.value }] }));
  // Only as wide as the row has moved: the row itself may be clear.
  const behind = useAnimatedStyle(() => ({
    width: -offset.value,
    opacity: interpolate(-offset.value, [100, width], [1, 0.5], 'clamp'),
  }));
  // At a width of 400 the word stays put for the first 100 points, then moves up to 150 to the
  // left.
  const word = useAnimatedStyle(() => ({
    transform: [{ translateX: interpolate(-offset.value, [100, width], [0, 50 - width / 2], 'clamp') }],
  }));

  return (
    <GestureHandlerRootView style={styles.room}>
      <Animated.View aria-hidden style={[styles.behind, behind]}>
        <Animated.Text allowFontScaling={false} style={[styles.word, word]}>
          {action}
        </Animated.Text>
      </Animated.View>
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <Animated.View style={row}>{children}</Animated.View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({
  room: { overflow: 'hidden' },
  behind: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: colours.error,
  },
  word: { ...type.strong, position: 'absolute', right: space.large, color: colours.paper },
});
