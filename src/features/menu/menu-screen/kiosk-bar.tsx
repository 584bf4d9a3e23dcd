import { Animated, StyleSheet, View } from 'react-native';
import { getItemsTotal } from '@/core/cart/cart-total';
import type { AppState } from '@/core/state/app-state';
import { themed, themeImage } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { Button } from '@/ui/button';
import { fonts } from '@/ui/fonts';
import { Icon } from '@/ui/icon';
import { colours, space } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

const connector = connect((state: AppState) => ({
  cart: state.orderItems,
  siteId: state.selectedStore,
}));

type KioskBarProps = ConnectedProps<typeof connector> & {
  /** Runs from 0 to 1 while an added product flies here. */
  flight: Animated.Value;
  onPress: () => void;
};

/** The kiosk's cart and its way to checkout, along the foot of the menu. It bumps when a product lands in it. */
export const KioskBar = connector(({ cart, siteId, flight, onPress }: KioskBarProps) => {
  const isEmpty = cart.length === 0;
  const scale = flight.interpolate({ inputRange: [0, 0.8, 0.9, 1], outputRange: [1, 1, 1.05, 1] });
  const picture = themeImage('cart-icon');
  return (
    <Animated.View style={[themed('product_modal,button,container', styles.bar), { transform: [{ scale }] }]}>
      <Touchable onPress={onPress} disabled={isEmpty} style={[styles.half, styles.cart]}>
        {isEmpty ? (
          <View style={styles.empty}>
            {picture ? (
              <Picture source={picture} contentFit="contain" style={styles.picture} />
            ) : (
              <Icon name="shopping-cart" size={30} />
            )}
            <Text style={themed('menu,header,cart_button,text', styles.text)}>Empty</Text>
          </View>
        ) : (
          <>
            <Text style={themed('menu,header,cart_button,text', styles.text)}>
              {`${cart.length} item${cart.length > 1 ? 's' : ''}`}
            </Text>
            <Text style={themed('checkout,totals_section,cost_text', styles.total)}>
              {priceText(getItemsTotal(cart, siteId))}
            </Text>
          </>
        )}
      </Touchable>
      <View style={styles.half}>
        <Button parent="product_modal" title="CHECKOUT" disabled={isEmpty} onPress={onPress} />
      </View>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    minHeight: 75,
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: space.medium,
    backgroundColor: colours.paper,
    boxShadow: '0 -2px 12px rgba(0,0,0,0.08)',
  },
  half: { flex: 1, justifyContent: 'center', minHeight: 50 },
  cart: { paddingLeft: space.wide },
  empty: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  picture: { width: 42, height: 42 },
  text: { fontSize: 20, lineHeight: 26 },
  total: { fontFamily: fonts.bold, fontSize: 20, lineHeight: 26 },
});
