import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { haptics } from '@/platform/haptics';
import { column, space } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { wantsLessMotion } from '@/ui/motion/calm';
import { Sheet, type SheetHandle } from '@/ui/sheet';

/** Milliseconds before a gift or an accepted code is revealed. */
const suspense = 1300;

/** Turns true after the suspense, and vibrates the device; not while the sheet is closing. */
export function useReveal(sheet: RefObject<SheetHandle | null>) {
  const [isRevealed, setRevealed] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => {
      if (sheet.current?.closing) return;
      haptics.vibrate(1000);
      setRevealed(true);
    }, suspense);
    return () => clearTimeout(timer);
  }, [sheet]);
  return isRevealed;
}

type Props = {
  isRevealed: boolean;
  /** The picture or icon that is shown from the start. */
  sign: ReactNode;
  /** Without the sinking and rising movement. */
  still?: boolean;
  textStyle?: StyleProp<ViewStyle>;
  button: string | undefined;
  onPress: () => void;
  children: ReactNode;
};

/** Sinks slowly during the suspense, then springs back with the texts and the button. */
export function Reveal({ isRevealed, sign, still = false, textStyle, button, onPress, children }: Props) {
  const translateY = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    if (still || wantsLessMotion()) return;
    const way = isRevealed ? { toValue: 0, duration: 200 } : { toValue: 30, duration: suspense };
    const movement = Animated.timing(translateY, { ...way, useNativeDriver: false });
    movement.start();
    return movement.stop;
  }, [isRevealed, still, translateY]);

  return (
    <Animated.View style={{ transform: [{ translateY }] }}>
      {sign}
      <Motion movement="fadeInUp" delay={suspense} duration={500} style={[styles.texts, textStyle]}>
        {children}
      </Motion>
      {/* The hidden button keeps its space, so that the sheet doesn't jump. */}
      <View aria-hidden={!isRevealed} style={!isRevealed && styles.unseen}>
        <Sheet.Action title={button} disabled={!isRevealed} onPress={onPress} />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  texts: { ...column, gap: space.small, padding: space.wide },
  unseen: { opacity: 0 },
});
