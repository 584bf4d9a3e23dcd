import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { CoinIcon, coinName } from '@/ui/coin';
import { useInView } from '@/ui/in-view';
import { space, touchSize, type } from '@/ui/look';
import { wantsLessMotion } from '@/ui/motion/calm';
import { Text } from '@/ui/text';

/** A number that counts to each new value, as soon as somebody can watch it. */
function useCounted(target: number) {
  const [value] = useState(() => new Animated.Value(target));
  const [shown, setShown] = useState(target);
  const inView = useInView();
  useEffect(() => {
    const listener = value.addListener((now) => setShown(Math.round(now.value)));
    return () => {
      value.stopAnimation();
      value.removeListener(listener);
    };
  }, [value]);
  useEffect(() => {
    const easing = Easing.out(Easing.cubic);
    if (inView) Animated.timing(value, { toValue: target, duration: 900, easing, useNativeDriver: false }).start();
  }, [value, target, inView]);
  return wantsLessMotion() || shown === Math.round(target) ? target : shown;
}

/** The coins that are free to spend. Without a balance it only keeps its room. */
export function CoinCount({ balance }: { balance: number | null }) {
  const shown = useCounted(balance ?? 0);
  if (balance === null) return <View style={styles.count} />;
  return (
    <View
      accessible
      role="img"
      aria-label={`${balance} ${coinName()}`}
      style={themed('rewards_hub,coin_count,container', styles.count)}
    >
      <CoinIcon size={28} style={themed('rewards_hub,loyalty_points,image')} />
      <Text style={themed('rewards_hub,loyalty_points,text', styles.number)}>{shown}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  count: {
    height: touchSize,
    marginBottom: space.small,
    alignSelf: 'flex-end',
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
  },
  number: { ...type.heading, fontVariant: ['tabular-nums'] },
});
