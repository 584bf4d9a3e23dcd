/*
 * Draws the round cart button that floats over the menu, with an icon, an optional text and
 * picture from the theme, and the count bubble. The number of items comes from the store through
 * the same selector module as the bubble, and here it goes into the spoken label.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import ThemeMethods, { themed, themeImage } from '@/core/theme';
import { byDevice } from '@/features/menu/menu-screen/heights';
import { Icon, type IconWeight } from '@/ui/icon';
import { colours, radius } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { CartCountBubble, countItems } from './cart-count-bubble';

/** The way to checkout, over the menu's top right corner. */
export function CartButton({ onPress }: { onPress: () => void }) {
  const count = useSelector(countItems);
  // The circle has room for a text only where the brand made some.
  const label = ThemeMethods.getStyle('menu,header,cart_button,text');
  const picture = themeImage('cart_icon');
  // Just "solid" and "light" are passed on; for another setting the icon gets no weight and falls
  // back on its own default.
  const weight = ThemeMethods.getConfig('menu,cart_icon_style');
  // The label reads "1 item" for one, but "0 items" and "2 items" otherwise.
  return (
    <Touchable
      label={`View cart, ${count} ${count === 1 ? 'item' : 'items'}`}
      onPress={onPress}
      hitSlop={10}
      style={themed('menu,header,cart_button,container', styles.button)}
    >
      {label.length > 0 && <Text style={label}>View Cart</Text>}
      <Icon
        name="shopping-cart"
        weight={weight === 'solid' || weight === 'light' ? (weight satisfies IconWeight) : undefined}
        style={themed('menu,header,cart_button,icon', styles.icon)}
      />
      {picture && (
        <Picture
          source={picture}
          contentFit="contain"
          style={themed('menu,header,cart_button,image', styles.picture)}
        />
      )}
      <CartCountBubble />
    </Touchable>
  );
}

/**
 * The picture is hidden by default, so naming one in the theme doesn't by itself put it beside the
 * icon.
 */
const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    zIndex: 1,
    top: byDevice(50, 25, 5),
    right: 25,
    width: 40,
    height: 40,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.paper,
    boxShadow: '0 2px 6px rgba(0, 0, 0, 0.15)',
  },
  icon: { fontSize: 18, color: '#000000' },
  picture: { display: 'none', width: 20, height: 20 },
});
