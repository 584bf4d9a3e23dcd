import { type ReactNode, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { themed, themeImage } from '@/core/theme';
import { LevelBackdrop, LevelCloseButton, useLevel } from '@/features/loyalty/level-look';
import { Icon } from '@/ui/icon';
import { colours, radius, space, touchSize, type } from '@/ui/look';
import { useLowWindow } from '@/ui/low-window';
import { Motion } from '@/ui/motion';
import { useNativeDriver } from '@/ui/motion/native-driver';
import { Picture } from '@/ui/picture';
import { homeBarHeight, statusBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type HeaderProps = { title: string; onLeave: () => void; onCall?: () => void };

type Props = HeaderProps & {
  isComplete: boolean;
  /** The content is a map that fills the screen: it scrolls only where it doesn't fit, and never bounces. */
  isMap: boolean;
  children: ReactNode;
};

const barHeight = 56;

/** The brand's picture, a heading on it, and below that a panel with what there is to tell. */
export function StatusPage({ isComplete, isMap, children, ...header }: Props) {
  const [scrollY] = useState(() => new Animated.Value(0));
  const [onScroll] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], { useNativeDriver }),
  );
  const [headerHeight, setHeaderHeight] = useState(statusBarHeight + barHeight);
  const along = (inputRange: number[], outputRange: number[]) =>
    scrollY.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });
  const isLow = useLowWindow();
  const top = isComplete ? null : themeImage('track_your_background');
  return (
    <View style={styles.page}>
      <LevelBackdrop picture={themeImage('alt_welcome_background') ?? themeImage('welcome_background')} />
      {top && <Picture source={top} contentFit="contain" style={[styles.top, { top: headerHeight }]} />}
      {/* Pulled up beyond its end, the panel shows no gap. In a low window, a complete order's heading lies there. */}
      {!(isComplete && isLow) && (
        <Animated.View style={[styles.foot, { transform: [{ translateY: along([-1000, 0], [1000, 0]) }] }]} />
      )}
      <Animated.View
        onLayout={({ nativeEvent }) => setHeaderHeight(Math.max(nativeEvent.layout.height, statusBarHeight))}
        style={themed('order_status,nav_container', styles.header)}
      >
        <Animated.View style={[styles.shadow, { opacity: along([0, 10], [0, 1]) }]} />
        <Header {...header} />
      </Animated.View>
      <LevelCloseButton onPress={header.onLeave} style={styles.close} />
      <View style={[{ marginTop: headerHeight }, themed('order_status,scroll_container', styles.page)]}>
        <Animated.ScrollView
          // A completed order gets a new scroll view, so that it is shown from the top.
          key={String(isComplete)}
          alwaysBounceVertical={!isMap}
          onScroll={onScroll}
          scrollEventThrottle={16}
          contentContainerStyle={themed(
            ['order_status,scroll_container', 'order_status,scroll_order_container'],
            styles.content,
          )}
        >
          {isComplete ? <CompleteHeading /> : <Heading isPicture={top !== null} />}
          {isComplete ? (
            <Motion movement="fadeInUp" duration={500} style={themed('order_status,rewards,container', styles.panel)}>
              {children}
            </Motion>
          ) : (
            <View style={styles.panel}>{children}</View>
          )}
        </Animated.ScrollView>
      </View>
    </View>
  );
}

const both = (part: string) => [`content_modal,${part}`, `order_status,${part}`];

const Header = ({ title, onLeave, onCall }: HeaderProps) => (
  <>
    <Text role="heading" numberOfLines={1} style={themed(both('title_text'), styles.title)}>
      {title}
    </Text>
    <Touchable label="Back" onPress={onLeave} style={themed(both('nav_back_container'), styles.back)}>
      <Icon name="angle-left" size={22} color={colours.ink} style={themed(both('nav_back_icon'))} />
    </Touchable>
    {onCall && (
      <Touchable onPress={onCall} style={themed(both('nav_action_button'), styles.call)}>
        <Text style={themed('content_modal,nav_action_text', type.strong)}>Call</Text>
      </Touchable>
    )}
  </>
);

/** Empty where the brand's picture holds the heading. */
function Heading({ isPicture }: { isPicture: boolean }) {
  const { withLevel } = useLevel();
  return (
    <View style={isPicture ? styles.besidePicture : styles.heading}>
      <Text style={themed(withLevel('status_levels,header,text'), styles.headline)}>
        {isPicture ? '' : 'Track your order'}
      </Text>
    </View>
  );
}

function CompleteHeading() {
  const { atLevel, withLevel } = useLevel();
  const picture = themeImage(atLevel('order_complete')[0] ?? '') ?? themeImage('order_complete');
  const text = 'status_levels,header,text';
  return (
    <Motion movement="fadeInUp" style={styles.heading}>
      {picture && (
        <Motion movement="pulse" delay={300}>
          <Picture source={picture} contentFit="contain" style={styles.seal} />
        </Motion>
      )}
      <Text role="alert" style={themed([...withLevel(text), 'order_status,title,text'], styles.headline)}>
        Order complete!
      </Text>
      <Text style={themed(['status_levels,header,description', ...atLevel(text)], styles.thanks)}>
        Thanks for your order.
      </Text>
    </Motion>
  );
}

const pictureHeight = 140;
const corner = {
  position: 'absolute',
  bottom: (barHeight - touchSize) / 2,
  height: touchSize,
  justifyContent: 'center',
} as const;

const styles = StyleSheet.create({
  page: { flex: 1 },
  top: { position: 'absolute', width: '100%', height: pictureHeight },
  foot: { position: 'absolute', bottom: 0, width: '100%', height: '33%', backgroundColor: colours.ground },
  header: {
    position: 'absolute',
    zIndex: 1,
    width: '100%',
    minHeight: statusBarHeight + barHeight,
    paddingTop: statusBarHeight,
    justifyContent: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colours.line,
    backgroundColor: colours.paper,
  },
  shadow: { ...StyleSheet.absoluteFill, boxShadow: '0 2px 6px rgba(0,0,0,0.2)' },
  title: { ...type.heading, marginHorizontal: 80, textAlign: 'center' },
  back: { ...corner, left: space.small + space.hair, width: touchSize, alignItems: 'center' },
  call: { ...corner, right: 0, paddingHorizontal: space.large },
  // It lies over the back arrow: a theme hides one of the two.
  close: { zIndex: 1, top: statusBarHeight + space.medium, left: space.large },
  content: { flexGrow: 1 },
  heading: { alignItems: 'center', padding: space.wide },
  besidePicture: { height: pictureHeight },
  headline: { ...type.display, textAlign: 'center', color: colours.paper },
  thanks: { ...type.body, textAlign: 'center', color: colours.paper },
  seal: { width: 120, height: 120 },
  panel: {
    flexGrow: 1,
    gap: space.large,
    paddingTop: space.large,
    paddingBottom: 20 + homeBarHeight,
    borderTopLeftRadius: radius.sheet,
    borderTopRightRadius: radius.sheet,
    backgroundColor: colours.ground,
  },
});
