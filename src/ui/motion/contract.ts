import type { StyleProp, ViewProps, ViewStyle } from 'react-native';
import type { Curve, Movement } from './frames';

export type MotionProps = {
  movement: Movement;
  /** Milliseconds of one run. */
  duration?: number;
  /** Milliseconds before it begins; until then its first frame shows. */
  delay?: number;
  curve?: Curve;
  loop?: boolean;
  /** Every second run of a loop goes backwards. */
  alternate?: boolean;
  /** False holds it still. */
  playing?: boolean;
  style?: StyleProp<ViewStyle>;
} & Omit<ViewProps, 'style'>;
