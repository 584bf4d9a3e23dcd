import { StyleSheet, View } from 'react-native';
import type { Dish } from '@/core/customise/dish';
import { plainText } from '@/core/model/character-references';
import { listText } from '@/core/model/list-text';
import type { LoyaltyScheme } from '@/core/model/loyalty';
import { isStyled, themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { ifShown, withEndings } from '@/features/customise/theme-keys';
import { space, type } from '@/ui/look';
import { memo } from '@/ui/redraw';
import { TagChips } from '@/ui/tag-chips';
import { Text } from '@/ui/text';
import { DishPicture } from './header-picture';

export type About = {
  dish: Dish;
  image: string | null | undefined;
  categoryTitle: string | undefined;
  tags: string[] | undefined;
  punchCards: LoyaltyScheme[] | undefined;
};

const loyaltyText = (punchCards: readonly Pick<LoyaltyScheme, 'name'>[]) =>
  `This product will count towards free ${listText(punchCards.map(({ name = '' }) => name.toLowerCase()))}.`;

type Props = About & { price: number; roundFit: 'contain' | 'cover'; children?: React.ReactNode };

/** What the dish is. */
export const Heading = memo(function Heading(props: Props) {
  const { dish, image, categoryTitle, tags, punchCards, price, roundFit, children } = props;
  const { id, name, description, category_id } = dish.product;
  const hasCircle = isStyled('product_modal,image,container', 'product_modal,image,container_alt');
  const circle = hasCircle && ifShown(themed('product_modal,image,container_alt', styles.circle));
  const costTheme = withEndings('product_modal,cost_text', [
    `_${category_id}`,
    `_${id}`,
    dish.variations.length > 1 && '_variations',
  ]);
  return (
    <View style={themed('product_modal,header_container', styles.heading)}>
      {categoryTitle ? (
        <Text style={themed('product_modal,category_text', styles.category)}>{plainText(categoryTitle)}</Text>
      ) : null}
      <View style={styles.titleRow}>
        <Text role="heading" style={themed('product_modal,title_text', styles.title)}>
          {plainText(name)}
        </Text>
        <TagChips inline tags={tags} theme="product_modal,product_tags" />
      </View>
      {image && circle ? (
        <View style={circle}>
          <DishPicture image={image} fit={roundFit} />
        </View>
      ) : null}
      {description ? (
        <Text style={themed('product_modal,description_text', styles.description)}>{plainText(description)}</Text>
      ) : null}
      {price > 0 && <Text style={themed(costTheme, styles.cost)}>{priceText(price)}</Text>}
      {punchCards?.length ? (
        <View style={themed('product_modal,loyalty,container', styles.loyalty)}>
          <Text style={themed('product_modal,loyalty,text', styles.loyaltyText)}>{loyaltyText(punchCards)}</Text>
        </View>
      ) : null}
      {children}
    </View>
  );
});

const styles = StyleSheet.create({
  heading: { paddingHorizontal: space.wide, paddingTop: space.wide },
  category: { ...type.caption, marginBottom: space.tiny, letterSpacing: 1, textTransform: 'uppercase' },
  titleRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.small,
    rowGap: space.tiny,
  },
  title: { ...type.title, flexShrink: 1 },
  circle: {
    alignSelf: 'center',
    width: 170,
    height: 170,
    marginTop: space.large,
    borderRadius: 85,
    overflow: 'hidden',
  },
  description: { ...type.body, color: type.detail.color, marginTop: space.small },
  cost: { ...type.strong, display: 'none', marginTop: space.small },
  loyalty: { marginTop: space.small },
  loyaltyText: { ...type.caption, fontStyle: 'italic' },
});
