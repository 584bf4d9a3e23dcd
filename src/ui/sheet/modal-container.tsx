import { useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { configured, themed, themeImage } from '@/core/theme';
import { Icon, type IconWeight } from '@/ui/icon';
import { Motion } from '@/ui/motion';
import { Picture } from '@/ui/picture';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Touchable } from '@/ui/touchable';
import type { SheetHandle } from './contract';
import { Sheet } from './sheet';

export type ModalContainerProps = {
  children?: React.ReactNode;
  /** Called once, after it has closed. */
  onClose?: () => void;
  /** Then only the host closes it, by removing it. */
  hideCloseIcon?: boolean;
  /** What a screen reader calls it. */
  label?: string;
};

/** A sheet as high as the window, for any content, which is drawn once the sheet has its size. */
export function ModalContainer({ children, onClose, hideCloseIcon = false, label }: ModalContainerProps) {
  const sheet = useRef<SheetHandle>(null);
  const [contentShown, showContent] = useState(false);
  return (
    <Sheet
      ref={sheet}
      onClosed={onClose}
      cancelable={!hideCloseIcon}
      draggable={false}
      avoidKeyboard={false}
      maxHeight={1}
      tall
      label={label}
    >
      <View style={styles.body} onLayout={() => showContent(true)}>
        {contentShown && (
          <Motion movement="fadeIn" duration={200} style={styles.content}>
            {children}
          </Motion>
        )}
      </View>
      {!hideCloseIcon && (
        <Touchable
          onPress={() => sheet.current?.close()}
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
      )}
    </Sheet>
  );
}

const bodyTop = Platform.select({ ios: isNotchedPhone ? 40 : 15, default: 0 });

const styles = StyleSheet.create({
  body: { flex: 1, paddingTop: bodyTop },
  content: { flex: 1 },
  close: { position: 'absolute', top: 20, left: 30, paddingTop: bodyTop },
  closePicture: { display: 'none', width: 32, height: 32, borderRadius: 16 },
});
