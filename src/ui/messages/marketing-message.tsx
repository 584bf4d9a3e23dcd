import { StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { column, space, type } from '@/ui/look';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Sheet } from '@/ui/sheet';
import { ModalCloseButton } from '@/ui/sheet/modal-close-button';
import { Text } from '@/ui/text';
import { MessagePicture } from './message-picture';
import { type MessageSheetProps, messageThemes, squareCorners } from './message-sheet';

/** Fills the window. */
export const MarketingMessage = ({ message, sheet, onClosed, close, children }: MessageSheetProps) => (
  <Sheet ref={sheet} onClosed={onClosed} styles={{ panel: squareCorners }} themes={messageThemes} maxHeight={1} tall>
    <Sheet.Body style={themed('notification_modal,container', styles.container)} contentContainerStyle={column}>
      <Sheet.Title style={themed('notification_modal,title', styles.title)}>{message.message_title}</Sheet.Title>
      <View style={styles.picture}>
        <MessagePicture uri={message.message_image} />
      </View>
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
  picture: { marginTop: space.wide },
  body: { ...type.body, marginTop: space.wide, marginHorizontal: 25, marginBottom: space.large },
});
