import { ScrollView, StyleSheet, View } from 'react-native';
import { halfProduct, modifiersText } from '@/core/customise/half-half';
import type { CartLine } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { Product } from '@/core/model/menu';
import { themed } from '@/core/theme';
import { card, StepBlock, stepTheme as theme } from '@/features/customise/step-block';
import { type Endings, withEndings } from '@/features/customise/theme-keys';
import { colours, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type Props = {
  title: string;
  half: CartLine | undefined;
  products: Product[];
  onChoose: (product: Product) => void;
  onChange: () => void;
};

/** One side of a half & half: what it can be, or what it is. */
export const Side = ({ title, half, products, onChoose, onChange }: Props) => (
  <StepBlock
    title={title}
    chosen={half && { ...halfProduct(half), detail: modifiersText(half) }}
    undo={{ title: 'Change', onPress: onChange }}
  >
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
  </StepBlock>
);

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

const styles = StyleSheet.create({
  row: { gap: space.small, paddingHorizontal: space.wide },
  tile: { ...card, width: 148, overflow: 'hidden' },
  picture: { width: '100%', height: 110, backgroundColor: colours.tint },
  texts: { gap: space.hair, padding: space.medium },
  name: type.strong,
  caption: type.caption,
});
