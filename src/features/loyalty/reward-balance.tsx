import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { promoPoints } from '@/core/cart/cart-total';
import { readAmount } from '@/core/model/money';
import type { AppState } from '@/core/state/app-state';
import { themed, themeImage } from '@/core/theme';
import { fonts } from '@/ui/fonts';
import { Icon } from '@/ui/icon';
import { colours, textSize } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** The signed-in customer's points without those that the cart spends, or null where there are none to tell. */
const balanceOf = ({ user, orderItems }: AppState) => {
  const points = user ? user.loyalty_points : null;
  return points === null || points === undefined || points === '' ? null : readAmount(points) - promoPoints(orderItems);
};

type RewardBalanceProps = {
  /** Only the coin, to look at. */
  disabled?: boolean;
  onPress?: () => void;
};

/** A coin with the customer's balance, on the way to the rewards. */
export function RewardBalance({ disabled = false, onPress }: RewardBalanceProps) {
  const balance = useSelector(balanceOf);
  const isTold = !disabled && balance !== null;
  const coin = themeImage('welcome_credits_icon');
  return (
    <Touchable
      label={isTold ? `Rewards, ${balance} points` : 'Rewards'}
      onPress={onPress}
      disabled={disabled}
      hitSlop={10}
      style={styles.badge}
    >
      {isTold && <Text style={themed('welcome,welcome_credits_text', styles.balance)}>{balance}</Text>}
      {coin ? (
        <Picture source={coin} contentFit="contain" style={themed('welcome,welcome_credits_icon_image', styles.coin)} />
      ) : (
        <Icon name="gift" size={28} color={colours.paper} />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  badge: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  balance: { fontFamily: fonts.bold, fontSize: textSize.body, fontVariant: ['tabular-nums'], color: colours.paper },
  coin: { width: 28, height: 28 },
});
