/*
 * Animates a number towards its target and rerenders with whole numbers on the way.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { useInView } from '@/ui/in-view';
import { wantsLessMotion } from '@/ui/motion/calm';

/** A number that counts to each new value, as soon as somebody can watch it. */
export function useCounted(target: number, from = target) {
  const [value] = useState(() => new Animated.Value(from));
  const [shown, setShown] = useState(from);
  const inView = useInView();
  useEffect(() => {
    const listener = value.addListener((now) => setShown(Math.round(now.value)));
    return () => {
      value.stopAnimation();
      value.removeListener(listener);
    };
  }, [value]);
  // A new target in mid-count goes on from the value reached so far.
  useEffect(() => {
    const easing = Easing.out(Easing.cubic);
    if (inView) Animated.timing(value, { toValue: target, duration: 900, easing, useNativeDriver: false }).start();
  }, [value, target, inView]);
  // For a target of 12.4 the count ends at 12, and then the exact 12.4 is returned.
  return wantsLessMotion() || shown === Math.round(target) ? target : shown;
}
