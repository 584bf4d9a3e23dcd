import Animated from 'react-native-reanimated';
import { calm, mayPlay } from './calm';
import type { MotionProps } from './contract';
import { movements } from './frames';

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
      style,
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
