import type React from 'react';
import {
  type AccessibilityState,
  type Insets,
  Platform,
  Pressable,
  type Role,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { enterKey, spaceBar } from './keys';

export type TouchableProps = {
  ref?: React.Ref<View>;
  onPress?: () => void;
  /** What a screen reader says; the texts inside where it is missing. */
  label?: string;
  /** "button" unless given. What holds buttons of its own, such as a card, is a "link". */
  role?: Role;
  state?: Omit<AccessibilityState, 'disabled'>;
  disabled?: boolean;
  /** The opacity while pressed: 0.8 unless given; 1 for no feedback. */
  activeOpacity?: number;
  /** How far it reaches beyond its edges. */
  hitSlop?: number | Insets;
  /** VoiceOver takes a touchable for one thing, and would pass over the buttons inside it. */
  holdsButtons?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Laid over `style` while pressed. */
  pressedStyle?: StyleProp<ViewStyle>;
  children?: React.ReactNode;
} & Pick<ViewProps, 'onLayout' | 'testID'>;

/** An area to press. */
export function Touchable({
  onPress,
  role = 'button',
  label,
  state,
  activeOpacity = 0.8,
  hitSlop,
  holdsButtons,
  style,
  pressedStyle,
  children,
  ...rest
}: TouchableProps) {
  return (
    <Pressable
      {...rest}
      {...(state?.checked !== undefined && !rest.disabled && spaceBar)}
      {...(role === 'link' && enterKey)}
      // Without the event: what is pressed may take arguments of its own.
      onPress={onPress && (() => onPress())}
      role={role}
      aria-label={label}
      aria-selected={state?.selected}
      aria-checked={state?.checked}
      aria-expanded={state?.expanded}
      aria-busy={state?.busy}
      accessible={holdsButtons && Platform.OS === 'ios' ? false : undefined}
      hitSlop={hitSlop}
      style={({ pressed }) => (pressed ? [style, activeOpacity < 1 && dimmed(activeOpacity), pressedStyle] : style)}
    >
      {Platform.OS === 'web' && hitSlop ? <View aria-hidden style={reach(hitSlop)} /> : null}
      {children}
    </Pressable>
  );
}

/** Remembers what it made. */
function remembered<Key, Value>(make: (key: Key) => Value) {
  const made = new Map<Key, Value>();
  return (key: Key) => {
    if (!made.has(key)) made.set(key, make(key));
    return made.get(key) as Value;
  };
}

const dimmed = remembered((opacity: number): ViewStyle => ({ opacity }));

const evenReach = remembered(
  (slop: number) =>
    StyleSheet.create({ reach: { position: 'absolute', top: -slop, right: -slop, bottom: -slop, left: -slop } }).reach,
);

/** Browsers know no `hitSlop`: there a child reaches beyond the edges. */
function reach(slop: number | Insets): ViewStyle {
  if (typeof slop === 'number') return evenReach(slop);
  const { top = 0, right = 0, bottom = 0, left = 0 } = slop;
  return { position: 'absolute', top: -top, right: -right, bottom: -bottom, left: -left };
}
