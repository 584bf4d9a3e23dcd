import { BlurView } from 'expo-blur';
import { Platform, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated, { type SharedValue, useAnimatedProps, useAnimatedStyle } from 'react-native-reanimated';
import { colours } from '@/ui/look';

const Blur = Animated.createAnimatedComponent(BlurView);

/** Dims the screen below, as much as `strength` says: from 0 to 1. */
export function Overlay({ strength, style }: { strength: SharedValue<number>; style?: StyleProp<ViewStyle> }) {
  const tint = useAnimatedStyle(() => ({ opacity: strength.value }));
  const blur = useAnimatedProps(() => ({ intensity: strength.value * 20 }));
  return (
    <>
      {Platform.OS === 'ios' && <Blur tint="light" animatedProps={blur} style={StyleSheet.absoluteFill} />}
      <Animated.View style={[styles.tint, style, tint]} />
    </>
  );
}

const styles = StyleSheet.create({
  tint: {
    ...StyleSheet.absoluteFill,
    ...Platform.select({
      android: { backgroundColor: 'rgba(150,150,150,0.9)' },
      ios: { backgroundColor: 'rgba(0,0,0,0.3)' },
      // Without the blur, which makes a browser's drags stutter.
      default: { backgroundColor: colours.shade },
    }),
  },
});
