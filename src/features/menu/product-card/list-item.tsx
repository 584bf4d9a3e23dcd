/*
 * Draws a product as a card and decides what a press does. Where a kiosk can add the product
 * without questions, the card and the button over its corner both call add; otherwise the card
 * hands its tile to onItemSelect. The same quickAdd decides about the button and the room that
 * CardDetails keeps for it.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Id } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import { configured } from '@/core/theme';
import { Button } from '@/ui/button';
import { isShown } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { memo } from '@/ui/redraw';
import { Touchable } from '@/ui/touchable';
import { CardDetails } from './card-details';
import { cardLook } from './card-look';
import { ProductPicture } from './product-picture';
import type { ProductTile } from './product-tile';
import { canQuickAdd, onAdd } from './quick-add';

/** Where something lies in the window. */
export type PagePosition = { x: number; y: number; width: number; height: number };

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
  // A ref, since remembering a tap needs no redraw. The tile is kept with the time so that a card
  // given another tile answers at once.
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
    // The picture is measured when onAdd calls back, not at the press; if the card is gone by
    // then, the ref is null and no animation starts.
    onAdd(product, () =>
      picture.current?.measureInWindow((x, y, width, height) => showAnimation?.(product, { x, y, width, height })),
    );
  };

  const press = () => {
    const now = Date.now();
    // After a tap at 0 ms, one at 999 is dropped and one at 1000 counts. A dropped tap doesn't
    // extend the pause, as the time is stored only below.
    if (lastTap.current.tile === tile && now - lastTap.current.at < pause) return;
    lastTap.current = { tile, at: now };
    if (quickAdd) add();
    else onItemSelect(tile);
  };

  const card = (
    <Touchable
      label={[title, tile.price, isSoldOut && 'Sold out', unavailable, tile.description].filter(Boolean).join(', ')}
      disabled={isUnavailable}
      activeOpacity={configured('category,product_active_opacity', 0) || 0.5}
      onPress={press}
      style={look.card}
    >
      {!isFirstItem && isShown(look.separator) && <View style={look.separator} />}
      <ProductPicture ref={picture} tile={tile} look={look} />
      <CardDetails tile={tile} look={look} hasButton={quickAdd} />
      {tile.punchCards.length > 0 && (
        <View style={look.punchCards}>
          {tile.punchCards.map(({ id, initial_image }) => (
            <Picture key={id} uri={initial_image} contentFit="contain" style={look.punchCard} />
          ))}
        </View>
      )}
    </Touchable>
  );
  if (!quickAdd) return card;
  // The button lies beside the card in the tree, not inside it, so it is a control with a label of
  // its own.
  return (
    <View style={styles.withButton}>
      {card}
      <Button parent="product_modal" title="Add" label={`Add ${title}`} onPress={add} style={styles.add} />
    </View>
  );
});

/**
 * The wrapper grows as a bare card does, so that cards with and without a button fill their space
 * alike.
 */
const styles = StyleSheet.create({
  withButton: { flexGrow: 1 },
  add: { position: 'absolute', right: 12, bottom: 12, width: 100, height: 40, marginHorizontal: 0 },
});
