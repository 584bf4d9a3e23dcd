import { StyleSheet, View, type ViewStyle } from 'react-native';
import { calm } from './calm';
import type { MotionProps } from './contract';
import { type Movement, movements } from './frames';

// The browser's own animations: the library that moves things on phones weighs more than all the first screen needs.
const named = StyleSheet.create(
  Object.fromEntries(
    Object.entries(movements).map(([name, frames]) => [name, { animationKeyframes: frames } as ViewStyle]),
  ),
) as Record<Movement, ViewStyle>;

export const Motion = ({
  movement,
  duration = 300,
  delay = 0,
  curve = 'ease',
  loop = false,
  alternate = false,
  playing = true,
  style,
  ...rest
}: MotionProps) => (
  <View
    {...rest}
    style={[
      style,
      named[calm(movement)],
      {
        animationDuration: `${duration}ms`,
        animationDelay: `${delay}ms`,
        animationTimingFunction: curve,
        animationIterationCount: loop ? 'infinite' : 1,
        animationDirection: alternate ? 'alternate' : 'normal',
        animationPlayState: playing ? 'running' : 'paused',
        animationFillMode: 'both',
      } as ViewStyle,
    ]}
  />
);
