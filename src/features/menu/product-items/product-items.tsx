import { FlashList } from '@shopify/flash-list';
import React from 'react';
import { StyleSheet, View } from 'react-native';
import { openProduct } from '@/core/catalogue/open-product';
import { Lifetime } from '@/core/lifetime/lifetime';
import { findById } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import { siteById } from '@/core/model/site';
import type { SceneProps } from '@/core/navigation/scenes';
import type { AppState } from '@/core/state/app-state';
import { themed, themeImage } from '@/core/theme';
import { ListItem } from '@/features/menu/product-card/list-item';
import type { ProductTile } from '@/features/menu/product-card/product-tile';
import { Icon } from '@/ui/icon';
import { ListCell } from '@/ui/list-cell';
import { colours, radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { offeredTiles } from './offered-tiles';

const connector = connect(({ sites, selectedStore, orderItems }: AppState) => ({
  site: siteById(sites, selectedStore),
  lineCount: orderItems.length,
}));

type Props = ConnectedProps<typeof connector> & SceneProps<'productItems'>;

/** The products of a category, or those that a promotion lets the customer choose from. */
class ProductItemsScreen extends React.Component<Props> {
  private life = new Lifetime();
  /** What was offered when the screen was opened; it stays while the customer chooses. */
  private tiles = offeredTiles(this.props, this.props.site);

  componentDidMount() {
    const { payload_product_key, products } = this.props;
    const product = payload_product_key ? findById(products, payload_product_key) : undefined;
    if (product) this.life.after(0, () => this.open(product));
  }

  componentDidUpdate({ lineCount }: Props) {
    // The promotion's product is in the cart.
    if (this.props.fromPromotions && this.props.lineCount > lineCount) this.life.after(300, this.props.close);
  }

  componentWillUnmount() {
    this.life.end();
  }

  private open(product: Product, isPunchcardItem?: ProductTile['punchCards']) {
    const products = this.tiles.map((tile) => tile.product);
    openProduct(product, { ...termsOf(this.props), products, isPunchcardItem });
  }

  private select = ({ product, punchCards }: ProductTile) => {
    if (product) this.open(product, punchCards);
  };

  render() {
    const backButton = themeImage('back_button');
    return (
      <View style={themed('menu,product_list,container', styles.screen)}>
        <Touchable
          label="Back"
          onPress={() => this.props.close()}
          hitSlop={20}
          style={themed('product_modal,close_button,container', styles.back)}
        >
          {backButton ? (
            <Picture source={backButton} style={themed('product_modal,close_button,image,image', styles.backPicture)} />
          ) : (
            <Icon name="arrow-left" size={18} />
          )}
        </Touchable>
        <FlashList
          data={this.tiles}
          numColumns={2}
          CellRendererComponent={ListCell}
          // A product that two categories list may be offered twice.
          keyExtractor={({ id }, at) => `${at}:${id}`}
          renderItem={({ item, index }) => (
            <View style={styles.tile}>
              <ListItem
                tile={item}
                isFirstItem={index === 0}
                isLastItem={index === this.tiles.length - 1}
                onItemSelect={this.select}
              />
            </View>
          )}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={themed('menu,product_list,scroll_container', styles.content)}
          ListHeaderComponent={
            <Text role="heading" style={themed('menu,product_list,title_text', styles.title)}>
              Choose an item
            </Text>
          }
          ListFooterComponent={<View style={styles.footer} />}
        />
      </View>
    );
  }
}

export const ProductItems = connector(ProductItemsScreen);

/** What goes with a chosen product, whichever way it is chosen. */
const termsOf = ({
  categoryID,
  fromPromotions,
  promotion_id,
  promotion_price,
  charge_for_modifiers,
  loyaltyPointsUsed,
  hideQuantity,
  notEnoughPoints,
  includes,
  excludes,
}: Props) => ({
  categoryID,
  fromPromotions,
  promotion_id,
  promotion_price,
  charge_for_modifiers,
  loyaltyPointsUsed,
  hideQuantity,
  notEnoughPoints,
  includes,
  excludes,
});

const topInset = isNotchedPhone ? 120 : 100;

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colours.paper },
  content: { paddingHorizontal: space.small },
  title: { ...type.display, marginTop: topInset, marginBottom: space.large, marginHorizontal: space.small },
  tile: { flex: 1, padding: space.small },
  footer: { height: isNotchedPhone ? 60 : 40 },
  back: {
    position: 'absolute',
    zIndex: 1,
    top: isNotchedPhone ? 60 : 35,
    left: 25,
    width: 32,
    height: 32,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.ground,
  },
  backPicture: { width: 32, height: 32, borderRadius: radius.round },
});
