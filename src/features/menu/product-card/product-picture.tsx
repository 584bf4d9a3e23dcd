import type React from 'react';
import { StyleSheet, View } from 'react-native';
import ThemeMethods, { configured } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, radius, space, textSize } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { memo } from '@/ui/redraw';
import { Spinner } from '@/ui/spinner';
import { TagChips } from '@/ui/tag-chips';
import { Text } from '@/ui/text';
import { useWindowDimensions } from '@/ui/window';
import type { CardLook } from './card-look';
import type { ProductTile } from './product-tile';

/** The height that a brand ties to the width of the window, or undefined. */
function useFixedHeight(): number | undefined {
  const { width } = useWindowDimensions();
  const ratio = ThemeMethods.getConfig('menu,product,auto_height_ratio');
  return ratio === null ? undefined : ((width - configured('menu,product,auto_height_offset', 0)) / 2) * Number(ratio);
}

type ProductPictureProps = { tile: ProductTile; look: CardLook; ref: React.Ref<View> };

/** The head of a product's card: its picture, or an icon in its place. */
export const ProductPicture = memo(function ProductPicture({ tile, look, ref }: ProductPictureProps) {
  const { image } = tile;
  const height = useFixedHeight();
  if (!image) {
    return (
      <View style={look.iconBox}>
        <Icon name={configured('product,icon_name', 'soup')} weight="light" style={look.icon} />
        <Labels tile={tile} />
      </View>
    );
  }

  const waiting = <Spinner size={28} color={configured('product,loader_color', '#777777')} style={look.loader} />;
  return (
    <View ref={ref} style={[look.pictureArea, height !== undefined && { width: '100%', height }]}>
      <Photo uri={image} contentFit="contain" style={look.picture} waiting={waiting} waitingStyle={look.loaderBox}>
        {tile.tags.length > 0 && <TagChips tags={tile.tags} theme="menu,product,product_tags" />}
      </Photo>
      <Labels tile={tile} />
    </View>
  );
});

/** Why it can't be ordered, over the picture. */
const Labels = ({ tile: { isSoldOut, unavailable } }: { tile: ProductTile }) =>
  (isSoldOut || unavailable !== null) && (
    <View style={styles.labels}>
      {isSoldOut && <Text style={styles.label}>Sold out</Text>}
      {unavailable !== null && <Text style={styles.label}>{unavailable}</Text>}
    </View>
  );

const styles = StyleSheet.create({
  labels: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.small,
    paddingHorizontal: space.small,
  },
  label: {
    overflow: 'hidden',
    paddingHorizontal: space.medium,
    paddingVertical: space.tiny,
    borderRadius: radius.medium,
    backgroundColor: colours.veil,
    color: colours.paper,
    fontSize: textSize.detail,
    textAlign: 'center',
  },
});
