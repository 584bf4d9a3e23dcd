import type { ReactNode } from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';
import { configured, themed, themeImage } from '@/core/theme';
import { ClearOfKeyboard } from '@/platform/keyboard';
import { Icon, type IconWeight } from '@/ui/icon';
import { colours, column, radius, space, touchSize, type } from '@/ui/look';
import { useScroll } from '@/ui/page';
import { Picture } from '@/ui/picture';
import { homeBarHeight, statusBarHeight } from '@/ui/screen-edges';
import { useHeightOutOfReach } from '@/ui/seated-reach';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

function Pattern({ style }: { style: object }) {
  const source = themeImage('checkout_background');
  return source && <Picture source={source} style={style} />;
}

const HeaderBar = ({ lift, onBack }: { lift: Animated.Value; onBack?: () => void }) => (
  <View style={styles.header}>
    <Animated.View style={[themed('checkout,alt_header,container', styles.shadow), { opacity: lift }]} />
    <View style={themed('checkout,alt_header_top,container', styles.bar)}>
      <Pattern style={styles.barPattern} />
      {onBack ? (
        <Touchable label="Back" onPress={onBack} style={themed('checkout,alt_header_top,back_button', styles.arrow)}>
          <Icon
            name="arrow-left"
            weight={configured<IconWeight>('navigation,icon_type', 'regular')}
            style={themed('checkout,alt_header_top,icon', styles.arrowIcon)}
          />
        </Touchable>
      ) : (
        <View style={styles.arrow} />
      )}
      <Text role="heading" style={themed('checkout,alt_header_top,title_text', styles.title)}>
        Order Summary
      </Text>
    </View>
  </View>
);

/** `inFoot`: beside the main button, and as high. */
export const RoundBack = ({ onBack, inFoot = false }: { onBack: () => void; inFoot?: boolean }) => (
  <Touchable
    label="Back"
    onPress={onBack}
    style={[themed('product_modal,close_button,container', styles.round), inFoot ? styles.besideButton : styles.corner]}
  >
    <Icon name="arrow-left" style={themed('product_modal,close_button,icon', styles.roundIcon)} />
  </Touchable>
);

type Props = {
  classic: boolean;
  scrolls: boolean;
  /** None where the foot has the way back. */
  onBack?: () => void;
  /** Stays in reach below what scrolls. */
  foot: ReactNode;
  children: ReactNode;
};

/** Points that the title and the notes take above the first dish. At a kiosk they may lie out of reach. */
const headRoom = 320;

/** What stands round the order: its ground, the way back and the foot. */
export function Frame({ classic, scrolls, onBack, foot, children }: Props) {
  const { scrolling, lift } = useScroll();
  const marginTop = Math.max(0, useHeightOutOfReach() - headRoom);
  return (
    <ClearOfKeyboard style={themed('checkout,container', styles.screen)}>
      <Pattern style={themed('checkout,background_image', styles.pattern)} />
      {classic ? onBack && <RoundBack onBack={onBack} /> : <HeaderBar lift={lift} onBack={onBack} />}
      <ScrollView
        scrollEnabled={scrolls}
        keyboardShouldPersistTaps="always"
        showsVerticalScrollIndicator={false}
        {...scrolling}
        contentContainerStyle={styles.scrolled}
      >
        <View
          style={
            classic
              ? [{ marginTop }, themed('checkout,scroll_container', styles.panel)]
              : themed('checkout,alt_scroll_container', styles.page)
          }
        >
          {children}
        </View>
      </ScrollView>
      {foot && (
        <View style={themed(['checkout,button,container', 'product_modal,button,container'], styles.foot)}>{foot}</View>
      )}
    </ClearOfKeyboard>
  );
}

const page = { ...column, flexGrow: 1, padding: space.large };

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colours.paper },
  pattern: { position: 'absolute', top: 0, left: 0, width: '100%', height: '50%', opacity: 0.1 },
  header: { zIndex: 1 },
  shadow: { ...StyleSheet.absoluteFill, boxShadow: '0 2px 8px rgba(0,0,0,0.2)' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: space.small,
    paddingTop: statusBarHeight + space.small,
    backgroundColor: colours.ink,
  },
  barPattern: { ...StyleSheet.absoluteFill, opacity: 0.1 },
  arrow: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  arrowIcon: { fontSize: 22, color: colours.paper },
  title: { ...type.heading, flex: 1, marginRight: touchSize, textAlign: 'center', color: colours.paper },
  round: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  corner: { position: 'relative', top: 0, left: 0, margin: space.medium, marginTop: statusBarHeight + space.medium },
  besideButton: {
    position: 'relative',
    top: 0,
    left: 0,
    width: 72,
    height: 72,
    borderRadius: radius.round,
    marginLeft: space.large,
  },
  roundIcon: { fontSize: 20, color: colours.ink },
  scrolled: { flexGrow: 1 },
  page,
  panel: {
    ...page,
    borderTopLeftRadius: radius.sheet,
    borderTopRightRadius: radius.sheet,
    backgroundColor: colours.paper,
  },
  foot: {
    paddingTop: space.medium,
    paddingBottom: space.medium + homeBarHeight,
    borderTopWidth: 1,
    borderTopColor: colours.line,
  },
});
