/*
 * Shows the balance of coins beside an icon, as one element for screen readers. Its label holds
 * the balance itself, while the number on screen is what useCounted returns.
 */
import { StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { useCounted } from '@/features/loyalty/use-counted';
import { CoinIcon, coinName } from '@/ui/coin';
import { space, touchSize, type } from '@/ui/look';
import { Text } from '@/ui/text';

/** The coins that are free to spend. Without a balance it only keeps its room. */
export function CoinCount({ balance }: { balance: number | null }) {
  // Called before the early return, since a hook may not be skipped; a missing balance goes in as
  // 0.
  const shown = useCounted(balance ?? 0);
  // The same style, with its fixed height, keeps what lies below from jumping when the balance
  // arrives.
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
