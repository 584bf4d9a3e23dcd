import type { StyleProp, ViewProps, ViewStyle } from 'react-native';
import type { Curve, Movement } from './frames';

export const directions = ['normal', 'reverse', 'alternate', 'alternate-reverse'] as const;

export type Direction = (typeof directions)[number];

export type MotionProps = {
  movement: Movement;
  /** Milliseconds of one run. */
  duration?: number;
  /** Milliseconds before it begins; until then its first frame shows. */
  delay?: number;
  curve?: Curve;
  loop?: boolean;
  /** "normal" unless given. */
  direction?: Direction;
  /** False holds it still. */
  playing?: boolean;
  style?: StyleProp<ViewStyle>;
} & Omit<ViewProps, 'style'>;
