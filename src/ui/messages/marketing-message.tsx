import { StyleSheet } from 'react-native';
import { themed } from '@/core/theme';
import { space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Sheet } from '@/ui/sheet';
import { ModalCloseButton } from '@/ui/sheet/modal-close-button';
import { Text } from '@/ui/text';
import { type MessageSheetProps, messageThemes, squareCorners } from './message-sheet';

/** Fills the window. */
export const MarketingMessage = ({ message, sheet, onClosed, close, children }: MessageSheetProps) => (
  <Sheet ref={sheet} onClosed={onClosed} styles={{ panel: squareCorners }} themes={messageThemes} maxHeight={1} tall>
    <Sheet.Body style={themed('notification_modal,container', styles.container)}>
      <Sheet.Title style={themed('notification_modal,title', styles.title)}>{message.message_title}</Sheet.Title>
      {Boolean(message.message_image) && <Picture uri={message.message_image} style={styles.picture} fade={300} />}
      <Text style={themed('notification_modal,body', styles.body)}>{message.message_body}</Text>
    </Sheet.Body>
    {children}
    <ModalCloseButton
      onPress={close}
      circle="notification_modal,close_button,image,container"
      style={isNotchedPhone && styles.close}
    />
  </Sheet>
);

const styles = StyleSheet.create({
  close: { top: 60 },
  container: { flex: 1, marginTop: isNotchedPhone ? 104 : 80 },
  title: { ...type.display, marginTop: space.small, textAlign: 'left' },
  picture: { width: '100%', height: 200, marginTop: space.wide },
  body: { ...type.body, marginTop: space.wide, marginHorizontal: 25, marginBottom: space.large },
});
