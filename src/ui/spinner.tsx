// biome-ignore lint/style/noRestrictedImports: it gets its colours as properties
import { memo } from 'react';
import type { ColorValue, StyleProp, ViewStyle } from 'react-native';
import { Circle, Svg } from 'react-native-svg';
import { Motion } from './motion';

export type SpinnerProps = { size: number; color: string; playing?: boolean; style?: StyleProp<ViewStyle> };

/** The app's small sign of waiting: an arc that goes round on a faint ring. */
export const Spinner = memo(function Spinner({ size, color, playing, style }: SpinnerProps) {
  return (
    <Motion
      movement="rotate"
      duration={1100}
      curve="linear"
      loop
      playing={playing}
      aria-hidden
      style={[{ width: size, height: size }, style]}
    >
      <Svg width="100%" height="100%" viewBox="0 0 40 40">
        <Ring color={color} opacity={0.18} />
        <Ring color={color} strokeDasharray="30 200" />
      </Svg>
    </Motion>
  );
});

const Ring = ({ color, ...rest }: { color: ColorValue; opacity?: number; strokeDasharray?: string }) => (
  <Circle cx={20} cy={20} r={17} fill="none" stroke={color} strokeWidth={3} strokeLinecap="round" {...rest} />
);
