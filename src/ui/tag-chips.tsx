import { StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { ThemeKeyPath } from '@/core/model/theme';
import { themed } from '@/core/theme';
import { colours, isShown, radius, space, textSize } from './look';
import { Text } from './text';

/** Hot Chips: hot_chips. Only the first blank counts: the themes are written so. */
const tagKey = (tag: string) => tag.toLowerCase().replace(' ', '_');

type TagChipsProps = {
  tags: readonly string[] | null | undefined;
  /** Where the theme keeps their styles, and what it calls the row and the text there. */
  theme: ThemeKeyPath;
  row?: string;
  text?: string;
  /** Among texts, rather than over the corner of a picture. */
  inline?: boolean;
};

/** The labels of a product or an option, for brands whose theme shows them. */
export function TagChips({ tags, theme, row = 'container', text = 'text', inline = false }: TagChipsProps) {
  const place = themed<ViewStyle>(`${theme},${row}`, inline ? styles.inline : styles.corner);
  if (!tags?.length || !isShown(place)) return null;
  return (
    <View style={place}>
      {tags.map((tag) => (
        <View key={tag} style={themed([`${theme},tag_container`, `${theme},tag_${tagKey(tag)}`], styles.chip)}>
          <Text style={themed<TextStyle>([`${theme},${text}`, `${theme},${text}_${tagKey(tag)}`], styles.text)}>
            {tag}
          </Text>
        </View>
      ))}
    </View>
  );
}

const hiddenRow = { display: 'none', flexDirection: 'row', flexWrap: 'wrap', gap: space.tiny } as const;

const styles = StyleSheet.create({
  inline: hiddenRow,
  corner: { ...hiddenRow, position: 'absolute', top: space.small, left: space.small },
  chip: {
    paddingHorizontal: space.small,
    paddingVertical: space.tiny,
    borderRadius: radius.medium,
    backgroundColor: colours.paper,
  },
  text: { fontSize: textSize.caption, color: colours.ink },
});
