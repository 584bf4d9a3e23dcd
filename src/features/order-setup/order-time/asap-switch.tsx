/*
 * A two-way switch whose value belongs to the host. A tap reports the opposite of `later`; a
 * sideways drag moves the knob directly and on release reports the nearer end. Whenever no finger
 * is dragging, an effect slides the knob to the end that `later` stands for. The pan responder is
 * made once, so it reads current props and measurements through `newest`.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, PanResponder, StyleSheet, View } from 'react-native';
import { colours, radius, space, touchSize, type } from '@/ui/look';
import { travelTime } from '@/ui/motion/calm';
import { useNewest } from '@/ui/newest';
import { Touchable } from '@/ui/touchable';

type Props = { later: boolean; onChange: (later: boolean) => void };

/** "ASAP" or "Later": a tap anywhere toggles it, and its knob follows a finger. */
export function AsapSwitch({ later, onChange }: Props) {
  // From 0, at the left end, to 1, at the right; `way` is that in points.
  const [position] = useState(() => new Animated.Value(Number(later)));
  // The knob's width as well as its travel: half the pill less the padding at one end. It is zero
  // until the pill is laid out.
  const [way, setWay] = useState(0);
  const [dragging, setDragging] = useState(false);
  // A ref, because it only has to be read at the next press and needs no redraw.
  const wasDragged = useRef(false);
  const newest = useNewest({ later, onChange, way });

  useEffect(() => {
    // The finger leads during a drag. When it ends, this effect runs again and brings the knob to
    // rest, even if `later` hasn't changed.
    if (dragging) return;
    const slide = Animated.timing(position, {
      toValue: Number(later),
      duration: travelTime(180),
      useNativeDriver: false,
    });
    slide.start();
    // Stops a slide that is under way, so it doesn't compete with a drag or with the next slide.
    return () => slide.stop();
  }, [later, dragging, position]);

  const [drag] = useState(() => {
    // Counts from the end the knob rests at. With a way of 100, a drag of 70 from "ASAP" gives
    // 0.7, and one of -30 from "Later" gives 0.7 too. Dragging past an end stays at 0 or 1.
    const after = (dx: number) => Math.min(Math.max(Number(newest.current.later) + dx / newest.current.way, 0), 1);
    return PanResponder.create({
      // Taken from the touchable only for a clearly sideways move: 10 across and 4 down is a drag,
      // while 10 across and 12 down isn't. Moves of up to 8 points remain taps.
      onMoveShouldSetPanResponderCapture: (_, { dx, dy }) => Math.abs(dx) > Math.max(Math.abs(dy), 8),
      onPanResponderGrant: () => setDragging(true),
      onPanResponderMove: (_, { dx }) => position.setValue(after(dx)),
      onPanResponderEnd: (_, { dx }) => {
        // A mouse that lets go also clicks.
        wasDragged.current = true;
        // Put off until the current event has been handled, so the click that follows is ignored
        // but the next real tap counts.
        setTimeout(() => {
          wasDragged.current = false;
        });
        setDragging(false);
        // Above the middle means later, so 0.7 reports true and exactly 0.5 reports false. The
        // host is also told when the value stays the same.
        newest.current.onChange(after(dx) > 0.5);
      },
      // A drag that something else takes over reports nothing, and the knob slides back to where
      // `later` puts it.
      onPanResponderTerminate: () => setDragging(false),
    });
  });

  // Maps the knob's position to points or colours, so the labels change shade along with a drag.
  const between = (...outputRange: number[] | string[]) => position.interpolate({ inputRange: [0, 1], outputRange });
  const label = (text: string, left: string, right: string) => (
    <Animated.Text allowFontScaling={false} style={[styles.label, { color: between(left, right) }]}>
      {text}
    </Animated.Text>
  );

  return (
    <View {...drag.panHandlers}>
      <Touchable
        role="switch"
        label="Later"
        state={{ checked: later }}
        activeOpacity={1}
        onPress={() => wasDragged.current || onChange(!later)}
        onLayout={({ nativeEvent }) => setWay(nativeEvent.layout.width / 2 - space.tiny)}
        style={styles.pill}
      >
        <Animated.View style={[styles.knob, { width: way, transform: [{ translateX: between(0, way) }] }]} />
        {label('ASAP', colours.ink, colours.inkSoft)}
        {label('Later', colours.inkSoft, colours.ink)}
      </Touchable>
    </View>
  );
}

/**
 * Each label fills half of the space inside the padding, which is the knob's width, so the knob
 * lies exactly behind one of them at either end.
 */
const styles = StyleSheet.create({
  pill: {
    height: touchSize + 2 * space.tiny,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: space.tiny,
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  knob: {
    position: 'absolute',
    top: space.tiny,
    left: space.tiny,
    height: touchSize,
    borderRadius: radius.round,
    backgroundColor: colours.paper,
    boxShadow: `0 1px 4px ${colours.line}`,
  },
  label: { ...type.strong, flex: 1, textAlign: 'center', userSelect: 'none' },
});
