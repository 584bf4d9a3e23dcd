import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ThemeKeyPath } from '@/core/model/theme';
import { isStyled, themed } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours } from '@/ui/look';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Touchable } from '@/ui/touchable';

type ModalCloseButtonProps = {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  /** The theme's style of the circle. */
  circle?: ThemeKeyPath;
  /** The theme's style of the cross. */
  iconTheme?: ThemeKeyPath;
  /** Its usual place, beneath the theme's. */
  top?: number;
};

/** The round cross at the top left of a sheet. */
export const ModalCloseButton = ({
  onPress,
  style,
  circle = 'product_modal,close_button,image,container',
  iconTheme,
  top = isNotchedPhone ? 45 : 35,
}: ModalCloseButtonProps) => (
  <View style={[{ top }, themed('product_modal,close_button,container', styles.place), style]}>
    <Touchable
      onPress={onPress}
      label="Close"
      hitSlop={20}
      // A theme that colours the cross chose it for the sheet's own ground.
      style={[!(iconTheme && isStyled(iconTheme)) && styles.ground, themed(circle, styles.circle)]}
    >
      <Icon name="times" weight="light" size={18} color={colours.ink} style={themed(iconTheme ?? [])} />
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 25,
    width: 32,
    height: 32,
    // A theme may enlarge it alone.
    alignItems: 'center',
    justifyContent: 'center',
  },
  circle: {
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: 'rgba(0,0,0,0.1)',
    alignItems: 'center',
    justifyContent: 'center',
  },
  // What scrolls goes on beneath it.
  ground: { backgroundColor: colours.paper },
});
