/*
 * Offers a reward's product for an online order, for the counter or for both, depending on which
 * callbacks the caller hands in. Each button takes its asset, icon and colours from one table by
 * its name, and the same name goes into its theme paths, so a theme can restyle the two apart. The
 * theme's container and text styles come last in their arrays and so win over the built-in ones.
 */
import { StyleSheet, View } from 'react-native';
import { configured, themed, themeImage } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, column, radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type Props = { addToOrder?: () => void; redeemInStore?: () => void };

/** The ways to have a reward's product; one that isn't given isn't offered. */
export const ProductActions = ({ addToOrder, redeemInStore }: Props) => (
  <View style={themed('rewards_modal,button_container', styles.panel)}>
    {addToOrder && <Action name="add_button" title="Add to online order" pressed="#EDE4D7" onPress={addToOrder} />}
    {redeemInStore && (
      <Action
        name="redeem_button"
        title="Redeem in-store"
        pressed={configured('buttons,secondary_button,underlay_color', '#87101B')}
        onPress={redeemInStore}
      />
    )}
  </View>
);

/**
 * The keys double as a part of the theme path, so renaming one also changes which theme settings
 * reach its button. `color` paints both the title and the built-in icon.
 */
const looks = {
  add_button: { asset: 'forward_button', icon: 'arrow-right', ground: 'transparent', color: colours.ink },
  redeem_button: { asset: 'welcome_up_arrow', icon: 'arrow-up', ground: '#000000', color: colours.paper },
};

type ActionProps = { name: keyof typeof looks; title: string; pressed: string; onPress: () => void };

function Action({ name, title, pressed, onPress }: ActionProps) {
  const { asset, icon, ground, color } = looks[name];
  // Where the theme has no image for the asset, the built-in icon is drawn instead, under the same
  // theme path.
  const picture = themeImage(asset);
  return (
    <Touchable
      onPress={onPress}
      activeOpacity={1}
      pressedStyle={{ backgroundColor: pressed }}
      style={[styles.button, { backgroundColor: ground }, themed(`rewards_modal,${name},container`)]}
    >
      <Text style={[styles.title, { color }, themed(`rewards_modal,${name},text`)]}>{title}</Text>
      {picture ? (
        <Picture source={picture} contentFit="contain" style={themed(`rewards_modal,${name},icon`, styles.picture)} />
      ) : (
        <Icon name={icon} size={20} color={color} style={themed(`rewards_modal,${name},icon`)} />
      )}
    </Touchable>
  );
}

/**
 * The panel's side and foot padding match those of the slide's `foot`, so a change here belongs
 * there too.
 */
const styles = StyleSheet.create({
  panel: { ...column, gap: space.medium, paddingHorizontal: 25, paddingBottom: isNotchedPhone ? 40 : 20 },
  button: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: space.wide,
    borderWidth: 1.5,
    borderColor: colours.ink,
    borderRadius: radius.round,
  },
  title: { ...type.label, textTransform: 'uppercase' },
  picture: { width: 24, height: 24 },
});
