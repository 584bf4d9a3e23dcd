import { Animated, Dimensions, Keyboard, PanResponder, type PanResponderGestureState } from 'react-native';
import { travelTime } from '@/ui/motion/calm';
import { useNativeDriver } from '@/ui/motion/native-driver';

/** How far the drawer is open, from 0 to 1. The edge that pulls it out and the drawer itself both move it. */
export const openness = new Animated.Value(0);

let isHeld = false;

/** Lets it glide to an end. `arrived` isn't called where a finger catches it on the way. */
export function slide(to: 'open' | 'shut', arrived?: () => void) {
  if (to === 'shut') Keyboard.dismiss();
  Animated.timing(openness, {
    toValue: to === 'open' ? 1 : 0,
    duration: travelTime(250),
    useNativeDriver,
  }).start(({ finished }) => finished && arrived?.());
}

/** The drawer has come: it opens by itself, unless a finger is pulling it out. */
export function slideIn() {
  if (!isHeld) slide('open');
}

/** Points after which a move is a drag, and points per millisecond from which its direction decides. */
const slop = 8;
const flick = 0.3;

type Drag = { from: 'open' | 'shut'; begun: () => void; ended?: () => void; shut: () => void };

/** The handlers for what can be dragged sideways to move the drawer. */
export function dragHandlers({ from, begun, ended, shut }: Drag) {
  const [start, direction] = from === 'open' ? [1, -1] : [0, 1];
  const reached = (dx: number) => Math.min(Math.max(start + dx / Dimensions.get('window').width, 0), 1);
  const letGo = (_: unknown, { dx, vx }: PanResponderGestureState) => {
    if (!isHeld) return;
    isHeld = false;
    ended?.();
    if (Math.abs(vx) > flick ? vx > 0 : reached(dx) > 0.5) slide('open');
    else slide('shut', shut);
  };
  return PanResponder.create({
    // The edge is too narrow to wait for a move: by then a mouse has left it.
    onStartShouldSetPanResponder: () => from === 'shut',
    onMoveShouldSetPanResponder: (_, { dx, dy }) =>
      from === 'open' && dx * direction > Math.max(slop, 2 * Math.abs(dy)),
    onPanResponderMove: (_, { dx }) => {
      if (!isHeld && dx * direction <= 0) return;
      const isFirstMove = !isHeld;
      isHeld = true;
      if (isFirstMove) begun();
      openness.setValue(reached(dx));
    },
    onPanResponderTerminationRequest: () => !isHeld,
    onPanResponderRelease: letGo,
    onPanResponderTerminate: letGo,
  }).panHandlers;
}
