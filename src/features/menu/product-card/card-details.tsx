/*
 * Lays out the texts of a product card in a column. A price with nothing beside it stands alone;
 * with a badge or a button it moves into a foot that wraps when the row gets too narrow. Either
 * one has an automatic top margin, which pushes it to the bottom of whatever height the card is
 * given.
 */
import { StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { configured } from '@/core/theme';
import { isShown, space } from '@/ui/look';
import { Text } from '@/ui/text';
import type { CardLook } from './card-look';
import type { ProductTile } from './product-tile';

type CardDetailsProps = {
  tile: ProductTile;
  look: CardLook;
  /** A button lies over the end of the price's row. */
  hasButton: boolean;
};

/** Name, description and price; the prices of a row stand on one line. */
export const CardDetails = ({ tile, look, hasButton }: CardDetailsProps) => (
  <View style={look.details}>
    <Text numberOfLines={configured('product,title_lines_number', 2)} style={look.title}>
      {tile.title}
    </Text>
    {tile.description !== '' && (
      <Text numberOfLines={configured('product,description_lines_number', 2)} style={look.description}>
        {tile.description}
      </Text>
    )}
    {tile.isSoldOut || tile.unavailable !== null || hasButton ? (
      <View style={[styles.foot, hasButton && styles.besideButton]}>
        <Price tile={tile} look={look} />
        {tile.isSoldOut && <Badge text="Out of stock" box={look.stockBadge} style={look.stockText} />}
        {tile.unavailable !== null && isShown(look.availabilityBadge) && (
          <Badge text={tile.unavailable} box={look.availabilityBadge} style={look.availabilityText} />
        )}
      </View>
    ) : (
      <Price tile={tile} look={look} isAlone />
    )}
  </View>
);

type PriceProps = { tile: ProductTile; look: CardLook; isAlone?: boolean };

/**
 * A null price draws nothing. Alone, the price carries the automatic margin itself, and that style
 * comes last so that a theme's top margin for the price can't undo it.
 */
const Price = ({ tile: { price }, look, isAlone }: PriceProps) =>
  price !== null && <Text style={isAlone ? [look.price, styles.lowest] : look.price}>{price}</Text>;

type BadgeProps = { text: string; box: ViewStyle; style: TextStyle };

const Badge = ({ text, box, style }: BadgeProps) => (
  <View style={box}>
    <Text style={style}>{text}</Text>
  </View>
);

/**
 * The button that ListItem lays over the corner is 100 wide and 40 high; besideButton reserves
 * room for it, so change these sizes together.
 */
const styles = StyleSheet.create({
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    alignContent: 'flex-end',
    justifyContent: 'space-between',
    columnGap: space.small,
    rowGap: space.small,
    marginTop: 'auto',
    paddingTop: space.small,
  },
  besideButton: { minHeight: 48, paddingRight: 108 },
  lowest: { marginTop: 'auto', paddingTop: space.small },
});
