import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { plainText } from '@/core/model/character-references';
import type { Id } from '@/core/model/id';
import { isSoldOutAt, type Product } from '@/core/model/menu';
import type { ComboPrice } from '@/core/model/promotion';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { priceLabel } from '@/features/menu/product-card/price-label';
import { fonts } from '@/ui/fonts';
import { colours, radius, space, textSize, type } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** "$12.00", "From $12.00", or "+$2.00" for what it adds to a combo. */
function groupRowPrice(product: Product, siteId: Id | null, { surcharge, isIncluded }: ComboPrice = {}) {
  if (surcharge !== undefined) return `+${priceText(surcharge)}`;
  return isIncluded ? null : priceLabel(product, siteId, 'group-row');
}

type GroupRowProps = {
  product: Product;
  comboPrice?: ComboPrice;
  isFirst: boolean;
  isLast: boolean;
  onPress: (product: Product) => void;
};

const item = 'product_group_modal,items,item';

/** A member of the group. */
export function GroupRow({ product, comboPrice, isFirst, isLast, onPress }: GroupRowProps) {
  const siteId = useSelector((state: AppState) => state.selectedStore);
  const price = groupRowPrice(product, siteId, comboPrice);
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
  row: { flexDirection: 'row', alignItems: 'center', gap: space.large, minHeight: 80, paddingVertical: space.medium },
  picture: { width: 80, height: 80, borderRadius: radius.medium },
  texts: { flex: 1 },
  name: type.strong,
  description: { ...type.detail, marginTop: space.hair },
  price: { marginTop: space.small, fontFamily: fonts.semiBold, fontSize: textSize.body, color: colours.ink },
  soldOut: { marginTop: space.tiny, fontFamily: fonts.semiBold, fontSize: textSize.detail, color: colours.inkSoft },
});
