import { Platform, StyleSheet } from 'react-native';
import { configured, themed, themeImage } from '@/core/theme';
import { Icon, type IconWeight } from '@/ui/icon';
import { Picture } from '@/ui/picture';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Touchable } from '@/ui/touchable';

/** Closes a sheet that is as high as the window. */
export const DownButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable
    onPress={onPress}
    label="Close"
    hitSlop={20}
    style={themed('order_type_modal,site_list,header,back_button,container', styles.close)}
  >
    <Icon
      name="angle-down"
      size={22}
      color="#203152"
      weight={configured<IconWeight>('account_modal,icon_type', 'regular')}
      style={themed(['account_modal,back_button,icon', 'order_type_modal,site_list,header,back_button,icon'])}
    />
    <Picture
      source={themeImage('close_button')}
      contentFit="contain"
      style={themed(
        ['account_modal,back_button,icon', 'order_type_modal,site_list,header,back_button,image'],
        styles.closePicture,
      )}
    />
  </Touchable>
);

/** What such a sheet leaves free for the status bar. */
export const fullSheetTop = Platform.select({ ios: isNotchedPhone ? 40 : 15, default: 0 });

const styles = StyleSheet.create({
  close: { position: 'absolute', top: 20, left: 30, paddingTop: fullSheetTop },
  closePicture: { display: 'none', width: 32, height: 32, borderRadius: 16 },
});
