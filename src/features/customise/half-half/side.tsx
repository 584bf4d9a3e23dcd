import { ScrollView, StyleSheet, View } from 'react-native';
import { halfProduct, modifiersText } from '@/core/customise/half-half';
import type { CartLine } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { Product } from '@/core/model/menu';
import { themed } from '@/core/theme';
import { type Endings, withEndings } from '@/features/customise/theme-keys';
import { Button } from '@/ui/button';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

const theme = 'upsell_modal,promotion';

type Props = {
  title: string;
  half: CartLine | undefined;
  products: Product[];
  onChoose: (product: Product) => void;
  onChange: () => void;
};

/** One side of a half & half: what it can be, or what it is. */
export const Side = ({ title, half, products, onChoose, onChange }: Props) => (
  <View role="group" aria-label={title} style={styles.side}>
    <View style={themed(`${theme},header`, styles.header)}>
      <Text role="heading" style={themed(`${theme},title`, styles.title)}>
        {title}
      </Text>
      {half && (
        <Icon name="check-circle" size={20} color={colours.success} style={themed(`${theme},selected_item,icon`)} />
      )}
    </View>
    {half ? (
      <Chosen half={half} onChange={onChange} />
    ) : (
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={themed(`${theme},scroll_container`, styles.row)}
      >
        {products.map((product, at) => (
          <ProductTile
            key={product.id}
            product={product}
            endings={[at === 0 && '_first_item', at === products.length - 1 && '_last_item']}
            onPress={() => onChoose(product)}
          />
        ))}
      </ScrollView>
    )}
  </View>
);

function Chosen({ half, onChange }: { half: CartLine; onChange: () => void }) {
  const { name, image } = halfProduct(half);
  return (
    <View style={themed(`${theme},selected_item,container`, styles.chosen)}>
      {image ? <Picture uri={image} style={themed(`${theme},selected_item,image`, styles.chosenPicture)} /> : null}
      <View style={styles.chosenTexts}>
        <Text style={themed(`${theme},selected_item,title_text`, styles.name)}>{plainText(name)}</Text>
        {half.length > 1 && (
          <Text style={themed(`${theme},selected_item,modifier_text`, styles.detail)}>{modifiersText(half)}</Text>
        )}
      </View>
      <Button type="link" parent="upsell_modal" title="Change" onPress={onChange} />
    </View>
  );
}

type TileProps = { product: Product; endings: Endings; onPress: () => void };

const ProductTile = ({ product: { name, description, image }, endings, onPress }: TileProps) => (
  <Touchable onPress={onPress} style={themed(withEndings(`${theme},item,container`, endings), styles.tile)}>
    <Picture uri={image} style={themed(`${theme},item,image`, styles.picture)} />
    <View style={themed(`${theme},item,text_container`, styles.texts)}>
      <Text numberOfLines={4} style={themed(`${theme},item,title_text`, styles.name)}>
        {plainText(name)}
      </Text>
      {description ? (
        <Text numberOfLines={5} style={themed(`${theme},item,description_text`, styles.caption)}>
          {plainText(description)}
        </Text>
      ) : null}
    </View>
  </Touchable>
);

const card = { borderWidth: 1, borderColor: colours.line, borderRadius: radius.large };

const styles = StyleSheet.create({
  side: { marginBottom: space.large },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    paddingHorizontal: space.wide,
    paddingVertical: space.small,
  },
  title: type.heading,
  row: { gap: space.small, paddingHorizontal: space.wide },
  tile: { ...card, width: 148, overflow: 'hidden' },
  picture: { width: '100%', height: 110, backgroundColor: colours.tint },
  texts: { gap: space.hair, padding: space.medium },
  name: type.strong,
  detail: type.detail,
  caption: type.caption,
  chosen: {
    ...card,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    marginHorizontal: space.wide,
    padding: space.medium,
  },
  chosenPicture: { width: 64, height: 64, borderRadius: radius.medium },
  chosenTexts: { flex: 1 },
});
