import type React from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { announces } from '@/core/navigation/start-prompts';
import { configured, themed, themeImage } from '@/core/theme';
import { RewardBalance } from '@/features/loyalty/reward-balance';
import { CartCountBubble } from '@/features/menu/cart-button/cart-count-bubble';
import { byDevice } from '@/features/menu/menu-screen/heights';
import { Icon } from '@/ui/icon';
import { radius, space } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Picture } from '@/ui/picture';
import { statusBarHeight } from '@/ui/screen-edges';
import { useWindowDimensions } from '@/ui/window';

/** Where the welcome screen has the rewards, from the window's top and right edges. */
export const rewardsPlace = { top: byDevice(52, 27, 7 + statusBarHeight), right: 25 };

/** Its middle lies on that of the cart's button. */
const cartTop = byDevice(48, 23, 3);

type GroundProps = { picture: string; top: number; right: number; share?: number };

/** The screen's background, in its own place, behind a copy in the top right corner. */
function Ground({ picture, top, right, share = 1 }: GroundProps) {
  const { width, height } = useWindowDimensions();
  return (
    <Picture
      source={themeImage(picture)}
      fade={0}
      style={{ position: 'absolute', top: -top, right: -right, width, height: height * share }}
    />
  );
}

/** The menu's own colour lies over its picture. */
const MenuGround = () => <View style={[themed('menu,container', styles.menu), StyleSheet.absoluteFill]} />;

/** `inset` is what the dim layer keeps free at its sides. */
export const RewardsHighlight = ({ inset }: { inset: number }) => (
  <Motion
    movement="fadeIn"
    delay={announces() ? 0 : 300}
    style={[
      themed('container_bg'),
      themed('tutorial,rewards_hub_button,wrapper', styles.pill),
      { marginRight: rewardsPlace.right - inset },
    ]}
  >
    <Ground picture="welcome_background" {...rewardsPlace} share={1.1} />
    <RewardBalance disabled />
  </Motion>
);

export const CartHighlight = ({ inset }: { inset: number }) => (
  <Motion
    movement="fadeIn"
    delay={1000}
    style={[themed('container_bg'), themed('tutorial,cart_button,wrapper', styles.cartPill)]}
  >
    <Ground picture="menu_background" top={cartTop} right={inset} />
    <MenuGround />
    <View style={themed('tutorial,cart_button,container', styles.cart)}>
      <Icon
        name="shopping-cart"
        weight={configured<string>('menu,cart_icon_style', 'light') === 'solid' ? 'solid' : 'light'}
        style={themed('menu,header,cart_button,icon', styles.cartIcon)}
      />
      <Picture
        source={themeImage('cart_icon')}
        contentFit="contain"
        style={themed('menu,header,cart_button,image', styles.cartPicture)}
      />
      <CartCountBubble />
    </View>
  </Motion>
);

type TabsHighlightProps = { top: number; children: React.ReactNode };

export const TabsHighlight = ({ top, children }: TabsHighlightProps) => {
  const { width, height } = useWindowDimensions();
  return (
    <Motion movement="fadeIn" delay={1000} style={[themed('container_bg'), styles.strip, { marginTop: top, width }]}>
      <Picture
        source={themeImage('menu_background')}
        fade={0}
        style={[
          themed('menu,header,main_category_button,image'),
          { position: 'absolute', top: -(top + 25), left: 0, width, height },
        ]}
      />
      <MenuGround />
      {children}
    </Motion>
  );
};

const pill: ViewStyle = {
  alignSelf: 'flex-end',
  alignItems: 'center',
  justifyContent: 'center',
  height: 36,
  marginTop: rewardsPlace.top,
  paddingHorizontal: space.small,
  borderRadius: radius.round,
  overflow: 'hidden',
};

const styles = StyleSheet.create({
  pill,
  cartPill: { ...pill, width: 70, height: 44, marginTop: cartTop, borderRadius: radius.round },
  cart: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  cartIcon: { fontSize: 18, color: '#000000' },
  cartPicture: { display: 'none', width: 20, height: 20 },
  strip: { overflow: 'hidden' },
  menu: { backgroundColor: '#f9f9f9' },
});
