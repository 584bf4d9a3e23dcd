/*
 * Turns upsell candidates into tiles and draws them, either as a two-column grid or as a row that
 * scrolls sideways. Each tile carries its texts, its prices and an `open` action that already
 * holds the terms of the offer. The grid calls that action directly, while the row hands the whole
 * tile to its caller, which may do something else with it. Both layouts share one component for
 * the wording and prices, and the row builds its theme paths from a list of families so that it
 * can be styled for different places.
 */
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { menuDisplayPrice } from '@/core/cart/display-price';
import { openProduct } from '@/core/catalogue/open-product';
import { plainText } from '@/core/model/character-references';
import type { Id } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import { navigation } from '@/core/navigation';
import type { ProductGroupData } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { configured, themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { type Candidates, showable } from '@/core/upsells/candidates';
import { card } from '@/features/customise/step-block';
import { withEndings } from '@/features/customise/theme-keys';
import { colours, column, radius, space, type } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';

export type Tile = Pick<Product, 'name' | 'description' | 'image'> & {
  id: Id;
  /** Undefined for the half & half tile. */
  product?: Product;
  /**
   * Drawn only when it is a number, so null and undefined leave the line out while a price of 0
   * still appears.
   */
  price?: number | null;
  /**
   * Left out only when undefined. A surcharge of 0 is drawn too, with its plus sign.
   */
  surcharge?: number;
  open: () => void;
};

/**
 * Builds one `terms` object per call, and every product tile closes over it. It must be complete
 * before a tile is tapped, because `openProduct` receives it as it stands then.
 */
export function tilesOf(candidates: Candidates, siteId: Id | null, upsell_id?: Id): Tile[] {
  const { halfHalf, products, comboPrices, includes, excludes } = candidates;
  const terms: ProductGroupData = { products, comboPrices, includes, excludes, upsell_id };
  // The combo's price is for one dish in each step.
  if (comboPrices) Object.assign(terms, { upsellProducts: products, hideQuantity: true });
  // Takes only the products that `showable` lets through. With `comboPrices` holding a surcharge
  // of 1.5 for product 7, that tile gets 1.5, and a product without an entry gets undefined.
  const tiles = showable(candidates).map(
    (product): Tile => ({
      ...product,
      product,
      price: menuDisplayPrice(product, siteId, 'upsell-condition', candidates),
      surcharge: comboPrices?.[product.id]?.surcharge,
      open: () => openProduct(product, terms),
    }),
  );
  // The half & half tile goes in front of the products. It has no `product`, so a caller that acts
  // on the product itself must fall back to `open`, as the checkout strip does.
  if (!halfHalf) return tiles;
  const { description, image } = halfHalf.settings;
  const open = () => navigation.open('halfHalf', { products: halfHalf.products, includes, excludes });
  return [{ id: 'half_half', name: 'Half & Half', description, image, open }, ...tiles];
}

/** The theme families that style a row of tiles; a later one overrides the earlier. */
type Families = ('promotion' | 'upsell' | 'checkout')[];

/**
 * Keeps the order of the families, which decides what overrides what: `['upsell', 'checkout']`
 * with `item,image` gives `upsell_modal,upsell,item,image`, then
 * `upsell_modal,checkout,item,image`.
 */
const pathsOf = (families: Families, element: string) => families.map((each) => `upsell_modal,${each},${element}`);

function Texts({ tile: { name, surcharge, description, price }, families }: { tile: Tile; families: Families }) {
  const look = (element: string, own: object) => themed(pathsOf(families, `item,${element}_text`), own);
  return (
    <>
      <Text numberOfLines={4} style={look('title', type.strong)}>
        {plainText(name)}
      </Text>
      {surcharge !== undefined && <Text style={look('surcharge', styles.surcharge)}>+{priceText(surcharge)}</Text>}
      {description ? (
        <Text numberOfLines={5} style={look('description', type.caption)}>
          {plainText(description)}
        </Text>
      ) : null}
      {typeof price === 'number' && <Text style={look('cost', type.label)}>{priceText(price)}</Text>}
    </>
  );
}

/** The tiles in two columns. A single tile is shown large. */
export function TileGrid({ tiles }: { tiles: Tile[] }) {
  // A lone tile takes the full width and a 200-point picture. Otherwise each cell is 48% wide, and
  // `space-between` leaves the remaining 4% as the gutter.
  const isSingle = tiles.length === 1;
  const item = 'upsell_modal,upsell,item';
  return (
    <View style={styles.grid}>
      {tiles.map((tile) => (
        <Touchable
          key={tile.id}
          onPress={tile.open}
          style={themed(`${item},container`, isSingle ? styles.wholeCell : styles.cell)}
        >
          <Photo
            uri={tile.image}
            style={themed(`${item},image`, isSingle ? styles.largePicture : styles.cellPicture)}
          />
          <View style={themed(`${item},info_container`, styles.cellTexts)}>
            <Texts tile={tile} families={['upsell']} />
          </View>
        </Touchable>
      ))}
    </View>
  );
}

/**
 * `busy` is the id of the tile to cover with a spinner. Null or undefined matches no tile.
 */
type RowProps = { tiles: Tile[]; families: Families; busy?: Id | null; onPress: (tile: Tile) => void };

export function TileRow({ tiles, families, busy, onPress }: RowProps) {
  // 70% of the window, capped at 336, so part of the next tile stays in sight. A window 360 wide
  // gives tiles of 252, and the cap takes hold from 480 upwards.
  const width = Math.min(0.7 * useWindowDimensions().width, 336);
  // Only the first family decides the kiosk ending, the position endings and the row's padding, so
  // the order a caller lists them in matters beyond overriding.
  const [family] = families;
  const isAtKiosk = family === 'upsell' && inKiosk();
  // Adds position and kiosk variants after the plain container paths. In a row of three, tile 0
  // asks for `_first_item` and tile 2 for `_last_item`, and a lone tile asks for both. `slice(1)`
  // drops the first path that `withEndings` returns, as the plain ones already come from
  // `pathsOf`.
  const container = (at: number) => [
    ...pathsOf(families, 'item,container'),
    ...withEndings(`upsell_modal,${family},item,container`, [
      at === 0 && '_first_item',
      at === tiles.length - 1 && '_last_item',
      isAtKiosk && '_kiosk',
    ]).slice(1),
  ];
  // The snap distance on iOS is one tile plus one gap, so each stop lines up with the start of a
  // tile. It relies on `row` and `stepRow` both using `space.medium` as their gap; changing one
  // without the other makes the stops drift further with each tile.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      decelerationRate="fast"
      snapToInterval={Platform.OS === 'ios' ? width + space.medium : undefined}
      contentContainerStyle={themed(
        pathsOf(families, 'scroll_container'),
        family === 'promotion' ? styles.stepRow : styles.row,
      )}
    >
      {tiles.map((tile, at) => (
        <Touchable key={tile.id} onPress={() => onPress(tile)} style={[{ width }, themed(container(at), styles.tile)]}>
          <Photo uri={tile.image} style={themed(pathsOf(families, 'item,image'), styles.picture)} />
          <View style={themed(pathsOf(families, 'item,text_container'), styles.texts)}>
            <Texts tile={tile} families={families} />
          </View>
          {busy === tile.id && (
            <View style={themed(busyThemes, styles.busy)}>
              <Spinner size={24} color={configured('product,loader_color', '#777777')} />
            </View>
          )}
        </Touchable>
      ))}
    </ScrollView>
  );
}

const busyThemes = ['menu,product,image,loader,container', 'menu,product_list,product,image,loader,container'];

const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const cell = { ...card, alignItems: 'center', gap: space.small, padding: space.medium } as const;

const styles = StyleSheet.create({
  grid: {
    ...column,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: space.medium,
    paddingHorizontal: 25,
  },
  cell: { ...cell, width: '48%' },
  wholeCell: { ...cell, width: '100%' },
  cellPicture: { width: 100, height: 100, borderRadius: radius.medium },
  largePicture: { width: 200, height: 200, borderRadius: radius.large },
  cellTexts: { alignSelf: 'stretch', gap: space.hair },
  row: { gap: space.medium, paddingHorizontal: space.large },
  stepRow: { gap: space.medium, paddingHorizontal: space.wide },
  tile: { ...card, flexDirection: 'row', overflow: 'hidden', backgroundColor: colours.paper },
  picture: { width: 100, minHeight: 100, borderRadius: 0 },
  texts: { flex: 1, justifyContent: 'center', gap: space.hair, padding: space.medium },
  surcharge: { ...type.label, color: colours.ink },
  busy: { ...StyleSheet.absoluteFill, ...centred, backgroundColor: 'rgba(255,255,255,0.7)' },
});
