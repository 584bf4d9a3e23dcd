import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Motion } from '@/ui/motion';
import type { SheetHandle } from './contract';
import { DownButton, fullSheetTop } from './down-button';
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
      {!hideCloseIcon && <DownButton onPress={() => sheet.current?.close()} />}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { flex: 1, paddingTop: fullSheetTop },
  content: { flex: 1 },
});
