import { StyleSheet, View } from 'react-native';
import { inKiosk } from '@/core/state/in-kiosk';
import { isExactlyTrue, themed } from '@/core/theme';
import { buttonRoom, colours, column, space, touchSize, type } from '@/ui/look';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** Milliseconds for the button to show that it works, before the cart's readers all draw again. */
export const busyTime = 50;

/** What the bar covers of a sheet's foot. */
export const barHeight = () => (inKiosk() ? 100 : 80) + (isNotchedPhone ? 20 : 0);

/** On a wide window a sheet keeps to a column, unless its tiles are laid out for the whole width. */
export const sheetColumn = () => !inKiosk() && !isExactlyTrue('product,modifier_auto_width') && column;

/** Holds a sheet's main button in reach, over the end of what scrolls. */
export const ButtonBar = ({ children }: { children: React.ReactNode }) => (
  <View style={themed('product_modal,button,container', styles.bar)}>
    <View style={[styles.content, sheetColumn()]}>{children}</View>
  </View>
);

/** The red link below a main button: it takes out, or declines. */
export const FootLink = ({ title, busy, onPress }: { title: string; busy?: boolean; onPress: () => void }) => (
  <Touchable
    label={title}
    disabled={busy}
    onPress={onPress}
    style={themed('product_modal,button,remove_container', styles.link)}
  >
    {busy ? (
      <Spinner size={22} color={colours.error} />
    ) : (
      <Text style={themed('product_modal,button,remove_text', styles.linkText)}>{title}</Text>
    )}
  </Touchable>
);

const styles = StyleSheet.create({
  bar: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingBottom: space.large + (isNotchedPhone ? 20 : 0) },
  content: { width: '100%', ...buttonRoom },
  link: { minHeight: touchSize, alignSelf: 'center', justifyContent: 'center', paddingHorizontal: space.wide },
  linkText: { ...type.label, color: colours.error },
});
