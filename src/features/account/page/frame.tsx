import { type ReactNode, useState } from 'react';
import { Animated, StyleSheet, View, type ViewStyle } from 'react-native';
import type { SignedInCustomer } from '@/core/model/customer';
import { isExactlyTrue, themed } from '@/core/theme';
import { Busy } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { colours, radius, unscrolled } from '@/ui/look';
import { useNativeDriver } from '@/ui/motion/native-driver';
import { AccountGround } from '@/ui/page';
import { isNotchedPhone } from '@/ui/screen-edges';
import { useHeightOutOfReach } from '@/ui/seated-reach';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';
import { byStatus } from './by-status';
import { corner, hidesArrow } from './header';

type Props = { user: SignedInCustomer; leave?: () => void; busy: boolean; header: ReactNode; children: ReactNode };

/** The page's layers: the brand's picture, the plain ground of the menu, what scrolls, and the close button. */
export function Frame({ user, leave, busy, header, children }: Props) {
  const { height } = useWindowDimensions();
  const [headerHeight, setHeaderHeight] = useState(0);
  const [{ onScroll, translateY }] = useState(followOffset);
  // In a low window it would lie behind the header's white texts.
  const groundTop = Math.max(height * (user ? 2 / 3 : 1 / 2), headerHeight + radius.sheet);
  // A drawer always has a way out.
  const hasCross = !isExactlyTrue('menu,show_tab_menu') || hidesArrow();
  return (
    <View style={[{ marginTop: useHeightOutOfReach() }, themed('account_modal,container', styles.page)]}>
      <AccountGround style={themed(byStatus('background,container', user))} />
      <Animated.View
        style={[
          { top: groundTop, height },
          themed('account_modal,background,overall_container', styles.ground),
          { transform: [{ translateY }] },
        ]}
      />
      <Animated.ScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        scrollEventThrottle={16}
        onScroll={onScroll}
        style={styles.scroller}
        contentContainerStyle={styles.content}
      >
        <View onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}>{header}</View>
        {children}
      </Animated.ScrollView>
      {leave && hasCross && (
        <Touchable
          label="Close"
          onPress={leave}
          hitSlop={crossReach}
          style={themed(byStatus('back_button_alt,container', user), styles.cross)}
        >
          <Icon name="times" style={themed(byStatus('back_button_alt,icon', user), styles.crossIcon)} />
        </Touchable>
      )}
      {busy && <Busy />}
    </View>
  );
}

function followOffset() {
  const y = new Animated.Value(0);
  return {
    onScroll: Animated.event([{ nativeEvent: { contentOffset: { y } } }], { useNativeDriver }),
    translateY: y.interpolate({ inputRange: [-1000, 1000], outputRange: [1000, -1000], extrapolate: 'clamp' }),
  };
}

const crossReach = 40;
const corners = isNotchedPhone ? 40 : 0;

const styles = StyleSheet.create({
  page: {
    flex: 1,
    overflow: 'hidden',
    borderTopLeftRadius: corners,
    borderTopRightRadius: corners,
    ...unscrolled,
  },
  ground: { position: 'absolute', left: 0, right: 0, backgroundColor: colours.paper },
  // In a browser a sideways drag is the drawer's.
  scroller: { touchAction: 'pan-y' } as ViewStyle,
  content: { flexGrow: 1 },
  cross: { ...corner, backgroundColor: colours.paper, boxShadow: '0 1px 6px rgba(0,0,0,0.2)' },
  crossIcon: { fontSize: 18, color: colours.ink },
});
