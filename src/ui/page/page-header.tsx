import { useState } from 'react';
import { Animated, type ScrollViewProps, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ThemeKeyPath } from '@/core/model/theme';
import { configured, themed } from '@/core/theme';
import { Icon, type IconWeight } from '@/ui/icon';
import { colours, isShown, space, touchSize, type } from '@/ui/look';
import { statusBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { BackButton } from './back-button';

/** Points of scrolling over which a header's shadow comes. */
const liftOver = 10;

/** How far a page has scrolled: `scrolling` is spread on what scrolls, and its header gets the whole. */
export function followScroll() {
  const lift = new Animated.Value(0);
  let last = 0;
  const scrolling = {
    scrollEventThrottle: 16,
    onScroll({ nativeEvent }) {
      const now = Math.min(Math.max(nativeEvent.contentOffset.y / liftOver, 0), 1);
      // Each value is a drawing, even the same one.
      if (now !== last) lift.setValue(now);
      last = now;
    },
  } satisfies ScrollViewProps;
  return { scrolling, lift };
}

export const useScroll = () => useState(followScroll)[0];

export type HeaderThemes = Partial<
  Record<'header' | 'title' | 'backHolder' | 'back' | 'backPicture', ThemeKeyPath | ThemeKeyPath[]>
>;

type Props = {
  title: string;
  /** The title in the bar, where that is another. */
  barTitle?: string;
  /** Whose styles are laid over those of all bars: "notifications" adds "notifications,nav_container" and so on. */
  of: string;
  /** The styles of the heading that shows without the bar. */
  themes: HeaderThemes;
  scroll?: ReturnType<typeof followScroll>;
  onBack: () => void;
};

/** The top of a page: a bar with its title and the way back, or a plain heading where the theme hides such bars. */
export function PageHeader({ title, barTitle = title, of, themes, scroll, onBack }: Props) {
  const both = (layer: string) => [`content_modal,${layer}`, `${of},${layer}`];
  const bar = themed<ViewStyle>(both('nav_container'), styles.bar);
  if (!isShown(bar)) return <Heading title={title} themes={themes} onBack={onBack} />;
  return (
    <View style={styles.above}>
      {scroll && <Animated.View style={[styles.shadow, { opacity: scroll.lift }]} />}
      <View style={bar}>
        <Touchable label="Back" onPress={onBack} style={themed(both('nav_back_container'), styles.arrow)}>
          <Icon
            name="angle-left"
            weight={configured<IconWeight>('navigation,icon_type', 'regular')}
            style={themed(both('nav_back_icon'), styles.arrowIcon)}
          />
        </Touchable>
        <Text role="heading" style={themed(both('title_text'), styles.title)}>
          {barTitle}
        </Text>
      </View>
    </View>
  );
}

/** A page's title beside the round way back. Without a title it keeps its room. */
export function Heading({ title, themes, onBack }: Pick<Props, 'themes' | 'onBack'> & { title?: string }) {
  const { header = [], backHolder = [], back = [], backPicture = [] } = themes;
  return (
    <View style={themed(header, styles.heading)}>
      <View style={themed(backHolder, styles.back)}>
        <BackButton onPress={onBack} style={themed(back)} pictureStyle={themed(backPicture)} />
      </View>
      {title ? (
        <Text role="heading" style={themed(themes.title ?? [], styles.title)}>
          {title}
        </Text>
      ) : null}
    </View>
  );
}

const height = 60;

const top: ViewStyle = { minHeight: height + statusBarHeight, paddingTop: statusBarHeight, justifyContent: 'center' };

const styles = StyleSheet.create({
  above: { zIndex: 1 },
  heading: top,
  bar: { ...top, backgroundColor: colours.paper },
  shadow: { ...StyleSheet.absoluteFill, boxShadow: '0 0 8px rgba(0,0,0,0.2)' },
  title: { ...type.heading, marginHorizontal: 64, textAlign: 'center' },
  back: { position: 'absolute', zIndex: 1, top: statusBarHeight + (height - 32) / 2, left: 20 },
  arrow: {
    position: 'absolute',
    zIndex: 1,
    top: statusBarHeight + (height - touchSize) / 2,
    left: space.small,
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
  },
  arrowIcon: { fontSize: 22, color: colours.ink },
});
