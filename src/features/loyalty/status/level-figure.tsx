import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { AnimationPlayer, type AnimationPlayerHandle } from '@/ui/animation-player';
import { wantsLessMotion } from '@/ui/motion/calm';
import { Touchable } from '@/ui/touchable';
import { dropDocument, tapDocument } from './hat-documents';

type Props = {
  colourKey: string;
  /** The level's name. */
  name: string;
  size: number;
  /** Milliseconds after which the hat falls in; without them it is there. */
  dropsAfter?: number;
  style?: StyleProp<ViewStyle>;
  animationStyle?: StyleProp<ViewStyle>;
  /** The level's picture, beneath the hat. */
  children: ReactNode;
};

/** A level's hat, which answers a tap. For people who asked for less motion it only stands there. */
export function LevelFigure({ colourKey, name, size, dropsAfter, style, animationStyle, children }: Props) {
  const player = useRef<AnimationPlayerHandle>(null);
  const [taps, setTaps] = useState(0);
  const drops = dropsAfter !== undefined && taps === 0 && !wantsLessMotion();
  const source = useMemo(() => (drops ? dropDocument : tapDocument)(colourKey), [drops, colourKey]);

  useEffect(() => {
    if (wantsLessMotion() || (!drops && taps === 0)) return;
    const timer = setTimeout(() => player.current?.play(), drops ? dropsAfter : 0);
    return () => clearTimeout(timer);
  }, [drops, dropsAfter, taps]);

  const square = { width: size, height: size };
  return (
    <Touchable
      label={`${name} badge`}
      activeOpacity={1}
      onPress={() => setTaps(taps + 1)}
      style={[styles.place, square, style]}
    >
      {children}
      <AnimationPlayer ref={player} source={source} loop={false} autoPlay={false} style={[square, animationStyle]} />
    </Touchable>
  );
}

const styles = StyleSheet.create({ place: { alignSelf: 'center', alignItems: 'center' } });
