/*
 * Puts a picture behind a scroller and moves it by the scroller's offset. The scrolled content
 * begins with an empty touchable as high as the picture, which leaves the picture in sight and
 * takes the taps that enlarge it. The heading and the children follow and slide over the picture.
 * Without an image both picture and touchable are left out, and the heading comes first.
 */
import { type ReactNode, useRef } from 'react';
import { Animated, StyleSheet, View, type ViewStyle } from 'react-native';
import { plainText } from '@/core/model/character-references';
import { isStyled, themed } from '@/core/theme';
import { DishPhoto } from './dish-photo';
import { fonts } from './fonts';
import { colours, column, isShown, radius, space, textSize, type } from './look';
import { usePictureHeight } from './low-window';
import { Photo } from './photo';
import { isNotchedPhone } from './screen-edges';
import { Sheet } from './sheet';
import { Text } from './text';
import { Touchable } from './touchable';

type Props = {
  /** The sheet's own theme styles, which are laid over the product sheet's. */
  family: 'product_group_modal' | 'deal_modal';
  caption: string | undefined;
  name: string;
  description?: string | null;
  image?: string | null;
  /** The picture goes up more slowly than what scrolls. */
  parallax: boolean;
  /** On a wide window it keeps to a column. */
  narrow?: boolean;
  onEnlarge: (image: string) => void;
  children?: ReactNode;
};

/**
 * Put together once, when the module loads; the notched phone's styles come last.
 */
const scrollerThemes = ['product_modal,scroll_container'];
if (isNotchedPhone) scrollerThemes.push('product_modal,scroll_container_iphonex');

/** What scrolls in a sheet about one thing: its picture, which grows when pulled down, its name, and the rest. */
export function PicturedBody({
  family,
  caption,
  name,
  description,
  image,
  parallax,
  narrow,
  onEnlarge,
  children,
}: Props) {
  const pictureHeight = usePictureHeight();
  // Kept for the life of the component: the scroller's event writes it and the transform reads it,
  // so the picture moves without a new drawing of the body.
  const scrollY = useRef(new Animated.Value(0)).current;
  // Clamped, so that beyond the ends of the range the last value holds.
  const follow = (inputRange: number[], outputRange: number[]) =>
    scrollY.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });
  // Pulled down by 400, the picture moves 100 down and grows to 2.25 times its size. With a height
  // of 300, scrolling up by 150 moves it up by 100 with parallax and by 150 without, which is the
  // pace of the content. The shift stands before the scale, or it would be multiplied by it.
  const transform = [
    { translateY: follow([-800, 0, pictureHeight], [200, 0, parallax ? -200 : -pictureHeight]) },
    { scale: follow([-800, 0], [3.5, 1]) },
  ];
  const paths = (element: string) => [`product_modal,${element}`, `${family},${element}`];
  // The theme comes after the height and may replace it. The touchable therefore reads its height
  // from the flattened frame, not from `pictureHeight`; otherwise the heading would not begin
  // where the picture ends.
  const frame = [{ height: pictureHeight }, themed<ViewStyle>(paths('image,container'), styles.frame)];
  const picture = themed(paths('image,image'), styles.picture);
  // Spread on both touchables, the one over the picture and the circle, so they share label and
  // action. Without an image it is falsy, and neither is drawn.
  const enlarging = image && { label: `Enlarge the picture of ${plainText(name)}`, onPress: () => onEnlarge(image) };
  // A deal may show its picture once more, in a circle below its name; a group does only where the theme styles that.
  const circle = themed<ViewStyle>(paths('image,container_alt'), styles.circle);
  const hasCircle =
    isStyled(...paths('image,container_alt'), ...(family === 'deal_modal' ? paths('image,container') : [])) &&
    isShown(circle);
  // The picture is drawn before the scroller and so lies under it. The outer view clips it, as it
  // grows beyond its frame when pulled.
  return (
    <View style={styles.clipping}>
      {image ? (
        <Animated.View style={[frame, { transform }]}>
          <DishPhoto uri={image} style={picture} spinnerStyle={themed(paths('image,loader,icon'))} />
        </Animated.View>
      ) : null}
      <Sheet.Body
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], { useNativeDriver: false })}
        style={themed(scrollerThemes, styles.scroller)}
        contentContainerStyle={narrow && column}
      >
        {enlarging ? (
          <Touchable {...enlarging} activeOpacity={1} style={{ height: StyleSheet.flatten(frame).height }} />
        ) : null}
        <View style={themed(paths('header_container'), styles.heading)}>
          {caption ? <Text style={themed(paths('category_text'), styles.caption)}>{plainText(caption)}</Text> : null}
          <Text role="heading" style={themed(paths('title_text'), styles.name)}>
            {plainText(name)}
          </Text>
          {enlarging && hasCircle ? (
            <Touchable {...enlarging} style={circle}>
              <Photo uri={image} style={picture} />
            </Touchable>
          ) : null}
          {description ? (
            <Text style={themed(paths('description_text'), styles.description)}>{plainText(description)}</Text>
          ) : null}
        </View>
        {children}
      </Sheet.Body>
    </View>
  );
}

/**
 * The heading needs its own ground, since it passes over the picture.
 */
const styles = StyleSheet.create({
  clipping: { flexShrink: 1, overflow: 'hidden' },
  frame: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    overflow: 'hidden',
    backgroundColor: colours.tint,
  },
  picture: { width: '100%', height: '100%' },
  scroller: { flexShrink: 1 },
  heading: {
    paddingHorizontal: 20,
    paddingTop: space.wide,
    paddingBottom: space.medium,
    backgroundColor: colours.paper,
  },
  caption: {
    marginBottom: space.small,
    fontFamily: fonts.semiBold,
    fontSize: textSize.caption,
    letterSpacing: 1,
    textTransform: 'uppercase',
    color: colours.inkSoft,
  },
  name: type.title,
  circle: {
    alignSelf: 'center',
    width: 170,
    height: 170,
    marginTop: space.large,
    borderRadius: radius.round,
    overflow: 'hidden',
  },
  description: { ...type.body, marginTop: space.small, color: colours.inkSoft },
});
