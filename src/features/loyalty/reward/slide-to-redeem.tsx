/*
 * Turns a drag along a track into one request to the caller, and rolls the knob back if nothing
 * comes of it. A single animated `position` drives the knob's place and turn, the track's colour
 * and the fading of the label. The drag and the press of a key or screen reader both end in
 * `arrive`, whose guard lets through one request at a time.
 */
import { useRef, useState } from 'react';
import { Animated, PanResponder, Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import { haptics } from '@/platform/haptics';
import { CoinIcon } from '@/ui/coin';
import { colours, column, radius, type } from '@/ui/look';
import { useNewest } from '@/ui/newest';
import { isNotchedPhone } from '@/ui/screen-edges';

const knobSize = 64;

/** So near to the end, in points, a slide counts. */
const successArea = 19;

type Props = {
  /** Answers false where nothing came of it: the knob then returns. */
  onSlid: () => Promise<boolean>;
};

/** A coin to slide to the end of its track, so that no stray tap spends coins. Keys and screen readers press it. */
export function SlideToRedeem({ onSlid }: Props) {
  const [position] = useState(() => new Animated.Value(0));
  // How far the knob can travel: a track 320 wide gives 256. It stays at 1 or more, because the
  // interpolations need an input range that rises from 0.
  const [way, setWay] = useState(1);
  // A ref takes effect at once, so a second call before the next redraw already finds it set.
  const hasArrived = useRef(false);

  // The native driver can't animate a background colour, and `position` drives one, so it stays
  // off. The clamping keeps the knob from springing past its target.
  const settleAt = (toValue: number) =>
    Animated.spring(position, { toValue, tension: 100, overshootClamping: true, useNativeDriver: false }).start();

  const arrive = async () => {
    if (hasArrived.current) return;
    hasArrived.current = true;
    settleAt(way);
    void haptics.play('impactLight');
    // After a true answer `hasArrived` stays set: the knob rests at the end and can't be slid
    // again.
    if (await onSlid()) return;
    hasArrived.current = false;
    settleAt(0);
  };

  // The responder below is built once and would otherwise keep the first draw's `way` of 1 and its
  // `arrive`.
  const newest = useNewest({ way, arrive });
  const [drag] = useState(() => {
    // One slide counts once, however long the finger stays.
    let isHeld = false;
    // Once a slide has counted, `isHeld` is false, so lifting the finger doesn't pull the knob
    // back.
    const letGo = () => isHeld && settleAt(0);
    return PanResponder.create({
      onStartShouldSetPanResponder: () => !hasArrived.current,
      // Refuses to hand the gesture to another view that asks for it in the middle of a slide.
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: () => {
        isHeld = true;
      },
      onPanResponderMove: (_, { dx }) => {
        if (!isHeld) return;
        position.setValue(Math.max(dx, 0));
        // With a way of 256 a slide counts from 237 on. `knobSize` is the floor: until the track
        // is measured `way` is 1, and the slightest move would count.
        if (dx < Math.max(newest.current.way - successArea, knobSize)) return;
        isHeld = false;
        void newest.current.arrive();
      },
      onPanResponderRelease: letGo,
      onPanResponderTerminate: letGo,
    });
  });

  // Clamped, because `position` follows the finger even beyond the end of the track. Over the
  // whole way the knob makes one full turn.
  const between = (...outputRange: number[] | string[]) =>
    position.interpolate({ inputRange: [0, way], outputRange, extrapolate: 'clamp' });

  return (
    <View style={styles.foot}>
      <Animated.View
        onLayout={({ nativeEvent }) => setWay(Math.max(nativeEvent.layout.width - knobSize, 1))}
        style={[styles.track, { backgroundColor: between('rgb(161,19,32)', 'rgb(100,4,13)') }]}
      >
        <Animated.Text aria-hidden allowFontScaling={false} style={[styles.label, { opacity: between(1, 0) }]}>
          Slide to redeem
        </Animated.Text>
        <Animated.View
          {...drag.panHandlers}
          {...withoutFinger(arrive)}
          accessible
          role="button"
          aria-label="Slide to redeem"
          style={[styles.knob, { transform: [{ translateX: between(0, way) }, { rotate: between('0deg', '360deg') }] }]}
        >
          <View style={styles.coin}>
            <CoinIcon size={40} />
          </View>
        </Animated.View>
      </Animated.View>
    </View>
  );
}

/** A browser counts the clicks of a mouse or a finger in `detail`; those of keys and screen readers have none. */
const withoutFinger = (press: () => void) =>
  Platform.OS === 'web'
    ? { onClick: ({ detail }: { detail: number }) => detail === 0 && press() }
    : { accessibilityActions: [{ name: 'activate' }], onAccessibilityAction: press };

const centred = { alignItems: 'center', justifyContent: 'center', borderRadius: radius.round } as const;

/**
 * `touchAction: 'none'` keeps the browser from scrolling under a dragging finger. Other platforms
 * get undefined, which spreads into `knob` as nothing.
 */
const grabbed = Platform.select({ web: { touchAction: 'none', cursor: 'grab' } as unknown as ViewStyle });

const styles = StyleSheet.create({
  foot: { ...column, paddingHorizontal: 25, paddingBottom: isNotchedPhone ? 40 : 20 },
  track: { ...centred, height: knobSize },
  label: { ...type.strong, color: colours.paper, userSelect: 'none' },
  knob: { ...centred, ...grabbed, position: 'absolute', left: 0, width: knobSize, height: knobSize },
  coin: { ...centred, width: 54, height: 54, backgroundColor: colours.paper, pointerEvents: 'none' },
});
