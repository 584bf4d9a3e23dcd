import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { Id } from '@/core/model/id';
import ThemeMethods from '@/core/theme';
import { untilThemeChanges } from '@/core/theme/remembered';
import { fonts } from '@/ui/fonts';
import { colours, radius, space, textSize, type } from '@/ui/look';
import { slices } from './slices';

const more: TextStyle = { fontFamily: fonts.semiBold, fontSize: textSize.detail, color: colours.ink };

/** The styles of a category's block, with the theme's laid over them: for every block, then for this one. */
function dress(category: Id) {
  const dressed = <Style extends object>(own: Style, element: string): Style => {
    const path = `menu,category,${element}`;
    const styles = [path, `${path}_${category}`].flatMap((each) => ThemeMethods.getStyle(each));
    return StyleSheet.flatten([own, ...styles]) as Style;
  };

  const styles = StyleSheet.create({
    pictureArea: dressed<ViewStyle>(
      { height: 100, marginHorizontal: 15, marginBottom: space.large, borderRadius: radius.large, overflow: 'hidden' },
      'image,container',
    ),
    picture: dressed<ImageStyle>({ width: '100%', height: '100%' }, 'image,image'),
    loaderBox: dressed<ViewStyle>({ backgroundColor: colours.tint }, 'image,loader,container'),
    loader: dressed<ViewStyle>({}, 'image,loader,icon'),

    header: dressed<ViewStyle>(
      {
        flexDirection: 'row',
        alignItems: 'center',
        gap: space.medium,
        marginHorizontal: 15,
        marginBottom: space.large,
      },
      'header,container',
    ),
    title: dressed<TextStyle>(type.title, 'header,title_text'),
    description: dressed<TextStyle>({ ...type.detail, marginTop: space.tiny }, 'header,description_text'),
    viewAll: dressed<ViewStyle>(
      { flexDirection: 'row', alignItems: 'center', gap: space.small, minHeight: 44 },
      'header,view_all,container',
    ),
    viewAllText: dressed<TextStyle>(more, 'header,view_all,text'),
    viewAllIcon: dressed<TextStyle>({ fontSize: 16, color: colours.ink }, 'header,view_all,icon'),

    restriction: dressed<ViewStyle>(
      {
        flexDirection: 'row',
        alignItems: 'center',
        alignSelf: 'flex-start',
        gap: space.small,
        marginHorizontal: 15,
        marginBottom: space.large,
        paddingHorizontal: space.medium,
        paddingVertical: space.small,
        borderRadius: radius.medium,
        backgroundColor: colours.tint,
      },
      'header,restriction,container',
    ),
    restrictionIcon: dressed<TextStyle>({ fontSize: 15, color: colours.ink }, 'header,restriction,icon'),
    restrictionText: dressed<TextStyle>(
      { ...type.detail, flexShrink: 1, color: colours.ink },
      'header,restriction,text',
    ),

    footer: dressed<ViewStyle>(
      {
        display: 'none',
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'center',
        gap: space.small,
        minHeight: 44,
      },
      'product_list,view_all,container',
    ),
    footerText: dressed<TextStyle>(more, 'product_list,view_all,text'),
    footerIcon: dressed<TextStyle>({ fontSize: 16, color: colours.ink }, 'product_list,view_all,icon'),
  });
  return {
    ...styles,
    block: slices(dressed<ViewStyle>({ paddingTop: space.wide }, 'container')),
    list: slices(dressed<ViewStyle>({}, 'product_list,container')),
  };
}

export const blockLook = untilThemeChanges(dress);
