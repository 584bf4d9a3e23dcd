import { useEffect, useState } from 'react';
import { Animated, type ColorValue, StyleSheet, View } from 'react-native';
import { colours, radius } from '@/ui/look';
import { travelTime } from '@/ui/motion/calm';
import { useNativeDriver } from '@/ui/motion/native-driver';
import { Touchable } from '@/ui/touchable';

export type SwitchProps = {
  on: boolean;
  /** Without it the switch only shows a state, as in a row that is pressed as a whole. */
  onChange?: (on: boolean) => void;
  label?: string;
  disabled?: boolean;
  onColor?: ColorValue;
  offColor?: ColorValue;
};

/** It shows what it is told, not what was asked for: a change that the backend refuses never shows. */
export function Switch({ on, onChange, label, disabled, onColor = colours.ink, offColor = colours.line }: SwitchProps) {
  const toValue = on ? way : 0;
  const [translateX] = useState(() => new Animated.Value(toValue));
  useEffect(() => {
    const slide = Animated.timing(translateX, {
      toValue,
      duration: travelTime(150),
      useNativeDriver,
    });
    slide.start();
    return () => slide.stop();
  }, [toValue, translateX]);

  const track = (
    <View aria-hidden style={[styles.track, { backgroundColor: on ? onColor : offColor }, disabled && styles.disabled]}>
      <Animated.View style={[styles.thumb, { transform: [{ translateX }] }]} />
    </View>
  );
  if (!onChange) return track;
  return (
    <Touchable
      role="switch"
      label={label}
      state={{ checked: on }}
      disabled={disabled}
      hitSlop={8}
      onPress={() => onChange(!on)}
    >
      {track}
    </Touchable>
  );
}

const thumb = 24;
const way = 20;

const styles = StyleSheet.create({
  track: { width: thumb + way + 6, padding: 3, borderRadius: radius.round },
  thumb: { width: thumb, height: thumb, borderRadius: radius.round, backgroundColor: colours.paper },
  disabled: { opacity: 0.4 },
});
