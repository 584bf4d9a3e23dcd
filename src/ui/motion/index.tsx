import { StyleSheet } from 'react-native';
import Animated, { isColor } from 'react-native-reanimated';
import { calm, mayPlay } from './calm';
import type { MotionProps } from './contract';
import { movements } from './frames';

/** The library ends the screen over a colour that it can't read, such as a theme's "F8F2E8". A plain view goes without. */
const withReadableColours = (style: MotionProps['style']) =>
  Object.fromEntries(
    Object.entries(StyleSheet.flatten(style) ?? {}).filter(([name, value]) => !/color$/i.test(name) || isColor(value)),
  );

/** A view that moves by itself, driven by the platform: it stays smooth while the app is busy. */
export const Motion = ({
  movement,
  duration = 300,
  delay = 0,
  curve = 'ease',
  loop = false,
  direction = 'normal',
  playing = true,
  style,
  ...rest
}: MotionProps) => (
  <Animated.View
    {...rest}
    style={[
      withReadableColours(style),
      {
        animationName: movements[calm(movement)],
        animationDuration: duration,
        animationDelay: delay,
        animationTimingFunction: curve,
        animationIterationCount: loop ? 'infinite' : 1,
        animationDirection: direction,
        animationPlayState: playing && mayPlay(movement) ? 'running' : 'paused',
        animationFillMode: 'both',
      },
    ]}
  />
);
