import { StyleSheet, View } from 'react-native';
import { configured } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { Photo } from '@/ui/photo';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';
import { blockLook } from './block-look';
import type { Block } from './block-rows';

type BlockHeadingProps = { block: Block; onViewAll: () => void };

/** The head of a category: its picture, its name, and when it can be ordered. */
export function BlockHeading({ block, onViewAll }: BlockHeadingProps) {
  const { category, lookId, title, description, restriction, hasMore } = block;
  const look = blockLook(lookId);
  return (
    <>
      {category.image ? <CategoryPicture image={category.image} lookId={lookId} /> : null}
      <View style={look.header}>
        <View style={styles.texts}>
          <Text
            role="heading"
            aria-level={2}
            numberOfLines={configured('category,title_lines_number', 2)}
            style={look.title}
          >
            {title}
          </Text>
          {description !== '' && (
            <Text numberOfLines={configured('category,description_lines_number', 4)} style={look.description}>
              {description}
            </Text>
          )}
        </View>
        {hasMore && (
          <Touchable label={`View all of ${title}`} onPress={onViewAll} style={look.viewAll}>
            <Text style={look.viewAllText}>View All</Text>
            <Icon name="angle-right" style={look.viewAllIcon} />
          </Touchable>
        )}
      </View>
      {restriction !== '' && (
        <View style={look.restriction}>
          <Icon name="clock" style={look.restrictionIcon} />
          <Text style={look.restrictionText}>{restriction}</Text>
        </View>
      )}
    </>
  );
}

/** What of the window's height the menu's header, a category's name and the first dishes need. */
const roomForDishes = 340;
/** Lower than this, a picture shows nothing. */
const lowest = 48;

/** On a window that lies on its side it would show slivers of food, or leave no dish in sight: there it has no place. */
function CategoryPicture({ image, lookId }: { image: string } & Pick<Block, 'lookId'>) {
  const look = blockLook(lookId);
  const { width, height } = useWindowDimensions();
  const maxHeight = 0.4 * (height - roomForDishes);
  if (width > height || maxHeight < lowest) return null;
  return (
    <View style={[{ maxHeight }, look.pictureArea]}>
      <Photo
        uri={image}
        style={look.picture}
        waiting={<Spinner size={28} color={configured('category,loader_color', '#777777')} style={look.loader} />}
        waitingStyle={look.loaderBox}
      />
    </View>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1 } });
