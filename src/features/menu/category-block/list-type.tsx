import { View } from 'react-native';
import { Icon } from '@/ui/icon';
import { memo } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import type { BlockActions } from './block-actions';
import { BlockHeading } from './block-heading';
import { blockLook } from './block-look';
import type { BlockRow } from './block-rows';
import { Tiles } from './tiles';

type ListTypeProps = { row: BlockRow; actions: BlockActions };

/** One of the rows of which the menu's list makes a category's block. */
export const ListType = memo(function ListType({ row, actions }: ListTypeProps) {
  const { block, content, isFirst, isLast } = row;
  const look = blockLook(block.lookId);
  const viewAll = () => actions.viewAll(block);
  return (
    <View style={look.block(isFirst, isLast)}>
      {content.kind === 'heading' && <BlockHeading block={block} onViewAll={viewAll} />}
      {'tiles' in content && <Tiles block={block} content={content} actions={actions} />}
      {content.kind === 'view-all' && (
        <Touchable onPress={viewAll} style={look.footer}>
          <Text style={look.footerText}>{`View all items (${block.products.length})`}</Text>
          <Icon name="angle-right" style={look.footerIcon} />
        </Touchable>
      )}
    </View>
  );
});
