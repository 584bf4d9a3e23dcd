import { FlashList } from '@shopify/flash-list';
import { Platform, View, type ViewStyle } from 'react-native';
import { themed } from '@/core/theme';
import { ListItem } from '@/features/menu/product-card/list-item';
import type { ProductTile } from '@/features/menu/product-card/product-tile';
import { ListCell } from '@/ui/list-cell';
import type { BlockActions } from './block-actions';
import { blockLook } from './block-look';
import type { Block, TilesContent } from './block-rows';

type TilesProps = { block: Block; content: TilesContent; actions: BlockActions };

/** Products side by side: a row of the grid, or all of them in one row that scrolls sideways. */
export function Tiles({ block, content, actions }: TilesProps) {
  const { lookId, layout } = block;
  const { kind, hasFirstTile, hasLastTile } = content;
  const tiles = content.tiles();
  const frame = blockLook(lookId).list(hasFirstTile, hasLastTile);
  const draw = (tile: ProductTile, at: number) => (
    <TileBox
      // By position, so that a row of the list takes over the cards of the one it replaces.
      key={at}
      tile={tile}
      block={block}
      isFirst={hasFirstTile && at === 0}
      isLast={hasLastTile && at === tiles.length - 1}
      actions={actions}
    />
  );

  if (kind === 'products') return <View style={[layout.row, frame]}>{tiles.map(draw)}</View>;
  return (
    <View style={frame}>
      <FlashList
        horizontal
        data={tiles}
        renderItem={({ item, index }) => draw(item, index)}
        CellRendererComponent={ListCell}
        keyExtractor={({ id }) => String(id)}
        showsHorizontalScrollIndicator={false}
        decelerationRate="fast"
        snapToAlignment="start"
        snapToInterval={Platform.OS === 'ios' ? layout.step : undefined}
        contentContainerStyle={layout.sideways}
      />
    </View>
  );
}

type TileBoxProps = {
  tile: ProductTile;
  block: Block;
  isFirst: boolean;
  isLast: boolean;
  actions: BlockActions;
};

const noStyle: ViewStyle = {};
const themePath = 'menu,category,product_list,product,container';

function TileBox({ tile, block, isFirst, isLast, actions }: TileBoxProps) {
  const { lookId, layout, isBYOB, isKiosk } = block;
  const { product } = tile;
  const endsRow = isLast && layout.isHorizontal;
  return (
    <View
      style={
        product
          ? [
              layout.productBox,
              endsRow && layout.lastProduct,
              themed([themePath, `${themePath}_${product.category_id}`], noStyle),
            ]
          : [layout.halfHalfBox, endsRow && layout.lastHalfHalf, themed(themePath, noStyle)]
      }
    >
      <ListItem
        tile={tile}
        category={product ? lookId : undefined}
        isFirstItem={isFirst}
        isLastItem={isLast}
        isBYOB={isBYOB}
        isKiosk={isKiosk}
        onItemSelect={actions.selectTile}
        showAnimation={actions.showAnimation}
      />
    </View>
  );
}
