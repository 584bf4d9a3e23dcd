import { StyleSheet } from 'react-native';
import { themed, themeImage } from '@/core/theme';
import { Empty } from '@/ui/form';
import { colours, touchSize, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { ClassicTitle } from './classic-top';

const look = (block: string) => themed(`checkout,empty_cart,${block}`);

export const EmptyCart = ({ classic, onViewMenu }: { classic: boolean; onViewMenu: () => void }) => (
  <>
    {classic && <ClassicTitle>Your Order</ClassicTitle>}
    <Empty
      pulsing
      icon="shopping-cart"
      badge="0"
      picture={themeImage('empty_cart_image')}
      title="Your cart is empty"
      text="Not to worry, we have plenty of great options to choose from!"
      style={look('container')}
      styles={{
        iconBox: look('icon_container'),
        picture: look('image'),
        title: look('title_text'),
        text: look('body_text'),
      }}
    >
      <Touchable onPress={onViewMenu} style={styles.link}>
        <Text style={themed('checkout,view_menu_text', styles.linkText)}>View menu</Text>
      </Touchable>
    </Empty>
  </>
);

const styles = StyleSheet.create({
  link: { minHeight: touchSize, alignItems: 'center', justifyContent: 'center' },
  linkText: { ...type.strong, color: colours.ink },
});
