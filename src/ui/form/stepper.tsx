/*
 * Draws a count between two buttons that ask for one less or one more. The number belongs to the
 * parent: a press hands the new value to `onChange`, and the count changes only when `value` comes
 * back different. The one state kept here is a tally of presses, which replays the pulse.
 */
import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { haptic } from '@/ui/haptic';
import { Icon } from '@/ui/icon';
import { colours, radius, space, touchSize, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

export type StepperProps = {
  /** What is counted, for a screen reader: "Increase quantity". */
  label: string;
  /**
   * Shown as given, not forced into the range. With `digits` 2, 7 reads "07" and 120 stays "120".
   */
  value: number;
  onChange: (value: number) => void;
  /** 0 unless given. */
  min?: number;
  max?: number;
  /** Zeros fill the count up to so many digits. */
  digits?: number;
  disabled?: boolean;
  /** Smaller buttons for a row; they reach as far as the large ones. */
  small?: boolean;
  style?: StyleProp<ViewStyle>;
  /**
   * `button` overrides the size and colour set here, but not the dimming of a button that is off,
   * which comes last.
   */
  styles?: Partial<Record<'icon' | 'count', StyleProp<TextStyle>>> & { button?: StyleProp<ViewStyle> };
};

/** A count between a minus and a plus. */
export function Stepper({
  label,
  value,
  onChange,
  min = 0,
  max = Infinity,
  digits = 1,
  disabled = false,
  small = false,
  style,
  styles: own = {},
}: StepperProps) {
  // The key of the `Motion`: a new number mounts a new one, so the pulse starts over at each
  // press. At 0 it doesn't play, which keeps the first drawing still.
  const [presses, setPresses] = useState(0);
  const button = (by: 1 | -1) => {
    // Each button heeds only its own limit, so a value beyond the range can be led back: 7 with a
    // `max` of 5 turns plus off and leaves minus on.
    const off = disabled || (by > 0 ? value >= max : value <= min);
    return (
      <Touchable
        label={`${by > 0 ? 'Increase' : 'Decrease'} ${label}`}
        disabled={off}
        hitSlop={small ? (touchSize - smallSize) / 2 : undefined}
        onPress={() => {
          haptic('impactLight');
          setPresses(presses + 1);
          onChange(value + by);
        }}
        pressedStyle={styles.pressed}
        style={[styles.button, small && styles.small, own.button, off && styles.off]}
      >
        <Icon name={by > 0 ? 'plus' : 'minus'} size={small ? 16 : 20} color={colours.ink} style={own.icon} />
      </Touchable>
    );
  };
  return (
    <View role="group" aria-label={label} style={[styles.row, style]}>
      {button(-1)}
      <View aria-live="polite">
        <Motion key={presses} movement="pulse" playing={presses > 0}>
          <Text style={[styles.count, own.count]}>{String(value).padStart(digits, '0')}</Text>
        </Motion>
      </View>
      {button(1)}
    </View>
  );
}

const smallSize = 32;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
  button: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  small: { width: smallSize, height: smallSize },
  pressed: { transform: [{ scale: 0.9 }] },
  off: { opacity: 0.3 },
  count: { ...type.heading, minWidth: 32, textAlign: 'center', fontVariant: ['tabular-nums'] },
});
