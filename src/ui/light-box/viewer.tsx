/*
 * Shows one picture over a veil and lets fingers zoom, move and dismiss it. The gestures write to
 * shared values, from which `place` makes the picture's transform without drawing the component
 * again. A tap, a swipe down and the close button all end in `close`, which starts the closing
 * phase; once the phase is "gone", nothing is drawn.
 */
import { useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useClosing } from '@/ui/closing';
import { useCovering } from '@/ui/covering';
import { Icon } from '@/ui/icon';
import { colours } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Photo } from '@/ui/photo';
import { statusBarHeight } from '@/ui/screen-edges';
import { Spinner } from '@/ui/spinner';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';

/** Milliseconds in which the veil goes. */
const fadeTime = 300;
/** How far a finger swipes down to close it, in points. */
const swipe = 50;
/**
 * Limits only how far a pinch enlarges. It may shrink the picture below 1, and `settle` brings it
 * back.
 */
const largest = 4;

export function Viewer({ image, onClose }: { image: string; onClose: () => void }) {
  const window = useWindowDimensions();
  const box = useRef<View>(null);
  const { phase, begin } = useClosing();
  const close = () => {
    begin(fadeTime, onClose);
  };
  // The gestures are built once and kept, so they reach `close` through this ref; otherwise they
  // would go on calling the `onClose` of the first drawing.
  const newestClose = useRef(close);
  newestClose.current = close;
  useCovering(box, close, phase !== 'gone');

  // What the fingers have made of the picture, and what they had made of it when they came down.
  const scale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  // A gesture reports its change since it began, not since the last update, so each update is
  // reckoned from these values.
  const before = useSharedValue({ scale: 1, x: 0, y: 0 });

  const gesture = useMemo(() => {
    const leave = () => newestClose.current();
    const remember = () => {
      'worklet';
      before.value = { scale: scale.value, x: x.value, y: y.value };
    };
    // An enlarged picture stays where it was left. At 1 or less it glides back to its full size
    // and to the middle.
    const settle = () => {
      'worklet';
      if (scale.value > 1) return;
      scale.value = withTiming(1);
      x.value = withTiming(0);
      y.value = withTiming(0);
    };
    const pinch = Gesture.Pinch()
      .onStart(remember)
      .onUpdate((event) => {
        // From a scale of 2, fingers spread to 3 times their distance would give 6, which is held
        // at 4.
        scale.value = Math.min(before.value.scale * event.scale, largest);
      })
      .onEnd(settle);
    // The first 8 points don't count as a move, which leaves room for a tap by a finger that isn't
    // quite still.
    const move = Gesture.Pan()
      .minDistance(8)
      .onStart(remember)
      .onUpdate(({ translationX, translationY }) => {
        // Unless enlarged, the picture follows a finger only downwards: sideways movement is
        // ignored, and 30 points up count as 0.
        if (scale.value > 1) x.value = before.value.x + translationX;
        y.value = before.value.y + (scale.value > 1 ? translationY : Math.max(translationY, 0));
      })
      .onEnd(({ translationY }) => {
        // At normal size, 60 points down close the viewer and 40 let the picture glide back.
        // `leave` is an ordinary function, so the worklet has to schedule it on the React Native
        // thread.
        if (scale.value <= 1 && translationY > swipe) scheduleOnRN(leave);
        else settle();
      });
    const tap = Gesture.Tap().onEnd(() => scheduleOnRN(leave));
    // A tap and a movement rule each other out, whichever is recognised first, while two fingers
    // can zoom and move at once.
    return Gesture.Race(tap, Gesture.Simultaneous(pinch, move));
  }, [before, scale, x, y]);

  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: x.value }, { translateY: y.value }, { scale: scale.value }],
  }));
  const size = { width: window.width * 0.9, height: 500 };

  // Stands below all the hooks, as React needs them called in the same order at each drawing.
  if (phase === 'gone') return null;
  return (
    <Motion
      movement={phase === 'closing' ? 'fadeOut' : 'fadeIn'}
      duration={phase === 'closing' ? fadeTime : 500}
      style={styles.veil}
    >
      <GestureHandlerRootView style={styles.area}>
        <View ref={box} tabIndex={-1} role="dialog" aria-modal aria-label="Picture" style={styles.area}>
          <GestureDetector gesture={gesture}>
            <View style={styles.zoom}>
              <Animated.View style={place}>
                <Motion
                  movement={phase === 'closing' ? 'slideOutDown' : 'fadeInUp'}
                  duration={phase === 'closing' ? 1000 : 500}
                  style={size}
                >
                  <Photo
                    uri={image}
                    contentFit="contain"
                    label="Picture"
                    waiting={<Spinner size={60} color="#777777" />}
                    style={styles.whole}
                  />
                </Motion>
              </Animated.View>
            </View>
          </GestureDetector>
          <Touchable onPress={close} label="Close" style={styles.close}>
            <Icon name="times" size={24} color={colours.paper} />
          </Touchable>
        </View>
      </GestureHandlerRootView>
    </Motion>
  );
}

/**
 * `zoom` cuts off what an enlarged picture pushes beyond the area. The close button lies outside
 * the gesture's view and below the status bar.
 */
const styles = StyleSheet.create({
  veil: { ...StyleSheet.absoluteFill, zIndex: 1500, elevation: 12, backgroundColor: 'rgba(0,0,0,0.8)' },
  area: { flex: 1 },
  zoom: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  whole: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  close: {
    position: 'absolute',
    top: 12 + statusBarHeight,
    right: 12,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
