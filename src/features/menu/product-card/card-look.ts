/*
 * Works out the styles of a product card from its state and the theme. For each element, dress
 * starts from a built-in style and lays the theme's styles over it, from the general to the
 * particular. The result is remembered for each state until the theme changes, so whatever else is
 * to affect the look has to become part of CardState.
 */
import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { Id } from '@/core/model/id';
import ThemeMethods from '@/core/theme';
import { untilThemeChanges } from '@/core/theme/remembered';
import { fonts } from '@/ui/fonts';
import { colours, radius, space, textSize, type } from '@/ui/look';

export type CardState = {
  /** The category in whose block the card stands; none in a list of products. */
  category?: Id;
  isFirst?: boolean;
  isLast?: boolean;
  isSoldOut?: boolean;
  /** Not sold for the chosen order type. */
  isUnavailable?: boolean;
  /** Picture and texts side by side, over the whole width. */
  isBYOB?: boolean;
};

/**
 * Becomes part of the picture's own style, so a theme can still set another opacity.
 */
const faded = { opacity: 0.4 };
const badge: ViewStyle = {
  paddingHorizontal: space.small,
  paddingVertical: space.hair,
  borderRadius: radius.small,
  backgroundColor: colours.tint,
};
const badgeText: TextStyle = { fontFamily: fonts.semiBold, fontSize: textSize.caption, color: colours.inkSoft };

/** The styles of a card and of all in it, with the theme's laid over them. */
function dress({ category, isFirst, isLast, isSoldOut, isUnavailable, isBYOB }: CardState) {
  // Both reasons fade the picture and soften title and price. The loader's box and the punch cards
  // take their out-of-stock style from isSoldOut alone.
  const isOut = isSoldOut || isUnavailable;

  /** An element's own style, then the theme's: for every card, for the place of this one, and for its states. */
  const dressed = <Style extends object>(
    own: Style,
    element: string,
    states: (string | false | undefined)[] = [],
    placed = element,
  ): Style => {
    // In category 5 the title is looked up at menu,product,details,title_text_5, in a plain list
    // at menu,product_list,product,details,title_text. The comparison with undefined lets a
    // category with id 0 keep its own style.
    const place = category === undefined ? `product_list,product,${placed}` : `product,${placed}_${category}`;
    // The order decides, as a later style wins for the same key: the first card of category 5 goes
    // through product,container, then product,container_5, then product,container_first_item.
    // States that don't hold add no path.
    const paths = [`product,${element}`, place, ...states.flatMap((state) => (state ? `product,${state}` : []))];
    return StyleSheet.flatten([own, ...paths.flatMap((path) => ThemeMethods.getStyle(`menu,${path}`))]) as Style;
  };
  // A badge has its place's style under details but its general one outside it:
  // product,stock_badge,text and then product,details,stock_badge,text_5.
  const dressedBadge = <Style extends object>(own: Style, element: string) =>
    dressed(own, element, [], `details,${element}`);

  // The element names are keys of the theme, so renaming one drops what a theme has set there. The
  // separator and the availability badge start hidden and appear only when the theme gives them
  // another display.
  return StyleSheet.create({
    card: dressed<ViewStyle>(
      {
        flexGrow: 1,
        flexDirection: isBYOB ? 'row' : 'column',
        borderRadius: radius.large,
        backgroundColor: colours.paper,
        boxShadow: '0 1px 4px rgba(0, 0, 0, 0.07)',
      },
      'container',
      [isFirst && 'container_first_item', isLast && 'container_last_item'],
    ),
    separator: dressed<ViewStyle>({ display: 'none', height: 1, backgroundColor: colours.line }, 'seperator'),
    pictureArea: dressed<ViewStyle>(
      { width: isBYOB ? 140 : '100%', padding: space.medium, paddingBottom: isBYOB ? space.medium : 0 },
      'image,container',
      [isBYOB && 'image,container_byob'],
    ),
    loaderBox: dressed<ViewStyle>({}, 'image,loader,container', [isSoldOut && 'image,container_out_of_stock']),
    loader: dressed<ViewStyle>({}, 'image,loader,icon'),
    picture: dressed<ImageStyle>({ width: '100%', height: 120, ...(isOut && faded) }, 'image,image', [
      isOut && 'image,container_out_of_stock',
      isBYOB && 'image,image_byob',
    ]),
    iconBox: dressed<ViewStyle>(
      { height: 130, alignItems: 'center', justifyContent: 'center', ...(isBYOB && { width: 140 }) },
      'image,icon,container',
    ),
    icon: dressed<TextStyle>({ fontSize: 40, color: colours.inkFaint }, 'image,icon,icon'),
    details: dressed<ViewStyle>(
      { flexGrow: 1, flexShrink: 1, padding: space.medium, paddingTop: space.medium },
      'details,container',
      [isOut && 'details,container_out_of_stock', isBYOB && 'details,container_byob'],
    ),
    title: dressed<TextStyle>({ ...type.strong, color: isOut ? colours.inkSoft : colours.ink }, 'details,title_text'),
    description: dressed<TextStyle>({ ...type.detail, marginTop: space.tiny }, 'details,description_text'),
    price: dressed<TextStyle>({ ...type.strong, color: isOut ? colours.inkSoft : colours.ink }, 'details,cost_text'),
    stockBadge: dressedBadge<ViewStyle>(badge, 'stock_badge,container'),
    stockText: dressedBadge<TextStyle>(badgeText, 'stock_badge,text'),
    availabilityBadge: dressedBadge<ViewStyle>({ ...badge, display: 'none' }, 'availability,container'),
    availabilityText: dressedBadge<TextStyle>(badgeText, 'availability,text'),
    punchCards: dressed<ViewStyle>(
      { position: 'absolute', top: 8, right: 8, flexDirection: 'row', gap: space.tiny },
      'tags,container',
      [isSoldOut && 'tags,container_out_of_stock'],
    ),
    punchCard: dressed<ImageStyle>({ width: 20, height: 20 }, 'tags,image'),
  });
}

export type CardLook = ReturnType<typeof dress>;

/** The same look for all cards in the same state. */
export const cardLook = untilThemeChanges(dress);
