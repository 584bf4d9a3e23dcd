/*
 * Draws a pressable coin with the balance that `coinBalance` works out from the store, and redraws
 * when that changes. Where the balance goes untold, the coin stands alone.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { coinBalance } from '@/core/promotions/coins';
import { themed } from '@/core/theme';
import { CoinIcon } from '@/ui/coin';
import { fonts } from '@/ui/fonts';
import { colours, textSize } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type RewardBalanceProps = {
  /** Only the coin, to look at. */
  disabled?: boolean;
  onPress?: () => void;
};

/** A coin with the customer's balance, on the way to the rewards. */
export function RewardBalance({ disabled = false, onPress }: RewardBalanceProps) {
  const balance = useSelector(coinBalance);
  // Compared with null, so a balance of 0 is still shown. Text and label both hang on this, so a
  // hidden balance isn't read out either.
  const isTold = !disabled && balance !== null;
  return (
    <Touchable
      label={isTold ? `Rewards, ${balance} points` : 'Rewards'}
      onPress={onPress}
      disabled={disabled}
      hitSlop={10}
      style={styles.badge}
    >
      {isTold && <Text style={themed('welcome,welcome_credits_text', styles.balance)}>{balance}</Text>}
      <CoinIcon size={28} style={themed('welcome,welcome_credits_icon_image')} />
    </Touchable>
  );
}

/**
 * `tabular-nums` gives the digits equal widths, so a changing balance doesn't jitter.
 */
const styles = StyleSheet.create({
  badge: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  balance: { fontFamily: fonts.bold, fontSize: textSize.body, fontVariant: ['tabular-nums'], color: colours.paper },
});
