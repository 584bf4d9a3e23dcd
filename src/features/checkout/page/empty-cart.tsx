import { StyleSheet, View } from 'react-native';
import { themed, themeImage } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, radius, space, touchSize, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { ClassicTitle } from './classic-top';

const look = <Style extends object>(block: string, own?: Style) => themed(`checkout,empty_cart,${block}`, own);

const Badge = () => (
  <View aria-hidden style={look('icon_container', styles.badge)}>
    <Motion movement="ripple" duration={1500} loop alternate style={styles.ring} />
    <Motion movement="breathe" duration={1500} loop alternate style={styles.ring} />
    <Icon name="shopping-cart" style={look('icon', styles.cart)} />
    <Text style={styles.zero}>0</Text>
  </View>
);

export function EmptyCart({ classic, onViewMenu }: { classic: boolean; onViewMenu: () => void }) {
  const source = themeImage('empty_cart_image');
  return (
    <>
      {classic && <ClassicTitle>Your Order</ClassicTitle>}
      <View style={look('container', styles.block)}>
        <Badge />
        {source && <Picture source={source} contentFit="contain" style={look('image', styles.picture)} />}
        <Text role="heading" style={look('title_text', styles.title)}>
          Your cart is empty
        </Text>
        <Text style={look('body_text', styles.text)}>
          Not to worry, we have plenty of great options to choose from!
        </Text>
        <Touchable onPress={onViewMenu} style={styles.link}>
          <Text style={themed('checkout,view_menu_text', styles.linkText)}>View menu</Text>
        </Touchable>
      </View>
    </>
  );
}

const size = 160;

const styles = StyleSheet.create({
  block: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.medium, paddingBottom: space.huge * 2 },
  badge: { width: size, height: size, alignItems: 'center', justifyContent: 'center' },
  ring: { ...StyleSheet.absoluteFill, borderRadius: radius.round, backgroundColor: colours.ink },
  cart: { fontSize: 44, color: colours.ink },
  zero: {
    ...type.label,
    position: 'absolute',
    top: size * 0.3,
    right: size * 0.3,
    width: type.label.lineHeight,
    overflow: 'hidden',
    borderRadius: radius.medium,
    textAlign: 'center',
    color: colours.paper,
    backgroundColor: colours.brand,
  },
  picture: { width: size, height: size * 0.75 },
  title: { ...type.title, textAlign: 'center' },
  text: { ...type.body, textAlign: 'center', color: colours.inkSoft },
  link: { minHeight: touchSize, justifyContent: 'center', paddingHorizontal: space.large },
  linkText: { ...type.strong, color: colours.brand },
});
