import { memo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Id } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import { configured } from '@/core/theme';
import { Button } from '@/ui/button';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { type CardLook, cardLook, isShown } from './card-look';
import { ProductPicture } from './product-picture';
import type { ProductTile } from './product-tile';
import { canQuickAdd, onAdd } from './quick-add';

/** Where something lies in the window. */
export type PagePosition = { x: number; y: number };

export type ListItemProps = {
  tile: ProductTile;
  /** The category in whose block the card stands; none in a list of products. */
  category?: Id;
  isFirstItem?: boolean;
  isLastItem?: boolean;
  /** Picture and texts side by side. */
  isBYOB?: boolean;
  /** What has no choices goes into the cart from its card. */
  isKiosk?: boolean;
  onItemSelect: (tile: ProductTile) => void;
  showAnimation?: (item: Product, from: PagePosition) => void;
};

/** A second tap within this time is taken for a slip. */
const pause = 1000;

/** The card of a product. */
export const ListItem = memo(function ListItem({
  tile,
  category,
  isFirstItem = false,
  isLastItem = false,
  isBYOB = false,
  isKiosk = false,
  onItemSelect,
  showAnimation,
}: ListItemProps) {
  const picture = useRef<View>(null);
  const lastTap = useRef({ tile: null as ProductTile | null, at: 0 });
  const { product, title, isSoldOut, unavailable } = tile;
  const isUnavailable = unavailable !== null;
  const look = cardLook({
    category,
    isFirst: isFirstItem,
    isLast: isLastItem,
    isSoldOut,
    isUnavailable,
    isBYOB,
  });
  const quickAdd = isKiosk && canQuickAdd(tile);

  const add = () => {
    if (!product) return;
    onAdd(product, () => picture.current?.measureInWindow((x, y) => showAnimation?.(product, { x, y })));
  };

  const press = () => {
    const now = Date.now();
    if (lastTap.current.tile === tile && now - lastTap.current.at < pause) return;
    lastTap.current = { tile, at: now };
    if (quickAdd) add();
    else onItemSelect(tile);
  };

  return (
    <Touchable
      label={[title, tile.price, isSoldOut && 'Sold out', unavailable].filter(Boolean).join(', ')}
      disabled={isUnavailable}
      activeOpacity={configured('category,product_active_opacity', 0) || 0.5}
      onPress={press}
      style={look.card}
    >
      {!isFirstItem && isShown(look.separator) && <View style={look.separator} />}
      <ProductPicture ref={picture} tile={tile} look={look} />
      <Details tile={tile} look={look} onAdd={quickAdd ? add : undefined} />
      {tile.punchCards.length > 0 && (
        <View style={look.punchCards}>
          {tile.punchCards.map(({ id, initial_image }) => (
            <Picture key={id} uri={initial_image} contentFit="contain" style={look.punchCard} />
          ))}
        </View>
      )}
    </Touchable>
  );
});

type DetailsProps = { tile: ProductTile; look: CardLook; onAdd?: () => void };

/** Name, description and price; the prices of a row stand on one line. */
const Details = ({ tile, look, onAdd }: DetailsProps) => (
  <View style={look.details}>
    <Text numberOfLines={configured('product,title_lines_number', 2)} style={look.title}>
      {tile.title}
    </Text>
    {tile.description !== '' && (
      <Text numberOfLines={configured('product,description_lines_number', 2)} style={look.description}>
        {tile.description}
      </Text>
    )}
    <View style={styles.foot}>
      {tile.price !== null && <Text style={look.price}>{tile.price}</Text>}
      {onAdd && (
        <View style={styles.add}>
          <Button parent="product_modal" type="primary" title="Add" onPress={onAdd} style={styles.addButton} />
        </View>
      )}
      {tile.isSoldOut && (
        <View style={look.stockBadge}>
          <Text style={look.stockText}>Out of stock</Text>
        </View>
      )}
      {tile.unavailable !== null && isShown(look.availabilityBadge) && (
        <View style={look.availabilityBadge}>
          <Text style={look.availabilityText}>{tile.unavailable}</Text>
        </View>
      )}
    </View>
  </View>
);

const styles = StyleSheet.create({
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    columnGap: 8,
    rowGap: 6,
    marginTop: 'auto',
    paddingTop: 8,
  },
  add: { width: 100 },
  addButton: { height: 40, marginHorizontal: 0 },
});
