import { StyleSheet, View, type ViewStyle } from 'react-native';
import { themed } from '@/core/theme';
import { colours, textSize } from '@/ui/look';
import { Text } from '@/ui/text';
import { isShown } from './card-look';

/** Hot Chips: hot_chips. Only the first blank counts: the themes are written so. */
const tagKey = (tag: string) => tag.toLowerCase().replace(' ', '_');

/** The labels of a product, for brands whose theme shows them. */
export function TagChips({ tags }: { tags: readonly string[] }) {
  const row: ViewStyle = themed('menu,product,product_tags,container', styles.row);
  if (tags.length === 0 || !isShown(StyleSheet.flatten(row))) return null;
  return (
    <View style={row}>
      {tags.map((tag) => (
        <View
          key={tag}
          style={themed(
            ['menu,product,product_tags,tag_container', `menu,product,product_tags,tag_${tagKey(tag)}`],
            styles.chip,
          )}
        >
          <Text
            style={themed(
              ['menu,product,product_tags,text', `menu,product,product_tags,text_${tagKey(tag)}`],
              styles.text,
            )}
          >
            {tag}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { display: 'none', position: 'absolute', top: 8, left: 8, flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  chip: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: 10, backgroundColor: colours.paper },
  text: { fontSize: textSize.caption, color: colours.ink },
});
