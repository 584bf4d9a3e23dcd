/*
 * Stacks eight shifted copies of a text in the outline's colour and draws the text itself last, so
 * that it lies on top.
 */
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Text } from './text';

export type OutlineTextProps = { text?: string | null; style?: StyleProp<TextStyle>; outlineColor?: string };

/**
 * Pairs of left and top, in points. A copy at [1, 0] gets left 1 and right -1: it moves without
 * changing its width.
 */
const directions = [
  [0, -1],
  [1, 0],
  [-1, 0],
  [0, 1],
  [1, 1],
  [-1, -1],
  [-1, 1],
  [1, -1],
];

/** A text with an outline of one point. */
export const OutlineText = ({ text, style, outlineColor = 'transparent' }: OutlineTextProps) => (
  <View>
    {directions.map(([left, top]) => (
      <Text
        key={`${left} ${top}`}
        aria-hidden
        style={[style, styles.copy, { left, right: -left, top, color: outlineColor }]}
      >
        {text}
      </Text>
    ))}
    <Text style={style}>{text}</Text>
  </View>
);

/**
 * Out of the flow, so the last text alone gives the view its size.
 */
const styles = StyleSheet.create({ copy: { position: 'absolute' } });
