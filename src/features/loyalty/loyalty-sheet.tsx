import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { themed } from '@/core/theme';
import { colours, column, space, type } from '@/ui/look';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Sheet, type SheetProps } from '@/ui/sheet';

const inner = ['payinstore_modal,scroll_container_edit'];
if (isNotchedPhone) inner.push('payinstore_modal,scroll_container_edit_iphonex');

const themes = {
  handle: ['content_modal,drag_icon'],
  panel: ['content_modal,content_container_modal', 'payinstore_modal,container'],
};

/** The panel that the small sheets about coins, rewards and the counter share. What it holds scrolls. */
export const LoyaltySheet = ({ children, ...rest }: SheetProps) => (
  <Sheet themes={themes} styles={{ content: column, panel: styles.panel }} {...rest}>
    <View style={themed(inner, styles.inner)}>
      <Sheet.Body>{children}</Sheet.Body>
    </View>
  </Sheet>
);

type SlotProps = { size: number; style?: StyleProp<ViewStyle>; children: ReactNode };

/** The place of the picture at a sheet's top; an animation's margin reaches beyond it. */
export const Slot = ({ size, style, children }: SlotProps) => (
  <View style={[styles.slot, { width: size, height: size }, style]}>
    <View>{children}</View>
  </View>
);

/** Styles for `Sheet.Title` and `Sheet.Message` below a slot. */
export const sheetTexts = StyleSheet.create({
  title: { ...type.heading, marginTop: 40, fontSize: 20 },
  body: { ...type.body, marginTop: space.tiny, marginBottom: 20 },
});

const styles = StyleSheet.create({
  panel: { backgroundColor: colours.ground },
  inner: { flexShrink: 1, overflow: 'hidden' },
  slot: { marginTop: 50, alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
});
