/*
 * Draws the benefits of a loyalty level, either as rows or as one box that stands in for them.
 * Benefits decides which of the two a viewer gets and builds its list from BenefitRow, a picture
 * beside a name and a description. The row takes its outer style and its picture's style from the
 * caller, so that it also fits a list with another look.
 */
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { StatusBenefit, StatusLevel } from '@/core/model/loyalty';
import { themed } from '@/core/theme';
import { radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';

/** A shade darker than the page. */
export const sand = '#EDE4D7';

type RowProps = { benefit: StatusBenefit; style: StyleProp<ViewStyle>; pictureStyle: StyleProp<ImageStyle> };

export const BenefitRow = ({ benefit, style, pictureStyle }: RowProps) => (
  <View style={[styles.row, style]}>
    <Picture uri={benefit.image} style={pictureStyle} />
    <View style={styles.texts}>
      <Text style={type.strong}>{benefit.name}</Text>
      <Text style={type.detail}>{benefit.description}</Text>
    </View>
  </View>
);

/** What a level gives, or the box that says that only those who have it may know. */
export function Benefits({ level, isOwn }: { level: StatusLevel; isOwn: boolean }) {
  // The customer's own level skips the flag altogether. For other levels a flag that is false or
  // absent hides the rows, and the level's own picture and message take their place.
  if (!isOwn && !level.benefits_visible_to_other_status) {
    return (
      <View style={themed('status_levels,locked,container', styles.locked)}>
        <Picture uri={level.benefits_hidden_image} contentFit="contain" style={styles.lock} />
        <Text style={themed('status_levels,locked,text', styles.message)}>{level.benefits_hidden_message}</Text>
      </View>
    );
  }
  // The dividing line is drawn from the second row on: three rows have two lines, and a single row
  // has none.
  return level.benefits?.map((benefit, at) => (
    <BenefitRow
      key={benefit.id}
      benefit={benefit}
      style={[styles.listed, at > 0 && styles.divided]}
      pictureStyle={themed('status_levels,perks,image', styles.picture)}
    />
  ));
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.large, marginHorizontal: 25 },
  texts: { flex: 1, gap: space.hair },
  listed: { paddingVertical: space.large },
  divided: { borderTopWidth: 1, borderTopColor: sand },
  picture: { width: 64, height: 64, borderRadius: 32, backgroundColor: sand },
  locked: {
    alignItems: 'center',
    gap: space.medium,
    marginHorizontal: 25,
    marginTop: space.large,
    padding: space.wide,
    borderRadius: radius.small,
    backgroundColor: sand,
  },
  lock: { width: 50, height: 32 },
  message: { ...type.body, textAlign: 'center' },
});
