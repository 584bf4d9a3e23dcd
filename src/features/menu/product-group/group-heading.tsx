import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { plainText } from '@/core/model/character-references';
import { findById } from '@/core/model/id';
import type { Product } from '@/core/model/menu';
import type { AppState } from '@/core/state/app-state';
import ThemeMethods, { themed } from '@/core/theme';
import { fonts } from '@/ui/fonts';
import { colours, textSize, type } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { pictureHeight } from './group-picture';

/** An element's styles: the product sheet's, then this sheet's own. */
const bothSheets = (element: string) => [`product_modal,${element}`, `product_group_modal,${element}`];

type GroupHeadingProps = { group: Product; onEnlarge: (image: string) => void };

/** What the group is; a tap on its picture enlarges it. */
export function GroupHeading({ group, onEnlarge }: GroupHeadingProps) {
  const { name, description, image, category_id } = group;
  const category = useSelector(({ menu }: AppState) => findById(menu, category_id)?.name);
  const label = `Enlarge the picture of ${plainText(name)}`;
  // Only some brands show the picture once more, in a circle beside the name.
  const hasCircle = bothSheets('image,container_alt').some((path) => ThemeMethods.getStyle(path).length > 0);
  return (
    <>
      {image ? (
        <Touchable label={label} activeOpacity={1} onPress={() => onEnlarge(image)} style={styles.window} />
      ) : null}
      <View style={themed(bothSheets('header_container'), styles.heading)}>
        {category ? (
          <Text style={themed(bothSheets('category_text'), styles.category)}>{plainText(category).toUpperCase()}</Text>
        ) : null}
        <Text role="heading" style={themed(bothSheets('title_text'), styles.name)}>
          {plainText(name)}
        </Text>
        {image && hasCircle ? (
          <Touchable
            label={label}
            onPress={() => onEnlarge(image)}
            style={themed(bothSheets('image,container_alt'), styles.circle)}
          >
            <Photo uri={image} contentFit="contain" style={themed(bothSheets('image,image'), styles.picture)} />
          </Touchable>
        ) : null}
        {description ? (
          <Text style={themed(bothSheets('description_text'), styles.description)}>{plainText(description)}</Text>
        ) : null}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  window: { height: pictureHeight },
  heading: { paddingHorizontal: 20, paddingTop: 24, paddingBottom: 12, backgroundColor: colours.paper },
  category: {
    marginBottom: 6,
    fontFamily: fonts.semiBold,
    fontSize: textSize.caption,
    letterSpacing: 1,
    color: colours.inkSoft,
  },
  name: type.title,
  circle: { alignSelf: 'center', width: 170, height: 170, marginTop: 16, borderRadius: 85, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  description: { ...type.body, marginTop: 8, color: colours.inkSoft },
});
