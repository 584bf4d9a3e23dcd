import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { type DisplayedRecord, menuDisplayPrice } from '@/core/cart/display-price';
import { plainText } from '@/core/model/character-references';
import type { Id } from '@/core/model/id';
import { isSoldOutAt, type Product } from '@/core/model/menu';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { fromPrice } from '@/features/menu/product-card/price-label';
import { fonts } from '@/ui/fonts';
import { colours, textSize, type } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** An upsell leaves on it what it adds to a deal. */
type OfferedProduct = Product & Pick<DisplayedRecord, 'promoSurcharge'>;

/** "$12.00", "From $12.00", or "+$2.00" for what it adds to a deal. */
export function groupRowPrice(product: OfferedProduct, siteId: Id | null): string | null {
  const price = menuDisplayPrice(product, siteId, 'group-row');
  if (price === null) return null;
  const isSurcharge = product.promoSurcharge !== undefined && product.promoSurcharge !== null;
  return isSurcharge ? `+${priceText(price)}` : fromPrice(product, price);
}

type GroupRowProps = { product: Product; isFirst: boolean; isLast: boolean; onPress: (product: Product) => void };

const item = 'product_group_modal,items,item';

/** A member of the group. */
export function GroupRow({ product, isFirst, isLast, onPress }: GroupRowProps) {
  const siteId = useSelector((state: AppState) => state.selectedStore);
  const price = groupRowPrice(product, siteId);
  const isSoldOut = isSoldOutAt(product, siteId);
  const container = [`${item},container`];
  if (isFirst) container.push(`${item},container_first_item`);
  if (isLast) container.push(`${item},container_last_item`);
  return (
    <>
      {!isFirst && <View style={themed(`${item},seperator`, styles.separator)} />}
      <Touchable activeOpacity={0.7} onPress={() => onPress(product)} style={themed(container, styles.row)}>
        {product.image ? <Photo uri={product.image} style={themed(`${item},image`, styles.picture)} /> : null}
        <View style={themed(`${item},text_container`, styles.texts)}>
          <Text numberOfLines={4} style={themed(`${item},title_text`, styles.name)}>
            {plainText(product.name)}
          </Text>
          {product.description ? (
            <Text numberOfLines={6} style={themed(`${item},description_text`, styles.description)}>
              {plainText(product.description)}
            </Text>
          ) : null}
          {price !== null && <Text style={themed(`${item},cost_text`, styles.price)}>{price}</Text>}
          {isSoldOut && <Text style={styles.soldOut}>Sold out</Text>}
        </View>
      </Touchable>
    </>
  );
}

const styles = StyleSheet.create({
  separator: { display: 'none', height: 1, backgroundColor: colours.line },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 80, paddingVertical: 10 },
  picture: { width: 80, height: 80, borderRadius: 14 },
  texts: { flex: 1 },
  name: type.strong,
  description: { ...type.detail, marginTop: 2 },
  price: { marginTop: 6, fontFamily: fonts.semiBold, fontSize: textSize.body, color: colours.ink },
  soldOut: { marginTop: 4, fontFamily: fonts.semiBold, fontSize: textSize.detail, color: colours.inkSoft },
});
