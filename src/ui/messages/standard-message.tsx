import { StyleSheet } from 'react-native';
import { space, type } from '@/ui/look';
import { Sheet } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { MessagePicture } from './message-picture';
import { type MessageSheetProps, messageThemes, squareCorners } from './message-sheet';

export function StandardMessage({ message, sheet, onClosed, children }: MessageSheetProps) {
  return (
    <Sheet ref={sheet} onClosed={onClosed} styles={{ panel: squareCorners }} themes={messageThemes}>
      <Sheet.Body>
        <MessagePicture uri={message.message_image} />
        <Sheet.Title style={styles.title}>{message.message_title}</Sheet.Title>
        <Text style={styles.body}>{message.message_body}</Text>
      </Sheet.Body>
      {children}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: space.huge, lineHeight: 30 },
  body: { ...type.body, marginTop: space.medium, marginHorizontal: 25, marginBottom: space.large, textAlign: 'center' },
});
