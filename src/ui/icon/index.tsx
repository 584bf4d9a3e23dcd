// biome-ignore lint/style/noRestrictedImports: it gets its colours as properties
import { memo } from 'react';
import { type ColorValue, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { loadedLater } from '@/ui/loaded-later';
import { drawings, filledWhenSolid } from './drawings';
import type { GlyphProps } from './glyph';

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

/** A drawing leaves a margin in its square; a glyph that looks as large is this much of it. */
const glyphShare = 0.85;

/** For names that only a brand's theme uses: the fonts are large, and most brands never need them. */
const Glyph = loadedLater<GlyphProps>(async () => {
  const glyphs = await import('./glyph');
  await glyphs.loadGlyphs();
  return glyphs.Glyph;
});

/** Decoration for a screen reader: what is pressed carries the label. */
export const Icon = memo(function Icon({ name, size = 16, color = '#000000', weight = 'regular', style }: IconProps) {
  if (!name) return null;
  const Drawing = Object.hasOwn(drawings, name) ? drawings[name as keyof typeof drawings] : null;
  const { color: themeColor, fontSize: side = size, ...place } = StyleSheet.flatten(style) ?? {};
  const shade = String(themeColor ?? color);
  return (
    <View aria-hidden style={place}>
      {Drawing ? (
        <Drawing
          size={side}
          color={shade}
          fill={weight === 'solid' && filledWhenSolid.has(name) ? shade : 'none'}
          strokeWidth={strokes[weight] ?? strokes.regular}
        />
      ) : (
        <View style={[styles.glyph, { minWidth: side, height: side }]}>
          <Glyph name={name} size={side * glyphShare} color={shade} solid={weight === 'solid'} />
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({ glyph: { alignItems: 'center', justifyContent: 'center' } });
