import { Dimensions, Platform, StyleSheet, type ViewStyle } from 'react-native';
import { inKiosk } from '@/core/state/in-kiosk';
import { configured, isExactlyTrue, isStyled, isTruthy, themed, themeImage } from '@/core/theme';
import { isShown } from '@/ui/look';
import { isNotchedPhone, statusBarHeight } from '@/ui/screen-edges';

/** What a measure is on an iPhone with a notch, on other iPhones and iPads, and elsewhere. */
export const byDevice = (notched: number, plain: number, other: number) => {
  if (isNotchedPhone) return notched;
  return Platform.OS === 'ios' ? plain : other;
};

/**
 * What lies above the header, in a sheet and where the menu fills the screen. On iPhones the header's own height has
 * room for it.
 */
export const roomAbove = (isSheet: boolean) => byDevice(0, 0, isSheet ? 10 : Math.max(statusBarHeight, 8));

/** In a zoomed window the order's line has no room between the round buttons, and stands so much lower. */
export const statusDrop = () => (Dimensions.get('window').width < 300 ? 52 : 0);

/** A theme may hide the account's button, or move it to the menu's foot, within reach of everybody at a kiosk. */
function hasAccountButton() {
  const style = StyleSheet.flatten(themed<ViewStyle>('menu,header,account_button,container'));
  return isShown(style) && style?.top !== 'auto';
}

/** The fixed part of the header, above the tabs. A kiosk has only the brand's logo and the account's button there. */
export const headerHeight = () =>
  inKiosk() && !themeImage('logo') && !hasAccountButton() ? byDevice(44, 20, 0) : usualHeaderHeight();

/** What the logo, 70 high, needs beside the room that is there. A theme that gives it a style has seen to that. */
const logoRoom = () => (themeImage('logo') && !isStyled('menu,header,logo_image') ? 62 : 0);

const usualHeaderHeight = () =>
  statusDrop() +
  logoRoom() +
  (isTruthy('order_type_toggle_text_suffix') ? byDevice(106, 86, 65) : byDevice(98, 72, 52));

/** The strip of tabs below it, where the brand has them. */
export function categoryHeaderHeight() {
  const usual = configured('category,header_height', isExactlyTrue('menu,enable_category_tabs') ? 62 : 0);
  return isNotchedPhone ? configured('category,header_height_ios', usual) : usual;
}
