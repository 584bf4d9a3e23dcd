import { useRef, useState } from 'react';
import {
  Platform,
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { fonts } from '@/ui/fonts';
import { colours, radius, space, textSize, type } from '@/ui/look';
import { OutlineText } from '@/ui/outline-text';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';
import { Video } from './later-video';

export type CarouselSlide = {
  title?: string;
  body?: string;
  image_url?: string | null;
  video_url?: string | null;
  action_button?: { label: string } | null;
};

type SlideLook = {
  titleStyle?: StyleProp<TextStyle>;
  bodyStyle?: StyleProp<TextStyle>;
  arrowStyle?: StyleProp<TextStyle>;
  buttonStyle?: { container?: StyleProp<ViewStyle>; labelStyle?: StyleProp<TextStyle> };
  outlineColor?: string;
};

export type HomeCarouselProps = SlideLook &
  Omit<ScrollViewProps, 'children'> & {
    data?: CarouselSlide[];
    showPagination?: boolean;
    /** The widths of a slide and of the carousel: the window's unless given. */
    itemWidth?: number;
    sliderWidth?: number;
  };

/** One slide at a time, to be swiped or stepped through. */
export function HomeCarousel({
  data = [],
  showPagination,
  itemWidth,
  sliderWidth,
  titleStyle,
  bodyStyle,
  arrowStyle,
  buttonStyle,
  outlineColor,
  style,
  ...rest
}: HomeCarouselProps) {
  const window = useWindowDimensions();
  const width = itemWidth ?? window.width;
  const scroller = useRef<ScrollView>(null);
  const [current, setCurrent] = useState(0);
  const isSized = StyleSheet.flatten(style)?.height !== undefined;
  const show = (position: number) => scroller.current?.scrollTo({ x: position * width, animated: true });
  const look = { titleStyle, bodyStyle, arrowStyle, buttonStyle, outlineColor: outlineColor || '#000' };

  return (
    <View>
      <ScrollView
        ref={scroller}
        horizontal
        pagingEnabled
        snapToInterval={width}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        {...rest}
        onScroll={({ nativeEvent }) => setCurrent(Math.round(nativeEvent.contentOffset.x / width))}
        style={[{ width: sliderWidth ?? window.width }, !isSized && styles.unsized, style]}
        contentContainerStyle={styles.slides}
      >
        {data.map((slide, position) => (
          <Slide
            key={position}
            slide={slide}
            width={width}
            isCurrent={position === current}
            onPressLeft={position > 0 ? () => show(position - 1) : undefined}
            onPressRight={position < data.length - 1 ? () => show(position + 1) : undefined}
            {...look}
          />
        ))}
      </ScrollView>
      {showPagination && <Dots count={data.length} current={current} />}
    </View>
  );
}

type SlideProps = SlideLook & {
  slide: CarouselSlide;
  width: number;
  isCurrent: boolean;
  onPressLeft?: () => void;
  onPressRight?: () => void;
};

function Slide({ slide, width, isCurrent, onPressLeft, onPressRight, outlineColor, ...look }: SlideProps) {
  const { title, body, image_url, video_url, action_button } = slide;
  const arrow = (text: string, label: string, onPress: (() => void) | undefined) =>
    onPress ? (
      <Touchable label={label} onPress={onPress} hitSlop={10} style={styles.arrow}>
        <OutlineText text={text} style={[styles.arrowText, look.arrowStyle]} outlineColor={outlineColor} />
      </Touchable>
    ) : (
      <View />
    );
  return (
    <View
      aria-hidden={!isCurrent}
      // A browser's Tab would scroll there.
      {...(Platform.OS === 'web' && { inert: !isCurrent })}
      style={[styles.slide, { width }]}
    >
      {video_url && <Video uri={video_url} loop muted contentFit="cover" style={styles.whole} />}
      {image_url && <Picture uri={image_url} style={styles.whole} />}
      <View style={styles.content}>
        <View style={styles.title}>
          <OutlineText text={title} style={[styles.titleText, look.titleStyle]} outlineColor={outlineColor} />
        </View>
        <View style={styles.arrows}>
          {arrow('<', 'Previous', onPressLeft)}
          {arrow('>', 'Next', onPressRight)}
        </View>
        <View style={styles.foot}>
          <View style={styles.body}>
            <OutlineText text={body} style={[styles.bodyText, look.bodyStyle]} outlineColor={outlineColor} />
          </View>
          {action_button && (
            // It has no action of its own: a tap is for what the carousel stands in. At a kiosk that starts an order.
            <View style={[styles.button, look.buttonStyle?.container]}>
              <Text style={[styles.buttonText, look.buttonStyle?.labelStyle]}>{action_button.label}</Text>
            </View>
          )}
        </View>
      </View>
    </View>
  );
}

const Dots = ({ count, current }: { count: number; current: number }) => (
  <View aria-hidden style={styles.dots}>
    {Array.from({ length: count }, (_, position) => (
      <View key={position} style={[styles.dot, position === current && styles.currentDot]} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  slides: { height: '100%' },
  unsized: { minHeight: 240 },
  slide: { height: '100%', overflow: 'hidden' },
  whole: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
  content: { flex: 1, padding: space.medium },
  title: { alignItems: 'center' },
  titleText: { ...type.display, textAlign: 'center', color: colours.paper },
  arrows: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  arrow: { minWidth: 32, minHeight: 32, alignItems: 'center', justifyContent: 'center' },
  arrowText: { ...type.display, color: colours.paper },
  foot: { flexDirection: 'row', alignItems: 'flex-end', gap: space.medium },
  body: { flex: 1 },
  bodyText: { ...type.body, color: colours.paper },
  button: {
    justifyContent: 'center',
    minHeight: 44,
    paddingHorizontal: space.large,
    borderRadius: radius.round,
    backgroundColor: colours.paper,
  },
  buttonText: { fontFamily: fonts.bold, fontSize: textSize.body, color: colours.ink },
  dots: { flexDirection: 'row', justifyContent: 'center', paddingVertical: space.large },
  dot: {
    width: 12,
    height: 12,
    marginHorizontal: space.tiny,
    borderRadius: radius.round,
    borderWidth: 1,
    borderColor: colours.paper,
  },
  currentDot: { backgroundColor: colours.paper },
});
