import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

const takeTouch = () => true;
const keepTouch = () => false;

/** Lies over all of its parent and takes every touch while a step runs. It is clear; a sign of waiting may stand in it. */
export const Busy = ({ children, style }: { children?: ReactNode; style?: StyleProp<ViewStyle> }) => (
  <View
    aria-busy
    onStartShouldSetResponder={takeTouch}
    onResponderTerminationRequest={keepTouch}
    collapsable={false}
    style={[styles.layer, style]}
  >
    {children}
  </View>
);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 10, alignItems: 'center', justifyContent: 'center' },
});
