import { StyleSheet, View, type ViewStyle } from 'react-native';
import { calm, mayPlay } from './calm';
import type { MotionProps } from './contract';
import { type Frames, type Movement, movements } from './frames';

const asText = ([name, value]: [string, number | string]) =>
  `${name}(${value}${name.startsWith('translate') ? 'px' : ''})`;

/** In key frames a transform must be text: a list is left out without a word. */
const keyframes = (frames: Frames) =>
  Object.fromEntries(
    Object.entries(frames).map(([at, { transform, ...rest }]) => [
      at,
      { ...rest, ...(transform && { transform: transform.flatMap(Object.entries).map(asText).join(' ') }) },
    ]),
  );

// The browser's own animations: the library that moves things on phones weighs more than all the first screen needs.
const named = StyleSheet.create(
  Object.fromEntries(
    Object.entries(movements).map(([name, frames]) => [name, { animationKeyframes: keyframes(frames) } as ViewStyle]),
  ),
) as Record<Movement, ViewStyle>;

/** A browser keeps a layer for as long as a last frame is held, and most movements end where the view is anyway. */
function endsAtRest(movement: Movement, style: MotionProps['style']) {
  const { opacity, transform } = StyleSheet.flatten(style) ?? {};
  return opacity === undefined && !transform && /In(Up|Down|Left|Right)?$|^pulse$/.test(movement);
}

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
        animationDirection: direction,
        animationPlayState: playing && mayPlay(movement) ? 'running' : 'paused',
        animationFillMode:
          direction !== 'reverse' && direction !== 'alternate-reverse' && endsAtRest(movement, style)
            ? 'backwards'
            : 'both',
      } as ViewStyle,
    ]}
  />
);
