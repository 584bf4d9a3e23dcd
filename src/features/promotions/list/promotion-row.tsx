import { StyleSheet, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import type { Promotion } from '@/core/model/promotion';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { isTruthy, themed } from '@/core/theme';
import { withEndings } from '@/features/customise/theme-keys';
import { colours, radius, rowTexts, space, type, wrappingRow } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { rowOf } from './listed';

const item = 'promotions_modal,list,item';

type Props = {
  promotion: Promotion;
  context: PromotionContext;
  isFirst: boolean;
  isLast: boolean;
  onPress: () => void;
};

export function PromotionRow({ promotion, context, isFirst, isLast, onPress }: Props) {
  const { disabled, reason, isClaimed, isApplied, isInCart, price } = rowOf(promotion, context);
  const hasButton = isTruthy('promotions,showAddToCart');
  const dimmed = (opacity: number) => disabled && { opacity };
  const container = withEndings(`${item},container`, [isFirst && '_first_item', isLast && '_last_item']);
  return (
    <Touchable disabled={disabled} onPress={onPress} style={themed(container, isLast ? styles.lastRow : styles.row)}>
      {promotion.image ? (
        <Photo uri={promotion.image} icon="tag" style={[themed(`${item},image`, styles.picture), dimmed(0.2)]} />
      ) : null}
      <View style={themed(`${item},text_container`, styles.texts)}>
        <View style={[styles.description, dimmed(0.4)]}>
          <Text style={themed(`${item},title_text`, type.strong)}>{plainText(promotion.name)}</Text>
          {promotion.description ? (
            <Text style={themed(`${item},body_text`, type.detail)}>{plainText(promotion.description)}</Text>
          ) : null}
        </View>
        {reason && <Text style={styles.reason}>{reason}</Text>}
      </View>
      <View style={styles.end}>
        {price && <Text style={[themed(`${item},cost_text`, type.label), dimmed(0.3)]}>{price}</Text>}
        {isClaimed && <Text style={themed(`${item},claimed_text`, styles.claimed)}>Claimed</Text>}
        {isApplied && !hasButton && <Text style={themed(`${item},applied_text`, styles.applied)}>Applied</Text>}
        {hasButton && (
          // Only looks like a button: the whole row is pressed.
          <View style={[themed(`${item},add_to_cart_container`, styles.button), !isInCart && dimmed(0.3)]}>
            <Text style={[themed(`${item},add_to_cart_text`, type.label), isInCart && themed(`${item},applied_text`)]}>
              {isInCart ? 'Applied' : 'Add To Cart'}
            </Text>
          </View>
        )}
      </View>
    </Touchable>
  );
}

const row = { ...wrappingRow, gap: space.medium, paddingVertical: space.medium } as const;

const styles = StyleSheet.create({
  row: { ...row, borderBottomWidth: 1, borderBottomColor: colours.line },
  lastRow: row,
  picture: { width: 64, height: 64, borderRadius: radius.medium },
  texts: { ...rowTexts, gap: space.tiny },
  description: { gap: space.hair },
  reason: type.caption,
  end: { alignItems: 'flex-end', gap: space.tiny },
  claimed: { ...type.label, color: colours.inkSoft },
  applied: { ...type.label, color: colours.success },
  button: {
    paddingHorizontal: space.medium,
    paddingVertical: space.small,
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
});
