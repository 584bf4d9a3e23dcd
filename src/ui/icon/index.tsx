import { memo } from 'react';
import { type ColorValue, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { drawings, filledWhenSolid } from './drawings';

export type IconWeight = 'light' | 'regular' | 'solid';

export type IconProps = {
  /** A Font Awesome 5 name, such as "angle-left". */
  name: string;
  size?: number;
  color?: ColorValue;
  weight?: IconWeight;
  /** Its `color` and `fontSize` hold over the properties, so that a theme can set them. */
  style?: StyleProp<TextStyle>;
};

const strokes = { light: 1.5, regular: 2, solid: 2.75 };

/** Decoration for a screen reader: what is pressed carries the label. */
export const Icon = memo(function Icon({ name, size = 16, color = '#000000', weight = 'regular', style }: IconProps) {
  const Drawing = Object.hasOwn(drawings, name) ? drawings[name as keyof typeof drawings] : null;
  if (!Drawing) return null;
  const { color: themeColor, fontSize, ...place } = StyleSheet.flatten(style) ?? {};
  const shade = String(themeColor ?? color);
  return (
    <View aria-hidden style={place}>
      <Drawing
        size={fontSize ?? size}
        color={shade}
        fill={weight === 'solid' && filledWhenSolid.has(name) ? shade : 'none'}
        strokeWidth={strokes[weight] ?? strokes.regular}
      />
    </View>
  );
});
