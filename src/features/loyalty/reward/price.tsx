import { StyleSheet, View } from 'react-native';
import type { Id } from '@/core/model/id';
import { readAmount } from '@/core/model/money';
import { type Promotion, termsAt } from '@/core/model/promotion';
import { themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { colours, radius, space, type } from '@/ui/look';
import { Text } from '@/ui/text';

/** The money that a reward names, if any. A percentage stands in the same field. */
export function moneyText(reward: Promotion, siteId: Id | null) {
  const amount = readAmount(termsAt(reward, siteId)?.price);
  if (amount <= 0) return undefined;
  return reward.type === 'percentage_discount' ? `${amount}% off` : priceText(amount);
}

/** `theme` is laid over the tag and its text alike. */
export const FreeLabel = ({ text, theme = '' }: { text: string; theme?: string }) => (
  <View style={themed(['rewards_hub,promo_list,label,container', theme], styles.tag)}>
    <Text style={themed(['rewards_hub,promo_list,label,text', theme], styles.text)}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  tag: {
    paddingHorizontal: space.small,
    paddingVertical: space.tiny,
    borderRadius: radius.small,
    backgroundColor: '#E3832F',
  },
  text: { ...type.label, fontSize: 12, lineHeight: 16, textTransform: 'uppercase', color: colours.ink },
});
